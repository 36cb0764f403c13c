import { vi } from 'vitest'

// The test window has no layout. A screen's content is taller than the screen until a test scrolls down.
Object.defineProperties(HTMLElement.prototype, {
  clientHeight: { configurable: true, get: () => 800 },
  scrollHeight: { configurable: true, get: () => 8000 },
})
vi.stubGlobal('scrollTo', () => undefined)
document.body.innerHTML = '<div id="app"></div>'
