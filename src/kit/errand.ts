import { watch } from 'vue'
import { layers, top, type Layer } from './stack'

/** On whose behalf the app acts. Members move on while the server thinks: what comes of an answer waits for its screen. */
export interface Errand {
  /** Whoever asked; none where the app acts by itself, which waits for nothing. */
  readonly screen?: Layer
  /** Sends what must not go out twice: the same once more, from wherever, gets the first one's answer. */
  readonly isAction?: boolean
  /** By which a request that must not go out twice is known again, be it a GET. An action's POSTs get theirs by themselves. */
  readonly name?: string
  /** Called where the member can't be told of a success, or not yet. */
  readonly untold?: () => void
}

let current: Errand | undefined

/** Where none is set, the member has just tapped on the screen in view. A plain `await` loses it. */
export const getErrand = (screen = top.value): Errand => current ?? { screen }

export function runAs<T>(errand: Errand, act: () => T): T {
  const former = current
  current = errand
  try {
    return act()
  } finally {
    current = former
  }
}

/** For a wait that is no request: what follows it is still done on behalf of whoever began. */
export async function followUp<T, R>(wait: T | Promise<T>, act: (value: T) => R): Promise<Awaited<R>> {
  const errand = getErrand()
  const value = await wait
  return await runAs(errand, () => act(value))
}

export const isInView = ({ screen }: Errand) => !screen || screen === top.value
export const isClosed = ({ screen }: Errand) => screen !== undefined && !layers.includes(screen)

/** Ends once the screen that asked is in view: true, or false when it has been closed. */
export const comeIntoView = (errand: Errand) =>
  new Promise<boolean>((resolve) => {
    const isKnown = () => isInView(errand) || isClosed(errand)
    const tell = () => resolve(isInView(errand))
    if (isKnown()) tell()
    else watch(isKnown, tell, { once: true })
  })

/** For what leads elsewhere: at once, or when the screen that asked is back in view; never when it has been closed. */
export async function whenInView<T>(act: () => T, screen?: Layer): Promise<Awaited<T> | undefined> {
  const errand = getErrand(screen)
  if (isInView(errand) || (await comeIntoView(errand))) return await runAs(errand, act)
  return undefined
}
