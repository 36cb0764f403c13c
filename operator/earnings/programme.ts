/*
 * Keeps shares, cities, a bill and a queue of region choices for a member, and serves the pages
 * that show and activate them. Handlers fetch this state through own(member) and change its arrays
 * in place, so a later page shows what an earlier request did. Shares are paid for from the cash
 * balance and start out running. A city is first chosen, which uses up the front of the queue,
 * then waits in state 2 until it is activated.
 */
import { book, timeText } from '../book'
import { pageOf, Refusal, type Desk } from '../core'
import { perMember } from '../perMember'
import { regionNames } from '../regions'
import type { Shop } from '../shop'

interface City {
  id: number
  title: string
  total_money: string
  addr_detail: string
  /** 0 running, 1 ended, 2 awaits its activation. */
  state: 0 | 1 | 2
  end_time: number
}
interface Share {
  title: string
  state: 0 | 1
  end_time: number
  total_money: string
}

/** The programme that pays dividends on shares and cities. */
export function programme({ get, post }: Desk, shop: Shop) {
  // The starting state: of 23 shares the first five run, and the cities get ids 301 to 304. The
  // cast to City[] is needed because mapping over rows of mixed text and numbers widens the field
  // types. Bill entries lie 1440 minutes, one day, apart and alternate between types 1 and 2.
  const own = perMember(() => ({
    shares: Array.from({ length: 23 }, (_, index): Share => ({
      title: `分红份额 ${String(index + 1).padStart(2, '0')}`,
      state: index < 5 ? 0 : 1,
      end_time: 90 - index * 7,
      total_money: (12.8 * (index + 1)).toFixed(2),
    })),
    cities: [
      ['杭州市', '浙江省杭州市', 0],
      ['西湖区', '浙江省杭州市西湖区', 2],
      ['锡林郭勒盟', '内蒙古自治区锡林郭勒盟', 2],
      ['苏州市', '江苏省苏州市', 1],
    ].map(([title, addr_detail, state], index) => ({
      id: 301 + index,
      title,
      addr_detail,
      state,
      end_time: 56,
      total_money: (86.4 * (4 - index)).toFixed(2),
    })) as City[],
    bill: Array.from({ length: 45 }, (_, index) => ({
      type: 1 + (index % 2),
      remark: index % 2 ? '城市分红' : '份额分红',
      create_time: timeText(-1440 * index - 300),
      money: (2.1 + (index % 9)).toFixed(2),
    })),
    /** One after the other: a district, a city, a province. */
    choices: [1, 2, 3],
  }))
  // The front of the queue is the level open now; 0 says that none is left.
  const choiceOf = (choices: number[]) => choices[0] ?? 0

  // A member's own module list replaces the shop's entirely, even when it is empty. Without
  // dividends in it the home page gets 0, the same as when all choices are used up.
  shop.homeFields.push((member) => ({
    cityChoose: (member.modules ?? shop.modules).includes('dividends') ? choiceOf(own(member).choices) : 0,
    city_activate_img_url: '/shop/region.webp',
  }))
  post('/openapi/user1/liancPage', ({ member }) => {
    const { shares, cities } = own(member)
    const waiting = cities.filter(({ state }) => state === 2).length
    return {
      money: '36.80',
      tips: '每日 0 点结算前一天的分红',
      list: [
        {
          title: '份额分红',
          tips: '按持有份额派发',
          num: shares.filter(({ state }) => !state).length,
          link: '/pages/fenhongFenshu/fenhongFenshu?type=1',
          activate: '有新的份额可以激活',
        },
        {
          title: '城市分红',
          tips: '按所选城市的业绩派发',
          num: cities.filter(({ state }) => !state).length,
          link: '/pages/fenhongCity/fenhongCity?type=2',
          activate: waiting ? `有 ${waiting} 个城市待激活` : '',
        },
      ],
    }
  })

  get('/openapi/user1/liancActivatePage', ({ member, fields }) => {
    // A missing number becomes NaN, which fails both comparisons, so is_ok is 0. Three shares need
    // a balance of 300. This page is a preview and books nothing.
    const num = Number(fields.user_num)
    const hasMoney = member.balances.cash >= num * 100
    return {
      title: '激活联创分红',
      num: 5,
      is_ok: hasMoney && num <= 5 ? 1 : 0,
      condition: [
        { title: `余额不少于 ${num * 100} 元`, is_true: hasMoney ? 1 : 0 },
        { title: '一次最多激活 5 份', is_true: num <= 5 ? 1 : 0 },
      ],
    }
  })
  post('/openapi/user1/liancActivate', ({ member, fields }) => {
    const num = Number(fields.num)
    // Written as a negated range so that NaN is refused too; num < 1 || num > 5 would let it
    // through.
    if (!(num >= 1 && num <= 5)) throw new Refusal('未满足激活条件')
    // Booked before the shares are added, so if this throws, the member gets none.
    book(member, 'cash', -num * 100, '激活分红份额')
    const share: Share = { title: '新激活份额', state: 0, end_time: 90, total_money: '0.00' }
    // Each new share is a copy of its own; otherwise one object would stand in the list num times,
    // and a change to one would show in all.
    own(member).shares.unshift(...Array.from({ length: num }, () => ({ ...share })))
  })
  get('/openapi/user1/liancNum', ({ member, page }) => pageOf(own(member).shares, page, 20))
  get('/openapi/user1/liancBill', ({ member, fields, page }) => ({
    typeList: [
      { type: 1, title: '份额分红' },
      { type: 2, title: '城市分红' },
    ],
    list: pageOf(
      own(member).bill.filter(({ type }) => !fields.type || String(type) === fields.type),
      page,
      20,
    ),
  }))

  get('/openapi/user1/liancCity', ({ member, page }) => ({
    cityList: pageOf(own(member).cities, page, 20),
    cityChoose: choiceOf(own(member).choices),
  }))
  post('/openapi/regionPartner/selectRegionArea', ({ member, fields }) => {
    const { cities, choices } = own(member)
    // Levels must be taken in the order of the queue: while 1 is at the front, a request for 2 is
    // refused. Once the queue is empty, no number matches.
    if (fields.region_type !== String(choices[0])) throw new Refusal('当前不可选择该级别')
    choices.shift()
    const names = regionNames(fields.province_id, fields.city_id, fields.district_id)
    // The id is worked out before the city is added: four cities give 305, the next choice 306.
    // This stays unique as long as cities are never removed from the list.
    cities.unshift({
      id: 301 + cities.length,
      title: names.at(-1) ?? '',
      addr_detail: names.join(''),
      state: 2,
      end_time: 90,
      total_money: '0.00',
    })
  })
  get('/openapi/user1/liancCityActivatePage', ({ member, page }) => ({
    cityList: pageOf(
      own(member).cities.filter(({ state }) => state === 2),
      page,
      20,
    ).map(({ id, title, addr_detail }) => {
      // Of the two cities that wait at the start, 302 meets the condition and 303 does not. Cities
      // chosen later have ids from 305 on and all meet it.
      const isOk = id % 2 === 0 || id > 304 ? 1 : 0
      return {
        id,
        title,
        addr_detail,
        is_ok: isOk,
        condition: [
          { title: '持有 1 枚城市徽章', is_true: isOk },
          { title: '本月有 1 笔订单', is_true: 1 },
        ],
      }
    }),
  }))
  post('/openapi/user1/liancCityActivate', ({ member, fields }) => {
    // Only a waiting city is found, so a second activation gets the same refusal as an unknown id.
    const city = own(member).cities.find(({ id, state }) => String(id) === fields.id && state === 2)
    if (!city) throw new Refusal('该城市已激活')
    city.state = 0
  })
}
