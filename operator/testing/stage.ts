import { vi } from 'vitest'
import { nextTick } from 'vue'
import { isNavigating, rest } from '@/kit/steps'
import { openShop } from '..'
import { signIn } from '../shop'
import { readFrame, type Fault, type Operator, type PeerHandlers } from '../core'

let operator: Operator
let picked = 100 // no two pictures are the same
let isRunning = false
let asked = 0

/** In the time of the person who waits, whatever the app's clock says. */
const { setTimeout: plan } = globalThis
const pause = (time = 0) => new Promise((resolve) => plan(resolve, time))

function untilCalled() {
  let call = () => {}
  const called = new Promise<void>((resolve) => (call = resolve))
  return [called, call] as const
}

interface StageOptions {
  /** Phone of the member who is signed in; left out, a guest. */
  as?: string
  /** Changes the shop before the app asks for anything. */
  prepare?: (operator: Operator) => void
}

/**
 * The whole app in a test window, served by a fresh sample shop in the same process. A test acts as a
 * member does and looks at what is on the screen and at what the operator received.
 */
export async function openApp(address: string, { as, prepare }: StageOptions = {}) {
  await Promise.race([hands.settle(), pause(2000)]) // some answers went with the last test's clock
  const said: string[] = []
  const own = (operator = openShop({ say: (text) => said.push(text) }))
  prepare?.(own)
  asked = 0
  async function ask(url: string, init?: RequestInit) {
    const response = await own.app.request(url, init)
    if (response.headers.has('x-lost')) throw new TypeError('no answer')
    return response
  }
  const fetch = (url: string | URL, init?: RequestInit) =>
    new Promise<Response>((resolve, reject) => {
      asked++
      const tell =
        <T>(act: (answer: T) => void) =>
        (answer: T) => {
          if (own !== operator) return // too late even for that: its screens are gone
          asked--
          act(answer)
        }
      ask(String(url), init).then(tell(resolve), tell(reject))
    })
  vi.stubGlobal('fetch', fetch)
  vi.stubGlobal('WebSocket', SocketToOperator)

  const { globalData } = await import('@/App')
  const { setSessionSid, signOut } = await import('@/common/utils/common/session')
  const stack = await import('@/kit/stack')
  const { appShown } = await import('@/kit/life')
  const { underWay, unheard } = await import('@/kit/once')
  await import('@/kit/notices') // a dialog that came late would stand in the next test's way
  const member = operator.shop.members.find(({ phone }) => phone === as)
  if (as && !member) throw new Error(`The sample shop has no member with the phone ${as}`)

  await closeDialogs()
  localStorage.clear()
  underWay.clear()
  unheard.clear()
  signOut()
  setSessionSid(member ? signIn(operator.shop, member) : '')
  globalData.sys_lang = 0
  if (isRunning) {
    appShown.value = false // only the wanted screen is to start
    await stack.navigateTo('/pages/mall/mall')
    stack.layers.forEach(stack.startAfresh)
    document.dispatchEvent(new MouseEvent('click')) // the new visitor hasn't declined a login yet
    await stack.navigateTo(address)
    appShown.value = true
  } else {
    isRunning = true
    location.hash = `#${address.startsWith('/') ? address : `/${address}`}`
    await import('@/main')
  }
  return { ...hands, operator, said, globalData, member }
}

/** A connection within the test's own process. */
class SocketToOperator {
  static readonly OPEN = 1
  readyState = 0
  onopen?: () => void
  onmessage?: (event: { data: string }) => void
  onclose?: () => void
  private handlers?: PeerHandlers

  constructor(url: URL) {
    queueMicrotask(() => {
      this.readyState = 1
      this.handlers = operator.sockets.get(url.pathname)?.({
        send: (frame) =>
          queueMicrotask(() => this.onmessage?.({ data: typeof frame === 'string' ? frame : JSON.stringify(frame) })),
        close: () => this.close(),
      })
      this.onopen?.()
    })
  }
  send(text: string) {
    this.handlers?.message(readFrame(text))
  }
  close() {
    if (this.readyState === 3) return
    this.readyState = 3
    this.handlers?.close?.()
    queueMicrotask(() => this.onclose?.())
  }
}

/** What the last test left open. */
async function closeDialogs() {
  const { closeToast } = await import('vant')
  for (let open = dialog(); open.length; open = dialog()) {
    closeToast(true)
    for (const element of open) {
      if (isLeaving(element))
        element.style.display = 'none' // without the last test's clock it would never be gone
      else element.querySelector<HTMLElement>('.van-dialog__confirm')?.click()
    }
    await pause(30) // the next one in the line takes a moment
  }
}

const top = () => document.querySelector('.screen:not(.covered)') as HTMLElement
const dialog = () => [...document.querySelectorAll<HTMLElement>('.van-dialog, .van-toast')].filter(isVisible)
const isVisible = (element: HTMLElement) =>
  !element.closest('[style*="display: none"], .van-popup-slide-bottom-leave-active, .van-fade-leave-active')
const isLeaving = (element: HTMLElement) => element.closest('[class*="-leave-active"]') !== null

/** Texts of a template break where it does; people read them as one. */
const read = (element: Element) => element.textContent.replace(/\s+/g, ' ').trim()
const places = () => [...dialog(), top()]

function find(text: string): HTMLElement | undefined {
  for (const place of places()) {
    const matches = [...place.querySelectorAll<HTMLElement>('*')].filter(
      (element) => read(element).includes(text) || element.getAttribute('aria-label') === text,
    )
    // The innermost element is the last one in which the text still stands whole; an exact one goes first.
    const inner = matches
      .filter((element) => !matches.some((other) => other !== element && element.contains(other)))
      .filter(isVisible)
    const found = inner.find((element) => read(element) === text) ?? inner[0]
    if (found) return found
  }
  return undefined
}

const wait = <T>(look: () => T | undefined | false, what: string): Promise<T> =>
  vi.waitFor(
    () => {
      const found = look()
      if (!found) throw new Error(`${what}\nOn the screen: ${places().map(read).join(' | ').slice(0, 1500)}`)
      return found
    },
    { timeout: 15_000, interval: 10 },
  )

const hands = {
  top,
  /** Waits until the text stands on the top screen or in a dialog. */
  see: (text: string) => wait(() => find(text), `"${text}" doesn't show`),
  /** Waits until the text is gone from there. */
  miss: (text: string) => wait(() => !find(text), `"${text}" still shows`),
  /** Taps it as soon as it takes a tap: no busy button does, no closing dialog, no screen that is on its way. */
  async tap(text: string) {
    const element = await wait(() => {
      const found = isNavigating() ? undefined : find(text)
      return !found || found.closest('button:disabled') || isLeaving(found) ? undefined : found
    }, `"${text}" takes no tap`)
    if (!element.closest('[inert]')) element.click()
    await nextTick()
    return element
  },
  /** The second tap comes at once, whether the button is busy by then or not. */
  async tapTwice(text: string) {
    const element = await hands.tap(text)
    element.click()
  },
  /** Types into the field with this label or placeholder. */
  async type(name: string, value: string) {
    const input = await wait(
      () =>
        [...top().querySelectorAll<HTMLInputElement>('input, textarea')].find(
          (field) =>
            field.placeholder === name ||
            field.getAttribute('aria-label') === name ||
            (field.closest('.van-field')?.querySelector('.van-field__label')?.textContent ?? '').trim() === name,
        ),
      `No field "${name}"`,
    )
    input.value = value
    input.dispatchEvent(new Event('input'))
    await nextTick()
  },
  /** From now on the member picks so many pictures when the app asks for some. */
  pickPictures(count: number) {
    const files = Array.from(
      { length: count },
      (_, index) => new File([`picture ${++picked}`], `${index}.png`, { type: 'image/png' }),
    )
    vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (this: HTMLInputElement) {
      if (!this.isConnected) return // an iPhone forgets it while the member is choosing
      Object.defineProperty(this, 'files', { value: files })
      this.onchange?.(new Event('change'))
    })
  },
  /** Fills in the login screen and sends it. */
  async signIn(phone = '13805716620', password = 'hechuan88') {
    await hands.see('密码登录')
    await hands.type('账号', phone)
    await hands.type('密码', password)
    top().querySelector<HTMLElement>('.van-checkbox')!.click()
    await pause()
    top().querySelector('form')!.dispatchEvent(new Event('submit'))
  },
  /** The app goes behind another one, and comes back after the visit there. */
  async leave(visit?: () => unknown) {
    const { appShown } = await import('@/kit/life')
    const hide = (hidden: boolean) => {
      Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
      document.dispatchEvent(new Event('visibilitychange'))
    }
    hide(true)
    await visit?.()
    hide(false)
    await wait(() => appShown.value, 'The app is still away')
  },
  async back() {
    history.back()
    await pause(20)
    await rest()
  },
  /** Until every question has its answer, late ones too, and the screen shows it. */
  async settle() {
    for (let quiet = 0; quiet < 5; quiet = asked || isNavigating() ? 0 : quiet + 1) await pause(5)
  },
  scrollDown() {
    const scroller = top().querySelector('.scroller')!
    scroller.scrollTop = 7200
    scroller.dispatchEvent(new Event('scroll'))
  },
  /** What the operator received at a path, oldest first. */
  received: (path: string) => operator.received.filter((call) => call.path === path).map((call) => call.fields),
  spoil: (path: string, fault: Fault) => operator.next(path, fault),
  /** From now on the operator tells something else at this path. */
  retell<Told>(path: string, change: (told: Told) => unknown) {
    const { app } = operator
    const ask = app.request.bind(app)
    app.request = async (url, ...more) => {
      const answer = await ask(url, ...more)
      if (new URL(String(url), location.href).pathname !== path) return answer
      const reply = (await answer.json()) as { result: Told }
      return Response.json({ ...reply, result: change(reply.result) })
    }
  },
  /** The operator gets to the next question at this path only when the function that comes back is called. */
  hold(path: string, fault: Fault = {}) {
    const [delay, goOn] = untilCalled()
    operator.next(path, { ...fault, delay })
    return goOn
  },
  /** The same, but the answer tells how things stood when it was asked for. */
  holdAnswer(path: string) {
    const [arrival, arrive] = untilCalled()
    operator.next(path, { arrival })
    return arrive
  },
}
