/*
 * Imitates water machines that a member starts with a prepaid card, along with the binding of
 * machines to owners and the sale of the cards. Machines, usages and cards live in memory and are
 * shared by the handlers. A start first takes uses from a card and leaves a waiting use on the
 * machine; the app then asks for the state until the run begins, and after that for the time left.
 * Time is checked only when a request comes in: no timer ends a run.
 */
import { payWays } from '../../src/common/utils/payment/ways'
import { Refusal, answer, pageOf, type Area } from '../core'
import { book, timeText } from '../book'
import { money } from '../orderBook'
import { askForPayment } from '../payments'
import { perMember } from '../perMember'
import { drawCode } from '../qrCode'
import { newId, today, type Member } from '../shop'
import { leastSum, toPackageRecords } from './packages'

/** What a machine does with a start: it runs at the third question, never, or right away. */
interface Machine {
  id: string
  name: string
  /**
   * The count of workState questions at which a start succeeds: 1 is at once, 3 is after two
   * refusals. With 99 it never does, because the sixth question drops the use.
   */
  startsAt: number
  isOnline: boolean
  byWifi: boolean
  isTest?: boolean
  owner?: Member
  boundAt?: string
  /** The use that runs, if any, and how many are to follow. */
  use?: { member: Member; until: number; left: number; asked: number; began: boolean }
}
interface Usage {
  id: number
  machine: Machine
  member: Member
  card_id: number
  create_time: string
}
interface Card {
  id: number
  card_name: string
  num: number
  used: number
  days: number
  price: string
}

/** One of the machines' minutes, so that a use is over soon. */
const minute = 15_000
/**
 * A run lasts 4 of these minutes, 4 × 15,000 ms, which is 60 seconds of real time.
 */
const useLength = 4

const offers: Omit<Card, 'used'>[] = [
  { id: 1, card_name: '体验卡', num: 3, days: 30, price: '29.90' },
  { id: 2, card_name: '月卡', num: 12, days: 30, price: '99.00' },
  { id: 3, card_name: '季卡', num: 40, days: 90, price: '268.00' },
  { id: 4, card_name: '年卡', num: 180, days: 365, price: '888.00' },
]

/** Machines that members start by scanning their code. */
export const device: Area = ({ get, post }, shop) => {
  const machine = (id: string, name: string, more: Partial<Machine> = {}): Machine => ({
    ...{ id, name, startsAt: 1, isOnline: true, byWifi: true, ...more },
  })
  const machines = [
    machine('QJ2406180027', '净澈富氢水机', { startsAt: 3 }),
    machine('QJ2406180028', '慢吞吞的富氢水机', { startsAt: 99, byWifi: false }),
    machine('QJ2406180029', '离线的富氢水机', { isOnline: false, startsAt: 99 }),
    machine('QJ2406180030', '正忙的富氢水机', {
      use: { member: shop.members[1]!, until: Date.now() + 9e6, left: 0, asked: 9, began: true },
    }),
    machine('QJ2406180031', '测试中的富氢水机', { isTest: true }),
    machine('QJ2406180032', '待绑定的富氢水机', { byWifi: false }),
    machine('QJ2406180033', '晓梅家的富氢水机', { owner: shop.members[0], boundAt: timeText() }),
  ]
  const usages: Usage[] = []
  // Members above commission level 2 begin with a month card that has 2 of its 12 uses spent. The
  // handlers change these arrays and cards in place, so the same array has to come back for a
  // member at each call.
  const cardsOf = perMember(({ commission_level }): Card[] =>
    commission_level > 2 ? [{ ...offers[1]!, used: 2 }] : [],
  )
  const find = (id: string | undefined) => {
    const found = machines.find((one) => one.id === id)
    if (!found) throw new Refusal('没有找到该设备')
    return found
  }

  const isRunning = ({ use }: Machine) => use?.began && use.until > Date.now()
  /** A use whose time is up makes room for the next one, or for somebody else. */
  function renew(one: Machine) {
    // Leftover runs turn the ended use back into a waiting one for the same member, with its
    // questions counted afresh; without any, the machine becomes free. After a start with count 3,
    // the first run leaves 2, so workState can begin another.
    if (one.use?.began && one.use.until <= Date.now())
      one.use = one.use.left ? { ...one.use, began: false, asked: 0 } : undefined
    return one
  }

  const facts = (member: Member) => ({
    userInfo: { headimgurl: member.headimgurl, nickname: member.nickname },
    voxin: member.balances.voxin,
    deviceCount: machines.filter(({ owner }) => owner === member).length,
  })
  post('/openapi/device/index', ({ member }) => ({
    ...facts(member),
    myCard: cardsOf(member).length,
    myRecord: usages.filter((usage) => usage.member === member).length,
    device: {},
    ad: { image_url: '/shop/banner-kitchen.webp', link_type: 45, link_value: 7 },
  }))
  post('/openapi/device/myDeviceHome', ({ member }) => ({
    ...facts(member),
    myRecord: usages.filter(({ machine: { owner } }) => owner === member).length,
  }))

  post('/openapi/device/device', ({ member, fields }) => {
    const one = renew(find(fields.deviceId))
    // Only an unowned machine whose name begins with 待绑定 asks to be bound first; its details go
    // out all the same, wrapped in a response with code 0.
    const mustBind = one.name.startsWith('待绑定') && !one.owner
    const result = {
      device: {
        deviceName: one.name,
        deviceImg: '/shop/machine.webp',
        deviceDesc: '一次制氢约 30 分钟，出水口有常温和温热两档。',
        deviceTips: '使用前请确认水箱水位高于最低线。\n制氢时请勿移动机器或打开上盖。\n用完后取出水杯，擦干接水盘。',
      },
      deviceInfo: {
        state: isRunning(one) ? 1 : 0,
        is_online: one.isOnline ? 1 : 0,
        online_type: one.byWifi ? 1 : 2,
        mac: `mac-${one.id}`,
        imei: `imei-${one.id}`,
      },
      notDevice: mustBind ? 1 : 0,
      workTime: isRunning(one) && one.use!.asked > 1 ? minutesOf(one) : 99999,
      istest: one.isTest ? 1 : 0,
      usageCount: [
        { id: 1, count: 1, text: '约 30 分钟' },
        { id: 2, count: 2, text: '约 1 小时' },
        { id: 3, count: 3, text: '约 1.5 小时' },
      ],
      usageCountNum: one.use?.member === member ? one.use.left : 0,
    }
    return mustBind ? Response.json({ code: 0, msg: '该设备还没有绑定，请先绑定', result }) : result
  })
  // Rounds up, so 50 seconds left give ceil(50,000 / 15,000) = 4, and stops at 0 once the time is
  // over. The machine must have a use.
  const minutesOf = ({ use }: Machine) => Math.max(0, Math.ceil((use!.until - Date.now()) / minute))

  post('/openapi/device/startWork', ({ member, fields }) => {
    const one = renew(find(fields.deviceId))
    const count = Number(fields.usageCount)
    // The first card with enough uses left pays for the whole count; uses aren't pooled over
    // several cards. A count that isn't a number fits no card and ends in hasCard 0.
    const card = cardsOf(member).find(({ used, num }) => num - used >= count)
    if (!card) return { hasCard: 0 }
    // Comes before the card is charged, so a refused start costs no uses.
    if (one.use) throw new Refusal('设备正在使用中，请稍后再试')
    card.used += count
    one.use = { member, until: 0, left: count, asked: 0, began: false }
    return { hasCard: 1, recordId: newId() }
  })
  post('/openapi/device/workState', ({ member, fields }) => {
    const one = renew(find(fields.deviceId))
    const { use } = one
    if (!use || use.member !== member) throw new Refusal('设备没有启动')
    // Repeated questions during a run are answered without counting down another use.
    if (use.began) return answer('设备启动成功')
    use.asked++
    if (use.asked < one.startsAt) {
      if (use.asked > 5) one.use = undefined
      throw new Refusal(one.isOnline ? '' : '设备离线，请检查电源和网络')
    }
    // asked returns to 0 because workTime counts its own questions with it from here on. One of
    // the paid uses moves from left into this run.
    Object.assign(use, { began: true, asked: 0, left: use.left - 1, until: Date.now() + useLength * minute })
    // Added at the front: toRow relies on the newest usage of a machine coming first.
    usages.unshift({ id: newId(), machine: one, member, card_id: cardsOf(member)[0]?.id ?? 0, create_time: timeText() })
    return answer('设备启动成功')
  })
  post('/openapi/device/workTime', ({ fields }) => {
    // The link code may be the mac or imei that the device answer gave out, since both end with
    // the machine's id.
    const one = machines.find(({ id }) => fields.linkCode?.endsWith(id))
    if (!one?.use) return { workTime: 0 }
    one.use.asked++
    // A run that has just begun has asked at 0, so its first question gets 99999 and later ones
    // the minutes left.
    return { workTime: one.use.asked < 2 ? 99999 : minutesOf(one) }
  })
  post('/openapi/device/testend', ({ fields }) => void (find(fields.deviceid).isTest = false))

  // State 1 goes only to the latest usage of a machine that is running now; older rows of the same
  // machine get 2.
  const toRow = ({ id, machine: one, card_id, create_time }: Usage) => ({
    ...{ id, deviceid: one.id, device_img: '/shop/machine.webp', mili: 0, remark: '', card_id, create_time },
    state: isRunning(one) && usages.find((usage) => usage.machine === one)?.id === id ? 1 : 2,
  })
  post('/openapi/device/myrecord', ({ member, page }) => ({
    useRecord: pageOf(
      usages.filter((usage) => usage.member === member),
      page,
    ).map(toRow),
  }))
  post('/openapi/device/myDeviceRecord', ({ member, page }) => ({
    allRecord: pageOf(
      usages.filter(({ machine: { owner } }) => owner === member),
      page,
    ).map(toRow),
  }))

  get('/openapi/device/myDecives', ({ member }) => ({
    deviceList: machines
      .filter(({ owner }) => owner === member)
      .map(({ id, isOnline, boundAt }) => ({
        ...{ deviceid: id, device_img: '/shop/machine.webp', is_online: isOnline ? 1 : 0, create_time: boundAt },
      })),
  }))
  post('/openapi/device/bandDevice', ({ member, fields }) => {
    const one = find(fields.deviceid)
    if (one.owner) throw new Refusal('该设备已被绑定')
    Object.assign(one, { owner: member, boundAt: timeText() })
  })
  post('/openapi/device/unBandDevice', ({ member, fields }) => {
    const one = find(fields.deviceid)
    if (one.owner !== member) throw new Refusal('这不是您的设备')
    one.owner = undefined
  })
  get('/api/user/getDeviceQrcode', async ({ origin, fields }) => {
    const svg = await drawCode(`${origin}/mall/home/index?deviceid=${find(fields.deviceid).id}`)
    return new Response(svg, { headers: { 'content-type': 'image/svg+xml' } })
  })
  // For a second phone, or to be saved and read from its album.
  get('/stand-in/machines', () => {
    const codes = machines.map(
      ({ id, name }) => `<figure style="display:inline-block">
        <img src="/api/user/getDeviceQrcode?deviceid=${id}" width="240" alt=""><figcaption>${name}<br>${id}</figcaption></figure>`,
    )
    const head = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
      <title>设备二维码（演示）</title>`
    return new Response(head + codes.join(''), { headers: { 'content-type': 'text/html; charset=utf-8' } })
  })

  post('/openapi/device/cardMall', () => ({
    cardList: offers.map(({ days, ...offer }) => ({
      ...{ ...offer, validperiod: days, market_price: (Number(offer.price) * 1.5).toFixed(2) },
    })),
  }))
  post('/openapi/device/mycard', ({ member, page }) => ({
    cardList: pageOf(cardsOf(member), page).map(({ card_name, used, num, days }) => ({
      ...{ card_name, used, num, start_time: today(), end_time: today(days) },
    })),
  }))
  post('/openapi/device/cardOrder', (call) => {
    const { member, fields } = call
    const offer = offers.find(({ id }) => String(id) === fields.goodsId)
    if (!offer) throw new Refusal('请选择卡')
    // Copies the offer with its own id and counter, so using the card never touches the offer. At
    // the front of the list it is the first that startWork tries.
    const paid = () => void cardsOf(member).unshift({ ...offer, id: newId(), used: 0 })
    if (fields.is_cash === '1') {
      book(member, 'cash', -Number(offer.price), `购买${offer.card_name}`)
      paid()
      return { orderId: newId(), payType: payWays.balance }
    }
    const bill = { orderId: String(newId()), orderType: 9, amount: money(Number(offer.price)) }
    // The card is handed over through paid, which goes along with the bill; the payType set last
    // overrides any that askForPayment returned.
    return { ...askForPayment(shop, call, { ...bill, payType: Number(fields.pay_type), paid }), payType: undefined }
  })

  post('/openapi/device/packagePage', () => ({
    ...{ minBuy: leastSum, activity_page_id: 900, tips2: `满 ${leastSum} 元可购买，赠净澈富氢水机一台` },
    package: toPackageRecords(shop),
  }))
}
