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

/** The start page asks for the first record while this script is still on its way. */
interface EarlyAnswer {
  url: string
  answer: Promise<Response>
}
declare global {
  interface Window {
    earlyAnswer?: EarlyAnswer
  }
}

function takeEarly(url: string): Promise<Response> | undefined {
  const early = window.earlyAnswer
  if (early?.url !== url) return undefined
  delete window.earlyAnswer
  return early.answer
}

/** Absent values travel empty, lists joined by commas. */
export function encodeFields(fields: Record<string, unknown>): string {
  return Object.entries(fields)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value ?? ''))}`)
    .join('&')
}

/** Resolves with the parsed body, or with its text where that isn't JSON. */
export async function request({ url, method, fields }: HttpRequest): Promise<unknown> {
  const body = encodeFields(fields)
  const init: RequestInit = { method, signal: AbortSignal.timeout(timeout) }
  if (method === 'GET') {
    url += (url.includes('?') ? '&' : '?') + body
  } else {
    init.headers = { 'content-type': 'application/x-www-form-urlencoded' }
    init.body = body
  }
  return readBody(() => takeEarly(url) ?? fetch(url, init))
}

export function upload(url: string, name: string, file: File): Promise<unknown> {
  const form = new FormData()
  form.append(name, file, file.name)
  return readBody(() => fetch(url, { method: 'POST', body: form, signal: AbortSignal.timeout(timeout) }))
}

export async function download(url: string): Promise<{ status: number; file: Blob }> {
  try {
    const response = await fetch(url, { signal: AbortSignal.timeout(timeout) })
    return { status: response.status, file: await response.blob() }
  } catch (error) {
    throw failure(error)
  }
}

async function readBody(send: () => Promise<Response>): Promise<unknown> {
  let text: string
  try {
    text = await (await send()).text()
  } catch (error) {
    throw failure(error)
  }
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

const failure = (error: unknown): TransportFailure => ({ errMsg: String(error) })
