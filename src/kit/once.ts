import { top, type Layer } from './stack'

/** Requests that must not go out twice, as long as they have no answer. */
export const underWay = new Map<string, { answer: Promise<unknown>; hearer: object }>()

/** The same once more joins the first one. Whoever asked last gets the answer; the others get nothing. */
export async function askOnce(name: string, ask: () => Promise<unknown>): Promise<unknown> {
  const hearer = {}
  const answer = underWay.get(name)?.answer ?? ask()
  underWay.set(name, { answer, hearer })
  await answer.catch(() => undefined)
  if (underWay.get(name)?.hearer !== hearer) return undefined
  underWay.delete(name)
  return answer
}

let unheard: { name?: string; reply: unknown; screen?: Layer; until: number } | undefined

/**
 * An answer that the member hasn't heard, since its screen was closed: it is theirs, if they send the same next. A success
 * is news for the screen in view now. A loss holds for a time, wherever they try again: nobody has looked up what became
 * of it.
 */
export const keepUnheard = (name: string | undefined, reply: unknown, time = 0) =>
  (unheard = { name, reply, screen: top.value, until: Date.now() + time })

export function takeUnheard<Reply>(name?: string, screen?: Layer): Reply | undefined {
  const last = unheard
  unheard = undefined
  const isMeant = last?.name === name && (last?.screen === screen || Date.now() < (last?.until ?? 0))
  return isMeant ? (last?.reply as Reply) : undefined
}
