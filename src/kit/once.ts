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

/** Requests of which the member hasn't heard what became: until when they are looked up first where the same is tried again. */
export const unheard = new Map<string, number>()
