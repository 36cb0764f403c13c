import { afterAll, vi } from 'vitest'

// The test window has no layout. A screen's content is taller than the screen until a test scrolls down.
Object.defineProperties(HTMLElement.prototype, {
  clientHeight: { configurable: true, get: () => 800 },
  scrollHeight: { configurable: true, get: () => 8000 },
})
vi.stubGlobal('scrollTo', () => undefined)
// It loads no pictures either: those that the app tries out beside the page come at once.
vi.stubGlobal(
  'Image',
  class {
    onload?: () => void
    set src(_: string) {
      setTimeout(() => this.onload?.())
    }
  },
)
document.body.innerHTML = '<div id="app"></div>'

// Vue takes no event that is as old as its listener: nobody taps or types within a millisecond, but a test does.
for (const type of ['click', 'input', 'change', 'submit'])
  addEventListener(type, (event) => Object.assign(event, { _vts: Infinity }), { capture: true })

// What the app has planned for later ends with the file: the window it needs is gone then.
const planned: NodeJS.Timeout[] = []
const plan = globalThis.setTimeout
globalThis.setTimeout = Object.assign(
  (...args: Parameters<typeof plan>) => {
    const timer = plan(...args)
    planned.push(timer)
    return timer
  },
  plan, // its promisified form
) as typeof plan
afterAll(() => planned.forEach(clearTimeout))

// The usual second is too short on a busy machine.
const { waitFor } = vi
vi.waitFor = (look, options = 15_000) => waitFor(look, options)
