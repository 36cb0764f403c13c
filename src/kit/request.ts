const timeout = 60_000

/** What a caller gets when no answer came. */
export interface TransportFailure {
  errMsg: string
}

export interface HttpRequest {
  url: string
  method: 'GET' | 'POST'
  fields: Record<string, unknown>
}

/** The start page asks for the first records while this script is still on its way. */
interface EarlyAnswer {
  url: string
  answer: Promise<Response>
}
declare global {
  interface Window {
    /** By the address without its query, and the body. */
    earlyAnswers?: Record<string, EarlyAnswer>
  }
}

function takeEarly(url: string, { body = '' }: RequestInit): Promise<Response> | undefined {
  const question = url.split('?')[0]! + String(body)
  const early = window.earlyAnswers?.[question]
  delete window.earlyAnswers?.[question]
  const isOver = Date.now() - performance.timeOrigin > timeout // first looked at long after it was opened
  return early?.url === url && !isOver ? early.answer : undefined
}

/** Absent values travel empty, lists joined by commas. */
export function encodeFields(fields: Record<string, unknown>, leftOut: readonly string[] = []): string {
  return Object.entries(fields)
    .filter(([name]) => !leftOut.includes(name))
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value ?? ''))}`)
    .join('&')
}

/** Resolves with the parsed body, or with its text where that isn't JSON. */
export function request({ url, method, fields }: HttpRequest): Promise<unknown> {
  const body = encodeFields(fields)
  if (method === 'GET') return send(url + (url.includes('?') ? '&' : '?') + body, {}, readBody)
  const headers = { 'content-type': 'application/x-www-form-urlencoded' }
  return send(url, { method, headers, body }, readBody)
}

export function upload(url: string, name: string, file: File): Promise<unknown> {
  const body = new FormData()
  body.append(name, file, file.name)
  return send(url, { method: 'POST', body }, readBody)
}

export const download = (url: string): Promise<{ status: number; file: Blob }> =>
  send(url, {}, async (response) => ({ status: response.status, file: await response.blob() }))

async function send<T>(url: string, init: RequestInit, read: (response: Response) => Promise<T>): Promise<T> {
  const end = new AbortController()
  const timer = setTimeout(() => end.abort(), timeout)
  try {
    return await read(await (takeEarly(url, init) ?? fetch(url, { ...init, signal: end.signal })))
  } catch (error) {
    throw { errMsg: String(error) } satisfies TransportFailure
  } finally {
    clearTimeout(timer)
  }
}

async function readBody(response: Response): Promise<unknown> {
  const text = await response.text()
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
