/*
 * Plays a thousand random stories of a member who taps, leaves, loses the network or changes
 * accounts, against a server that may lose, refuse or answer late. Wishes record what was wanted,
 * what counted and what the member knows; a server, a page stack and dialogs made here update
 * them, while useSafeAction, the requests and the errands are the real ones. A breach is written
 * into the story as a fault. After the random turns the world becomes calm, and every wish has to
 * get through.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createApp, watch } from 'vue'
import { globalData } from '@/App'
import { G, type Reply } from '@/common/utils/ajax'
import { alert, showOk } from '@/common/utils/util'
import { getErrand, whenInView, type Errand } from '@/kit/errand'
import { listenEvent } from '@/kit/events'
import { screenKey, type Screen } from '@/kit/screen'
import { layers, top, type Layer } from '@/kit/stack'
import { showOver, useSafeAction, type Safeguard } from './useSafeAction'

/** Something that a member wants once, and later perhaps once more. */
interface Wish {
  /**
   * It grows only with a tap made while the last outcome is known. A tap out of doubt repeats the
   * same wish, so counted may never exceed it.
   */
  wanted: number
  counted: number
  /** They know that it counted: somebody told them, or they saw it. */
  isKnown: boolean
  /**
   * Narrower than isKnown: only a message sets it, not a look at a page. Who was told must later
   * get the same thing with a single tap.
   */
  isTold: boolean
  triedAt: number
}

interface Page extends Layer {
  /** A form's action. */
  send?: (thing: string) => Promise<void>
  /** What it shows: how often each thing has counted. */
  shown?: [name: string, counted: number][]
  /**
   * A fresh object for each look, compared by identity, so that only the answer to the latest one
   * is used.
   */
  lastLook?: object
}
const inView = () => top.value as Page

/** The page stack, the dialogs and the session are simple ones; what sends, waits and looks up is the app's own. */
const world = vi.hoisted(() => ({
  open: undefined as unknown as (route: string) => object,
  hear: undefined as unknown as (text: string) => void,
  endSession: undefined as unknown as (sid: string) => void,
}))
// The factory is hoisted above the code of the module, so the stack reaches open through world,
// and only when it is called.
vi.mock('@/kit/stack', async () => {
  const { computed, shallowReactive } = await import('vue')
  const layers = shallowReactive<object[]>([])
  const navigateTo = (route: string) => layers.push(world.open(route)) && 'opened'
  return { layers, top: computed(() => layers.at(-1)), navigateTo, setReload: () => () => undefined }
})
vi.mock('@/kit/dialogs', async () => {
  const { comeIntoView } = await import('@/kit/errand')
  async function showModal({ content }: { content: string }, errand: Errand) {
    // A message whose errand doesn't come into view is never heard, so it doesn't count as told.
    if (!(await comeIntoView(errand))) return undefined
    world.hear(content)
    await wait(200)
    return true
  }
  return { showModal, showNotice: (text: string) => world.hear(text) }
})
vi.mock('@/common/utils/common/session', () => ({ refuseSession: (sid: string) => world.endSession(sid) }))

let chance: () => number
const story: string[] = []
/** By member and thing. */
const wishes = new Map<string, Wish>()
const sessions = new Map<string, number>()
let isOnline = true
let isCalm = false
/** Who holds the phone. */
let person = 0

const pick = <T>(choices: readonly T[]): T => choices[Math.floor(chance() * choices.length)]!
const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
const travel = () => wait(isCalm ? 100 : pick([0, 300, 8000]))
const fault = (text: string) => story.push(`FAULT: ${text}`)

/**
 * The fate decides where a request fails. Offline, 'lost', an ended session and 'refused' all stop
 * it before anything counts; 'unheard', or a network gone by the time of the return, fails it
 * afterwards. The sender sees a thrown error for both 'lost' and 'unheard' and cannot tell them
 * apart.
 */
async function answer(address: string, { body }: RequestInit) {
  const fields = new URLSearchParams((body as string | undefined) ?? address.split('?')[1])
  const fate = isCalm ? 'fine' : pick(['fine', 'fine', 'lost', 'unheard', 'refused'])
  if (!isOnline) throw new TypeError('offline')
  await travel()
  if (fate === 'lost') throw new TypeError('never arrived')
  const member = sessions.get(fields.get('sid')!)
  if (!member) return { code: 107, msg: 'who is there?' }
  if (fate === 'refused') return { code: 1, msg: 'busy' }
  const thing = fields.get('thing')
  if (thing) {
    story.push(`  ${thing} counts`)
    const wish = wishes.get(`${member} ${thing}`)
    // With one wish and a repeat after a lost answer, counted goes from 1 to 2 while wanted is
    // still 1, and that is the fault this test looks for.
    if (!wish || ++wish.counted > wish.wanted) fault('nobody wanted that')
  }
  // The space after the number keeps member 1 from being given the wishes of member 12.
  const own = [...wishes].filter(([name]) => name.startsWith(`${member} `))
  const result = own.map(([name, { counted }]) => [name, counted])
  await travel()
  if (fate === 'unheard' || !isOnline) throw new TypeError('never came back')
  return { code: 0, msg: `${thing} is done`, result }
}

function hear(text: string) {
  story.push(`  "${text}"`)
  const thing = /(.*) is done/.exec(text)?.[1]
  if (!thing) return
  const wish = wishes.get(`${person} ${thing}`)
  // The member may be told that something is done only if it has counted as often as it was
  // wanted.
  if (!wish || wish.counted < wish.wanted) fault('that is not true')
  else wish.isKnown = wish.isTold = true
}
function see({ shown = [] }: Page) {
  // Knowledge is only ever added: an older view with a lower count doesn't take it back.
  for (const [name, counted] of shown) wishes.get(name)!.isKnown ||= counted === wishes.get(name)!.wanted
}
/** Asks what has counted, and shows it. */
function look(known?: () => void) {
  const page = getErrand().screen as Page
  const thisLook = (page.lastLook = {})
  return G<Page['shown']>('/standing', {}, ({ result }) => {
    // The older answer doesn't call known either, since it may date from before the request
    // counted.
    if (page.lastLook !== thisLook) return // a newer one is on its way
    known?.()
    page.shown = result
    // The page keeps what came, but a member who looks at another screen hasn't seen it; show
    // calls see when the page is back in view.
    if (inView() !== page) return
    story.push('  it shows what counted')
    page.isSeen = true
    see(page)
  })
}

interface Form extends Safeguard<[thing: string]> {
  done: (reply: Reply, screen: Screen) => unknown
}
const close = ({ msg }: Reply, screen: Screen) => {
  void showOk(msg)
  return screen.close()
}
/**
 * The forms differ in how a member can learn of a lost answer: at another place, by a renewed look
 * at the same page, or with the ledger shown over the form. The claim also has a key, so each
 * thing has its own turn.
 */
const forms: Record<string, Form> = {
  transfer: { place: 'ledger', done: close },
  order: { place: 'ledger', done: ({ msg }, screen) => alert(msg, () => screen.replaceBy('ledger')) },
  claim: { renew: look, keyOf: (thing) => thing, done: ({ msg }) => alert(msg, look) },
  exchange: { renew: look, done: close },
  post: { renew: showOver('ledger'), done: close },
}

let lastKey = 0
function open(route: string): Page {
  const form = forms[route]
  // A page that shows what counted is not seen until its first look has come in; other pages have
  // nothing to wait for.
  const layer = { key: ++lastKey, route, isSeen: !showsRecord(route) } as Page
  if (!form) return layer
  const screen = {
    layer,
    close: () => whenInView(() => layers.pop(), layer),
    replaceBy: (address) => whenInView(() => (layers.splice(-1, 1, open(address)), 'opened'), layer),
  } as Screen
  const use = () =>
    useSafeAction((safe, thing: string) => safe.P(`/${route}`, { thing }, (reply) => form.done(reply, screen)), form)
  // The context of an app lets the action inject its screen without a mounted component.
  layer.send = createApp({}).provide(screenKey, screen).runWithContext(use)
  return layer
}
const showsRecord = (route: string) => route === 'ledger' || forms[route]?.renew === look
function show() {
  story.push(`  ${inView().route} is in view`)
  see(inView())
  if (showsRecord(inView().route)) void look()
}

const isSigningIn = () => inView().route === 'login'
function endSession(sid: string) {
  // A late refusal of an earlier session must not end the one that has begun since.
  if (sid !== globalData.userSid) return
  Object.assign(globalData, { userSid: '', user_id: 0 })
  if (!isSigningIn()) layers.push(open('login'))
}
function signIn(member = person) {
  const userSid = `session ${chance()}`
  sessions.set(userSid, member)
  Object.assign(globalData, { userSid, user_id: member })
  if (isSigningIn()) layers.pop()
  // For another member all layers are built anew, so nothing that the first one was shown stays on
  // the screens.
  if (member !== person) layers.splice(0, layers.length, ...layers.map(({ route }) => open(route)))
  person = member
}

function tap(what = pick(['5 for Mei', '6 for Mei', '5 for Lin'])) {
  const page = inView()
  if (!page.send) return
  // Until the record has come, such a screen lets the member ask for it again but not send.
  if (showsRecord(page.route) && !page.shown) return void look() // all that such a screen offers
  const thing = `${page.route} ${what}`
  const name = `${person} ${thing}`
  const wish = wishes.get(name) ?? { wanted: 0, counted: 0, isKnown: true, isTold: false, triedAt: 0 }
  // After a known outcome the same thing is wanted again only a minute later, so a tap before that
  // is no second wish.
  if (wish.isKnown && Date.now() - wish.triedAt < 60_000) return
  wishes.set(name, {
    ...wish,
    wanted: wish.wanted + Number(wish.isKnown),
    isKnown: false,
    isTold: false,
    triedAt: Date.now(),
  })
  story.push(`  ${thing}${wish.isKnown ? '' : ', again'}`)
  void page.send(thing)
}
const goTo = (route: string) => void (isSigningIn() || layers.push(open(route)))
const usual = {
  tap: () => tap(),
  tapAgain: () => tap(),
  leave: () => void (layers.length > 1 && !isSigningIn() && layers.pop()),
  startAgain() {
    const { route } = inView()
    usual.leave()
    goTo(route)
  },
  openForm: () => goTo(pick(Object.keys(forms))),
  openLedger: () => goTo('ledger'),
}
const seldom = {
  loseNetwork: () => void (isOnline = false),
  findNetwork: () => void (isOnline = true),
  endSession: () => sessions.clear(),
  signIn: () => signIn(),
  // Members come in pairs that differ in the last bit: 14 becomes 15, and 15 becomes 14 again.
  signInAsAnother: () => signIn(person ^ 1),
}

/** Taps until the member knows that it counted. Returns how many taps that took. */
async function insist(name: string): Promise<number> {
  // '14 transfer 5 for Mei' gives member 14, the route transfer and, joined again, '5 for Mei'.
  const [member, route, ...what] = name.split(' ')
  signIn(Number(member))
  for (let taps = 1; taps < 5; taps++) {
    if (inView().route !== route) goTo(route!)
    await vi.advanceTimersByTimeAsync(1000)
    tap(what.join(' '))
    await vi.advanceTimersByTimeAsync(5000)
    if (wishes.get(name)!.isKnown) return taps
  }
  fault(`${name} never gets through`)
  return Infinity
}

/** The same number, the same sequence. */
async function play(seed: number) {
  // Each call moves the seed on, and the product stays well within exact integers. Seed 1 gives
  // 48271 / 2147483647, about 0.00002; the result never reaches 1, so pick stays within its list.
  chance = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  for (const list of [wishes, sessions]) list.clear()
  story.length = 0
  isCalm = false
  isOnline = true
  // Read before the first call of chance changes the seed. Twice the seed is even and never 0, so
  // each story has a pair of members to itself.
  person = 2 * seed
  layers.splice(0, layers.length, open('home'))
  signIn()
  for (let turn = 0; turn < 30; turn++) {
    const [name, act] = pick(Object.entries(chance() < 0.8 ? usual : seldom))
    story.push(name)
    act()
    await vi.advanceTimersByTimeAsync(pick([0, 300, 3000, 20_000]))
  }
  story.push('all is well again')
  isCalm = isOnline = true
  await vi.advanceTimersByTimeAsync(20_000)
  // Whatever is still in doubt must now get through within four taps, without having counted
  // twice.
  for (const [name, { isKnown }] of wishes) if (!isKnown) await insist(name)
  story.push('the same once more')
  // A full minute makes the next tap on each known thing a new wish, so wanted rises by one.
  await vi.advanceTimersByTimeAsync(60_000)
  for (const [name, { isTold }] of wishes) {
    const isEasy = (await insist(name)) === 1
    if (isTold && !isEasy) fault('they had been told, but one tap was not enough')
  }
}

Object.assign(world, { open, hear, endSession })
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => isOnline)
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => Response.json(await answer(url, init)))
  // Each change of the top layer runs show, which lets the member see the page and starts its
  // look.
  watch(top, show)
  listenEvent('sentElsewhere', show)
})
afterEach(() => void vi.useRealTimers())

test('whatever the member does and the server answers: what they want once counts once, and they learn of it', async () => {
  for (let seed = 1; seed <= 1000; seed++) {
    await play(seed)
    const hasFault = story.some((step) => step.startsWith('FAULT'))
    // Without a fault this is false. With one it is the seed and the whole story, which the failed
    // comparison then prints, and the same seed plays it again.
    expect(hasFault && `${seed}:\n${story.join('\n')}`).toBe(false)
  }
})
