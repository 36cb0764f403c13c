import { ref } from 'vue'

/** True while the app is in front of the member. */
export const appShown = ref(false)

type ShowHandler = () => void | Promise<void>
const handlers: ShowHandler[] = []

/** Runs at the start and at each return to the app, before a screen is shown. */
export function onAppShow(handler: ShowHandler) {
  handlers.push(handler)
}

async function showApp() {
  const waits = handlers.map((handler) => handler()).filter((wait) => wait instanceof Promise)
  if (waits.length) await Promise.allSettled(waits)
  appShown.value = !document.hidden
}

export function startLife(): Promise<void> {
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) appShown.value = false
    else void showApp()
  })
  return showApp()
}
