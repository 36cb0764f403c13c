/*
 * Lists who came to the lucky programme through a member, with search, level filter, sorting and
 * paging. teamOf gathers the people and the route narrows and dresses them, deriving level and
 * joining day from the id.
 */
import { pageOf, type Desk } from '../core'
import { today, type Member, type Shop } from '../shop'
import { strangers } from '../strangers'

/** Who has come to the programme through a member. */
export const teamOf = (shop: Shop, { id, commission_level }: Member) => [
  ...shop.members.filter(({ recommend_id }) => recommend_id === id),
  ...(commission_level ? strangers : []),
]

export function team({ get }: Desk, shop: Shop) {
  get('/openapi/luckyGroupBuy/myCustomer', ({ member, fields, page }) => {
    // A missing key is empty and matches everybody, and level '0' stands for all levels.
    const { key = '', level_id = '0', sort } = fields
    // Remainder 0 has an empty title and cannot be filtered for by itself; id 8020 leaves 1, the
    // first title.
    const levelOf = (id: number) => id % 3
    const found = teamOf(shop, member)
      .filter(({ nickname, phone }) => nickname.includes(key) || phone.includes(key))
      .filter(({ id }) => level_id === '0' || String(levelOf(id)) === level_id)
      .sort((a, b) => (sort === '2' ? ((b.id * 37) % 90) - ((a.id * 37) % 90) : a.id - b.id)) // the latest have the lowest ids
    return {
      LevelList: [
        { id: 1, title: '幸运新星' },
        { id: 2, title: '幸运合伙人' },
      ],
      myCustomer: pageOf(found, page, 20).map(({ id, headimgurl, nickname, phone }) => ({
        ...{ id, headimgurl, nickname, phone },
        lucky_group_buy_level: ['', '幸运新星', '幸运合伙人'][levelOf(id)],
        create_time: `${today(Math.floor((8000 - id) / 2))} 10:24:08`,
      })),
    }
  })
}
