import type { Member, Shop } from './shop'

type Person = Pick<Member, 'id' | 'phone' | 'nickname' | 'headimgurl'>

/** People beside the shop's few members, so that lists of them have several pages. They never sign in. */
export const strangers: Person[] = Array.from({ length: 34 }, (_, index) => ({
  id: 9100 + index,
  phone: `1370000${1000 + index}`,
  nickname: ['周若彤', '陈立冬', '许一诺', '海边的风', '林间小鹿', '晚星'][index % 6]! + (index > 5 ? index : ''),
  headimgurl: `/shop/member-${1 + (index % 8)}.webp`,
}))

/** Whoever something can be given to. */
export const findPerson = ({ members }: Shop, fits: (person: Person) => boolean) =>
  members.find(fits) ?? strangers.find(fits)
