import { nextTick } from 'vue'

// Steps run one after the other; taps ask `isNavigating` first and are dropped.
let line: Promise<unknown> = Promise.resolve()
let running = 0
export const isNavigating = () => running > 0

/** Ends when no step is under way any more. */
export async function rest() {
  while (running) await line
}

export function step<T>(work: () => Promise<T>): Promise<T> {
  running++
  const result = line.then(work).finally(async () => {
    await nextTick()
    running--
  })
  line = result.catch(() => undefined)
  return result
}

// The browser answers `history.go` with one `popstate`; a step that travels waits for its own.
let arrive: (() => void) | undefined
export function travel(distance: number): Promise<void> {
  if (!distance) return Promise.resolve()
  return new Promise((resolve) => {
    arrive = () => {
      arrive = undefined
      clearTimeout(timer)
      resolve()
    }
    const timer = setTimeout(arrive, 1000) // a history that was cut short answers nothing
    history.go(distance)
  })
}

/** The member has travelled by themselves: with the phone's or the browser's buttons, or by an address. */
export const onMemberTravel = (follow: () => void) => addEventListener('popstate', () => (arrive ? arrive() : follow()))
