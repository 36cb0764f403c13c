import type { Member, Shop } from './shop'

export type Person = Pick<Member, 'id' | 'phone' | 'nickname' | 'headimgurl'>

const nicknames = [
  '周若彤 陈立冬 许一诺 海边的风 沈佳宁 何俊峰 罗小曼 郑国平 唐雨欣',
  '林间小鹿 吴海燕 彭志强 谢婉清 晚星 曾庆华 蒋晨曦 韩雪梅 邓子轩',
  '冯桂兰 曹文博 袁思琪 山南水北 潘建军 于佳慧 叶知秋 魏明亮 姜小鱼',
  '范丽娟 石榴妈妈 高一鸣 杜清扬 方锦绣 廖永福 贺兰',
].flatMap((line) => line.split(' '))

/** People beside the shop's few members, so that lists of them have several pages. They never sign in. */
export const strangers: Person[] = nicknames.map((nickname, index) => ({
  id: 9100 + index,
  phone: `1${[37, 38, 59, 86, 33][index % 5]}${String((index + 3) * 27_182_819)
    .slice(-8)
    .padStart(8, '0')}`,
  nickname,
  headimgurl: `/shop/member-${1 + ((index * 3 + (index >> 3) + 1) % 8)}.webp`,
}))

/** Whoever something can be given to. */
export const findPerson = ({ members }: Shop, fits: (person: Person) => boolean) =>
  members.find(fits) ?? strangers.find(fits)
