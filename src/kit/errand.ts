import { watch } from 'vue'
import { layers, top, type Layer } from './stack'

/**
 * On whose behalf the app acts right now. Members move on while the server thinks: what an answer leads to waits for the
 * screen that asked.
 */
export interface Errand {
  /** None, where the app itself acts: that waits for nothing. */
  readonly screen?: Layer
  /** It buys, sends, moves or creates something: the same once more, from wherever, gets the first one's answer. */
  readonly isAction?: boolean
  /** So do its questions, since some of those change something on the server, too. */
  readonly isSafe?: boolean
}

let current: Errand | undefined

/** Where nothing is set, a tap has just been made on the screen in view. It is lost over a plain `await`. */
export const getErrand = (): Errand => current ?? { screen: top.value }

export function runAs<T>(errand: Errand, act: () => T): T {
  const former = current
  current = errand
  try {
    return act()
  } finally {
    current = former
  }
}

export const isInView = ({ screen }: Errand) => !screen || screen === top.value
export const isLeft = ({ screen }: Errand) => screen !== undefined && !layers.includes(screen)

/** Ends once the screen is in view, at once where it is; false when it has been closed. */
export const comeIntoView = (errand: Errand): boolean | Promise<boolean> =>
  isInView(errand) || isLeft(errand)
    ? isInView(errand)
    : new Promise((resolve) => {
        const stop = watch([top, layers], () => {
          if (!isInView(errand) && !isLeft(errand)) return
          stop()
          resolve(isInView(errand))
        })
      })
