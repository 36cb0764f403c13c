/*
 * Opens the screens of each area twice in the running app, once normally and once with a failed
 * start, and collects what goes wrong. A function put into the page before the app starts replaces
 * fetch and offers window.visit, which the tests call with an address. The faults of an area are
 * gathered and compared with an empty list at the end, so one broken screen doesn't hide the next.
 */
import { expect, test } from '@playwright/test'
import { areas, findQueries } from './screens'

declare global {
  interface Window {
    visit(address: string, isOffline: boolean): Promise<{ faults: string[]; texts: string[]; wasRefused: boolean }>
  }
}

/** Runs in the page: opens one screen after the other in the running app, as fast as they come. */
function hands() {
  let pending = 0
  let isOffline = false
  const ask = window.fetch
  // Offline calls fail with a TypeError, as a lost connection does in fetch, and aren't counted.
  // The others count as pending until they are answered or fail.
  window.fetch = async (...args) => {
    if (isOffline) throw new TypeError('offline')
    pending++
    return ask(...args).finally(() => pending--)
  }
  const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
  const top = () => document.querySelector<HTMLElement>('.screen:not(.covered)')!
  const find = (place: ParentNode, selector: string) =>
    [...place.querySelectorAll<HTMLElement>(selector)].find((one) => one.checkVisibility({ visibilityProperty: true }))

  async function until(holds: () => boolean) {
    // Looks every 20 ms and gives up after 20 seconds with false, so that a stuck screen becomes a
    // noted fault rather than an exception.
    for (const end = Date.now() + 20_000; !holds(); await wait(20)) if (Date.now() > end) return false
    return true
  }
  /** Until nothing has been under way for a moment, and every message has been read. */
  function settle() {
    let calm = 0
    return until(() => {
      const message = find(document, ':is(.van-dialog__cancel, .van-dialog__confirm)')
      message?.click()
      // A message, an open request or a spinner sets the count back to 0. Five quiet looks in a
      // row, about 80 ms, end the wait.
      calm = message || pending || find(document, '.spinner') ? 0 : calm + 1
      return calm > 4
    })
  }

  // Nothing needs to be seen moving.
  const stillness = new CSSStyleSheet()
  stillness.replaceSync('* { transition-duration: 0s !important; animation-duration: 0s !important }')
  document.adoptedStyleSheets = [stillness]

  const home = 'pages/mall/mall'
  window.visit = async (address, offline) => {
    const [route] = address.split('?')
    const faults: string[] = []
    isOffline = offline
    location.hash = `#/${address}`
    if (!(await until(() => top().dataset.route === route))) faults.push('does not open')
    if (!(await settle())) faults.push('loads for ever')
    // The connection returns before the retry is pressed, so that press has to succeed.
    isOffline = false
    const retry = offline ? find(top(), '[role=alert] button') : undefined
    retry?.click()
    if (retry && !(await settle())) faults.push('loads for ever after "重新连接"')
    // An alert that is still there, or came up without a retry, is a fault, and its text is
    // reported.
    const refusal = find(top(), '[role=alert]')
    if (refusal) faults.push(`says "${refusal.innerText}"`)
    // Figures and times are others each time, and so is how far a list has come.
    const words = top().innerText.replace(/[\d.,:]+/g, '')
    const texts = [...new Set(words.split(/\s+/))].slice(0, 40)
    // Returning home between visits matters: the same address is visited twice, and setting an
    // unchanged hash would open nothing.
    location.hash = `#/${home}`
    await until(() => top().dataset.route === home)
    return { faults, texts, wasRefused: Boolean(retry) }
  }
}

for (const [area, screens] of Object.entries(areas)) {
  test(`every screen of ${area} opens, also after a failed start`, async ({ page, request }) => {
    test.setTimeout(300_000)
    const form = { username: '13900000002', passwd: 'hechuan88' } // may see all
    const { result } = await (await request.post('/common/login/entry', { form })).json()
    const getAddress = await findQueries(request, result.userSid)
    const faults: string[] = []
    let screen = ''
    // Reads the current screen when called, so errors caught by the listeners below carry the name
    // of the screen being visited.
    const note = (...texts: string[]) => faults.push(...texts.map((text) => `${screen} ${text}`))
    page.on('pageerror', ({ message }) => note(message))
    page.on(
      'console',
      (line) => line.type() === 'error' && !/Failed to load|WebSocket/.test(line.text()) && note(line.text()),
    )

    // Init scripts run before the app's own, so it starts with the session and with the replaced
    // fetch.
    await page.addInitScript((sid) => (localStorage.sid1 = JSON.stringify(sid)), result.userSid)
    await page.addInitScript(hands)
    await page.goto('/')
    await expect(page.getByText('新人尝鲜')).toBeVisible()
    // Assigns the outer variable on purpose instead of declaring a new one, because note reads it.
    for (screen of screens) {
      const visit = (isOffline: boolean) =>
        page.evaluate(([address, isOffline]) => window.visit(address, isOffline), [
          getAddress(screen),
          isOffline,
        ] as const)
      const usual = await visit(false)
      const restored = await visit(true)
      // Looks for the first 30 words of the normal visit among up to 40 of the restored one, which
      // leaves room for a few that shift. A screen that showed no retry has nothing to compare.
      const expected = restored.wasRefused ? usual.texts.slice(0, 30) : []
      const missing = expected.filter((text) => !restored.texts.includes(text))
      // Catches values that were missing or of the wrong kind when they were put into a text.
      const broken = usual.texts.filter((text) => /undefined|NaN|\[object/.test(text))
      note(...usual.faults, ...restored.faults.map((fault) => `after a failed start ${fault}`))
      if (missing.length) note(`comes back from "重新连接" without ${missing.join(' ').slice(0, 80)}`)
      if (broken.length) note(`says ${broken.join(' ')}`)
    }
    expect(faults).toEqual([])
  })
}
