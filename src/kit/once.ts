import type { Layer } from './stack'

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

interface Unheard {
  /** What to say when the same is tried again; left out where it counted. */
  news?: string
  until: number
  /** The form that sent it; opened anew, be it a popup, it is another one. */
  form: object
  /** Tells what became of it, once it has loaded in view. */
  page?: Layer
}

/** Requests of which the member hasn't heard what became: that is looked up before the same goes out again. */
export const unheard = new Map<string, Unheard>()

/** Long enough for another try, short enough for somebody who wants the same once more in a form opened anew. */
export const keepUnheard = (name: string, form: object, news?: string) =>
  unheard.set(name, { news, form, until: Date.now() + 10 * 60_000 })

export function findUnheard(name: string, form: object): Unheard | undefined {
  const found = unheard.get(name)
  const isKept = found && (found.form === form || Date.now() < found.until)
  return isKept && !found.page?.isSeen ? found : undefined
}
