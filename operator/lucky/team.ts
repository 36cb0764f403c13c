import { timeText } from '../book'
import { pageOf, type Desk } from '../core'
import type { Member, Shop } from '../shop'

export const contributors = Array.from({ length: 34 }, (_, index) => ({
  id: index + 1,
  headimgurl: `/shop/member-${1 + (index % 8)}.webp`,
  nickname: ['周若彤', '陈立冬', '许一诺', '海边的风', '林间小鹿', '晚星'][index % 6]! + (index > 5 ? index : ''),
}))

/** Who has come to the programme through a member. */
export const teamOf = (shop: Shop, { id, commission_level }: Member) => [
  ...shop.members.filter(({ recommend_id }) => recommend_id === id),
  ...(commission_level
    ? contributors.map((one) => ({ ...one, id: 9200 + one.id, phone: `1371000${2000 + one.id}` }))
    : []),
]

export function team({ get }: Desk, shop: Shop) {
  get('/openapi/luckyGroupBuy/myCustomer', ({ member, fields, page }) => {
    const { key = '', level_id = '0', sort } = fields
    const levelOf = (id: number) => id % 3
    const found = teamOf(shop, member)
      .filter(({ nickname, phone }) => nickname.includes(key) || phone.includes(key))
      .filter(({ id }) => level_id === '0' || String(levelOf(id)) === level_id)
      .toSorted((a, b) => (sort === '2' ? ((b.id * 37) % 90) - ((a.id * 37) % 90) : a.id - b.id)) // the latest have the lowest ids
    return {
      LevelList: [
        { id: 1, title: '幸运新星' },
        { id: 2, title: '幸运合伙人' },
      ],
      myCustomer: pageOf(found, page, 20).map(({ id, headimgurl, nickname, phone }) => ({
        ...{ id, headimgurl, nickname, phone },
        lucky_group_buy_level: ['', '幸运新星', '幸运合伙人'][levelOf(id)],
        create_time: timeText((8000 - id) * 700),
      })),
    }
  })
}
