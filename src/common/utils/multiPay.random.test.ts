/*
 * Plays random but repeatable sequences of taps, payments, logins, network losses and page reloads
 * against ./multiPay. One shared world object stands for phone, shop and payment app; the mocks
 * read and change it, and the player picks each act by whether the app is in view, then moves fake
 * time on. A broken rule isn't thrown at once but noted in the story as a FAULT, so that the whole
 * sequence can be printed with its seed. Orders and localStorage outlive a simulated reload, while
 * taps, timers and module state don't.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { reactive, shallowReactive } from 'vue'
import type { OpenPayment } from '@/kit/storage'

interface Order {
  /** The same twice is the same purchase. */
  bought: string
  /**
   * The money has been given, which the shop admits only from heardAt on.
   */
  isPaid: boolean
  /** WeChat has said how it ended. */
  isOver?: boolean
  /** The payment app lies over this one, which stays in view. */
  isBeside?: boolean
  /** When the shop hears of the money, and when it last said that there is none. */
  heardAt: number
  /**
   * Zero until the first denial. An order denied after a tap's askedSince no longer stands in the
   * way of a new one, unless it is a paid recharge.
   */
  deniedAt: number
}
interface Screen {
  route: string
  query: object
  /**
   * Index in layers; redirectTo cuts the stack there.
   */
  place: number
}
interface Tap {
  bought: string
  /**
   * Compared by identity: paying for a tap whose screen has left layers is a fault.
   */
  screen: Screen
  /** When it began, and then when its order was created: what the shop said before is old. */
  askedSince: number
  /** Since when the member has been looking at it. */
  seenSince: number
  isOver?: boolean
}

/** The phone, the shop and the payment app, as far as the launcher sees them. */
const world = vi.hoisted(() => ({
  globalData: { userSid: '', user_id: 0 },
  layers: [] as Screen[],
  appShown: { value: true },
  comeBack: undefined as unknown as () => unknown,
  orders: [] as Order[],
  taps: [] as Tap[],
  /** What the payment app shows, and how WeChat tells of it. */
  bill: undefined as Order | undefined,
  answerAsWx: undefined as (() => void) | undefined,
  isSignedIn: true,
  isOnline: true,
  /** Landings that opened, and notices in passing. */
  news: [] as string[],
  story: [] as string[],
  chance: undefined as unknown as () => number,
}))
/**
 * These lists are bound once, so they must be emptied in place and never replaced. The layers and
 * globalData are replaced on a reload and have to be read through world.
 */
const { orders, taps, news, story } = world
const findTap = () => taps.filter(({ isOver }) => !isOver).at(-1)
/**
 * An order's id is its index in orders.
 */
const findOrder = (id?: string) => orders[Number(id)]!
/** An earlier order of the same that may be paid by now. */
const findDoubt = ({ bought, askedSince }: Tap, orderId?: string) =>
  (JSON.parse(localStorage.getItem('payment') ?? '[]') as OpenPayment[]).find(
    ({ orderId: id }) => id !== orderId && findOrder(id).bought === bought && mayBePaid(findOrder(id), askedSince),
  )
/** The money of a recharge takes its time: until then a denial says nothing. */
const mayBePaid = ({ bought, isPaid, deniedAt }: Order, askedSince: number) =>
  deniedAt < askedSince || (isPaid && bought === 'recharge')
const isLoginOpen = () => world.layers.some(({ route }) => route === 'login')
const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
const fault = (text: string) => story.push(`FAULT: ${text}`)

/**
 * Checks where the launcher leads the member before the stack changes. "/landing?id=3" gives the
 * route "landing" and the order 3, and is also noted as news.
 */
async function open(address: string, place: number) {
  const [, route = '', id = ''] = /(\w+)\?id=(\d+)/.exec(address)!
  story.push(`${address} opens`)
  const tap = findTap()
  if (isLoginOpen()) fault('led away from the login')
  if (tap && tap.bought !== findOrder(id).bought) fault(`led away from paying for ${tap.bought}`)
  if (route === 'landing') news.push(address)
  if (findOrder(id).bought === 'recharge' && world.layers.at(-1)!.route !== 'recharge') fault('led away from elsewhere')
  // Everything from place upwards goes: navigateTo passes the stack's length and so only adds,
  // while redirectTo replaces the given screen and whatever lies on it.
  world.layers.splice(place, world.layers.length, { route, query: { id }, place })
}

type Hear = (reply: object) => void
/**
 * Answers for both G and P. Offline, a request takes up to 20 seconds and fails in about 70
 * percent of cases; the others still get through.
 */
async function ask(_: string, fields: { order_id?: string; orderId?: string }, success: Hear, fail: Hear) {
  await wait(world.chance() * (world.isOnline ? 500 : 20_000))
  if (!world.isOnline && world.chance() < 0.7) return fail({ errMsg: 'no answer' })
  if (!world.isSignedIn) {
    // Only the first refusal finds a userSid, so further refused requests open no second login.
    if (world.globalData.userSid) world.layers.push({ route: 'login', query: {}, place: world.layers.length })
    Object.assign(world.globalData, { userSid: '', user_id: 0 })
    return fail({ code: 107 })
  }
  const order = findOrder(fields.order_id ?? fields.orderId)
  const isKnown = order.isPaid && order.heardAt <= Date.now()
  if (!isKnown) order.deniedAt = Date.now()
  success({ result: { payState: Number(isKnown), status: isKnown ? 'success' : '' } })
}

vi.mock('@/App', async (original) => ({
  ...(await original<object>()),
  // A getter, because each reload puts another object in place.
  get globalData() {
    return world.globalData
  },
}))
vi.mock('@/kit/errand', () => ({ getErrand: () => ({}), runAs: (_: object, act: () => unknown) => act() }))
// Each new import of the launcher registers its callback over the former one, so only the latest
// is called on return.
vi.mock('@/kit/life', () => ({ appShown: world.appShown, onAppShow: (act: () => unknown) => (world.comeBack = act) }))
vi.mock('@/kit/stack', () => ({
  get layers() {
    return world.layers
  },
  top: {
    get value() {
      return world.layers.at(-1)
    },
  },
  navigateTo: (address: string) => open(address, world.layers.length),
  redirectTo: (address: string, { place }: Screen) => open(address, place),
  setReload: () => undefined,
}))
vi.mock('./ajax', () => ({ G: ask, P: ask }))
vi.mock('./common/navigation', () => ({ isLoginRoute: (route: string) => route === 'login' }))
vi.mock('./common/session', () => ({ getSessionSid: () => world.globalData.userSid }))
vi.mock('./common/startUp', () => ({ knowMember: () => Promise.resolve(true) }))
vi.mock('./util', async (original) => ({
  ...(await original<object>()),
  // Only this notice, that the previous order was paid, counts as telling of a payment; other
  // texts are dropped.
  showOk: (text: string) => void (text === '上一笔订单已支付成功' && news.push(text)),
}))
vi.mock('./payment/launch', () => ({
  isAnsweredByWx: (payType: number) => payType === 2,
  needsAlipayApp: () => false,
  startPayment(order: { payType: number }, { orderId }: OpenPayment) {
    const tap = findTap()!
    if (findDoubt(tap, orderId)) fault('paid once more')
    if (!world.layers.includes(tap.screen)) fault('sent to pay from elsewhere')
    story.push(`${orderId} is to be paid`)
    world.appShown.value = order.payType === 1 && world.chance() < 0.2 // the other app may be missing, or lie over this one
    const bill = (world.bill = findOrder(orderId))
    bill.isBeside = world.appShown.value
    // The outer promise takes on the inner one: with payType 2 it stays pending until answerAsWx
    // is called, otherwise it resolves at once.
    return Promise.resolve(
      order.payType === 2 ? new Promise((resolve) => (world.answerAsWx = () => resolve(end(bill)))) : undefined,
    )
  },
}))

function end(bill: Order): boolean {
  bill.isOver = true
  return bill.isPaid
}
const pick = <T>(choices: T[]): T => choices[Math.floor(world.chance() * choices.length)]!

async function pay(bought: string) {
  const { payFor } = await import('./multiPay')
  const screen = world.layers.at(-1)!
  const tap: Tap = { bought, screen, askedSince: Date.now(), seenSince: Date.now() }
  taps.push(tap)
  await payFor({ screen: screen as never, path: bought }, async (dopay) => {
    if (!world.isSignedIn || !world.globalData.userSid) return // the shop refuses
    if (findDoubt(tap)) fault('ordered once more')
    await wait(world.chance() * 2000)
    const payType = pick([0, 1, 2])
    // push returns the new length, so the first order gets 0. With payType 0 it is paid from the
    // start and known to the shop at once.
    const orderId = orders.push({ bought, isPaid: payType === 0, heardAt: 0, deniedAt: 0 }) - 1
    tap.askedSince = Date.now()
    const unpaid = bought === 'recharge' ? { creditPath: '/credit' } : { orderPage: `/order?id=${orderId}` }
    await dopay({ orderId, payType, landing: `/landing?id=${orderId}`, ...unpaid })
  })
  // Reached only when payFor settles; until then findTap counts this tap as waiting.
  tap.isOver = true
}

function signIn() {
  const login = world.layers.findIndex(({ route }) => route === 'login')
  // Without a login findIndex gives -1, and nothing is scheduled.
  if (login > 0) setTimeout(() => world.layers.splice(login), 300)
  world.isSignedIn = true
  Object.assign(world.globalData, { userSid: 'sid', user_id: 7 })
}
function returnToApp() {
  for (const tap of taps) tap.seenSince = Date.now()
  for (const order of orders) {
    order.isBeside = false
    // A recharge paid in the other app is heard of at most 6 seconds after the return.
    if (order.heardAt === Infinity) order.heardAt = Date.now() + world.chance() * 6000
  }
  void world.comeBack()
  world.appShown.value = true
}
/** Nothing of the former page lives on. */
async function startAnew() {
  const now = Date.now()
  vi.clearAllTimers()
  // Set again after the timers are cleared, so that heardAt and deniedAt of earlier orders stay
  // comparable with Date.now().
  vi.setSystemTime(now)
  vi.resetModules()
  world.answerAsWx = undefined
  world.layers = shallowReactive([{ route: 'home', query: {}, place: 0 }])
  world.globalData = reactive({ ...world.globalData })
  taps.length = 0
  // Must precede returnToApp, which calls the callback that this import registers.
  await import('./multiPay')
  returnToApp()
}

function tap() {
  const { route, place } = world.layers.at(-1)!
  if (route === 'login' || findTap()?.screen === world.layers.at(-1)) return // covered
  const bought = pick(['recharge', 'card', 'ticket'])
  if (route !== bought) world.layers.push({ route: bought, query: {}, place: place + 1 })
  void pay(bought)
}
function payBill() {
  const bill = world.bill!
  if (bill.isPaid || bill.isOver) return
  const isHeardLater = bill.bought === 'recharge' // once the member is back
  Object.assign(bill, { isPaid: true, heardAt: isHeardLater ? Infinity : Date.now() + world.chance() * 9000 })
}
function payBeside() {
  const { bill } = world
  // Pays only while the payment app lies over this one, and never after the shop has denied the
  // order.
  if (!bill?.isBeside || bill.isPaid || bill.deniedAt) return
  Object.assign(bill, { isPaid: true, heardAt: Date.now() + world.chance() * 6000 })
}
const inApp = {
  tap,
  payBeside,
  tapOnceMore: tap,
  tapAgain: tap,
  leave: () => void (world.layers.length > 1 && world.layers.pop()),
  changeNetwork: () => void (world.isOnline = !world.isOnline),
  // Only the shop forgets the session; the phone keeps its userSid until a request is refused.
  endSession: () => void (world.isSignedIn = false),
  signIn,
  returnToApp,
  startAnew,
}
const inPaymentApp = {
  pay: payBill,
  answer: () => world.answerAsWx?.(),
  returnToApp,
  returnWithAnswer() {
    returnToApp()
    world.answerAsWx?.()
  },
  startAnew,
}

/** The same number, the same sequence. */
async function play(seed: number) {
  // The product stays far below 2^53 and is therefore exact. A seed of 0 would yield 0 for ever,
  // so seeds start at 1.
  world.chance = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  for (const list of [orders, news, story]) list.length = 0
  localStorage.clear()
  world.isOnline = true
  world.bill = undefined
  await startAnew()
  signIn()
  for (let turn = 0; turn < 25; turn++) {
    const acts: Record<string, () => unknown> = world.appShown.value ? inApp : inPaymentApp
    const name = pick(Object.keys(acts))
    story.push(name)
    await acts[name]!()
    await vi.advanceTimersByTimeAsync(pick([0, 300, 3000, 12_000]))
    const busy = findTap()
    // Time under the login doesn't count towards the 25 seconds after which a waiting tap is a
    // fault.
    if (busy && isLoginOpen()) busy.seenSince = Date.now()
    if (busy && world.appShown.value && Date.now() - busy.seenSince > 25_000) fault(`${busy.bought} waits for ever`)
  }
  world.isOnline = true
  signIn()
  if (!world.appShown.value) payBill()
  // Thirty seconds outlast the shop's longest delay of 9, so by then every payment should have
  // been told of.
  for (let turn = 0; turn < 2; turn++) {
    returnToApp()
    inApp.leave()
    await vi.advanceTimersByTimeAsync(30_000)
    const open = JSON.parse(localStorage.getItem('payment') ?? '[]') as OpenPayment[]
    if (open.some(({ orderId }) => findOrder(orderId).isPaid && findOrder(orderId).bought === 'recharge'))
      fault('a recharge is paid, and they hear nothing')
  }
  const paid = orders.filter(({ isPaid }) => isPaid).length
  const landings = news.filter((text) => text.startsWith('/landing'))
  // Two paid orders need two news, say a landing and a notice. The same landing twice also makes
  // two, but its set has size 1 and gives it away.
  if (news.length !== paid || new Set(landings).size < landings.length) fault(`${paid} paid, told: ${news.join()}`)
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('whatever the member does and the shop answers: nothing is paid twice, and each payment is told of once', async () => {
  for (let seed = 1; seed <= 300; seed++) {
    await play(seed)
    const faults = story.filter((step) => step.startsWith('FAULT'))
    // Without faults the expression is 0; otherwise it is the seed and story, which the failure
    // then shows.
    expect(faults.length && `${seed}:\n${story.join('\n')}`).toBe(0)
  }
})
