import { readFile } from 'node:fs/promises'
import { Hono } from 'hono'
import { cors } from 'hono/cors'
import { keepFilms, toFile } from './films'
import { createShop, type Member, type Shop } from './shop'

/** Thrown by a handler: the envelope carries the code and the message. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly code = 1,
  ) {
    super(message)
  }
}

export interface Call {
  fields: Record<string, string>
  /** From 1. */
  page: number
  /** The address under which the app reached the operator. */
  origin: string
  /** Reading it makes the endpoint one for members: a guest is refused with 107. */
  readonly member: Member
  /** The member, if one is signed in. */
  readonly visitor: Member | undefined
}

type Handler = (call: Call) => unknown

/** A text in the app's languages: Chinese and Korean. */
export type Words = Record<string, string | [chinese: string, korean: string]>

export interface Peer {
  send(frame: unknown): void
  close(): void
}
export interface PeerHandlers {
  message(frame: Record<string, unknown>): void
  close?(): void
}

/** What an app sends: a record with an action, or a bare word. */
export const readFrame = (text: string): Record<string, unknown> =>
  text.startsWith('{') ? (JSON.parse(text) as Record<string, unknown>) : { action: text }

/** What one area of the shop answers. */
export type Area = (desk: Desk, shop: Shop) => void

export interface Desk {
  get(path: string, handler: Handler): void
  post(path: string, handler: Handler): void
  pack(page: string, words: Words): void
  socket(path: string, connect: (peer: Peer) => PeerHandlers): void
  /** Prints what a real operator would send elsewhere, such as an SMS. */
  say(text: string): void
}

/** What may go wrong with the next answer to a path, for tests and for trying things by hand. */
export interface Fault {
  code?: number
  msg?: string
  /** Milliseconds, or until this has happened. */
  delay?: number | Promise<unknown>
  /** The work is done at once, but the answer is on its way until then. */
  arrival?: Promise<unknown>
  /** No answer at all, an error page in its place, a success that tells nothing, or the work is done and only the answer gets lost. */
  broken?: 'lost' | 'page' | 'empty' | 'unheard'
}

const wait = (delay: Fault['delay'] = 0) =>
  typeof delay === 'number' ? delay && new Promise((resolve) => setTimeout(resolve, delay)) : delay

export interface Received {
  path: string
  fields: Record<string, string>
}

export const pageOf = <Row>(rows: Row[], page: number, size = 10) => rows.slice((page - 1) * size, page * size)

/** An answer that brings a message of its own. */
export const answer = (msg: string) => Response.json({ code: 0, msg, result: null })

export type Operator = ReturnType<typeof createOperator>

export function createOperator(areas: Area[], { say = (text: string) => console.log(text) } = {}) {
  const shop = createShop()
  const handlers = new Map<string, Handler>()
  const packs = new Map<string, Words>()
  const sockets = new Map<string, (peer: Peer) => PeerHandlers>()
  const faults = new Map<string, Fault[]>()
  const received: Received[] = []

  const add = (method: string) => (path: string, handler: Handler) => {
    handlers.set(`${method} ${path.toLowerCase()}`, handler)
  }
  const desk: Desk = {
    get: add('GET'),
    post: add('POST'),
    pack: (page, words) => packs.set(page, { ...packs.get(page), ...words }), // areas share some
    socket: (path, connect) => sockets.set(path, connect),
    say,
  }
  for (const area of areas) area(desk, shop)

  desk.post('/openapi/language/getLanguage', ({ fields }) => {
    const column = fields.sys_lang === '2' ? 1 : 0
    const words = Object.entries(packs.get(fields.page_name ?? '') ?? {})
    return Object.fromEntries(words.map(([key, text]) => [key, Array.isArray(text) ? text[column] : text]))
  })

  const app = new Hono()
  app.use(cors())
  keepFilms(app, shop)
  app.get('/shop/:name', async ({ req, notFound }) => {
    const file = new URL(`./pictures/${req.param('name').replace(/[^\w.-]/g, '')}`, import.meta.url)
    const picture = await readFile(file).catch(() => undefined)
    if (!picture) return notFound()
    const [, film] = /\.(webm|mp4)$/.exec(req.param('name')) ?? []
    return toFile(new Uint8Array(picture), film ? `video/${film}` : 'image/webp', req.header('range'))
  })

  const uploads: { type: string; bytes: ArrayBuffer }[] = []
  app.get('/uploads/:number', ({ req, body, notFound }) => {
    const upload = uploads[Number(req.param('number'))]
    return upload ? body(upload.bytes, 200, { 'content-type': upload.type }) : notFound()
  })
  app.post('/upload/index.php', async ({ req, json }) => {
    const fault = faults.get('/upload/index.php')?.shift()
    await wait(fault?.delay)
    if (fault?.broken || fault?.code) return json({ error: fault.msg ?? 'refused' })
    const file = (await req.parseBody()).files
    if (!(file instanceof File)) return json({ error: 'no file' })
    uploads.push({ type: file.type, bytes: await file.arrayBuffer() })
    return json({ files: [{ url: `${new URL(req.url).origin}/uploads/${uploads.length - 1}` }] })
  })

  // By hand: /stand-in/next?path=/openapi/home/index&code=1&msg=… or &delay=3000 or &broken=lost
  app.get('/stand-in/next', ({ req, text }) => {
    const { path = '', code, delay, ...rest } = req.query()
    next(path, { ...rest, ...(code && { code: Number(code) }), ...(delay && { delay: Number(delay) }) } as Fault)
    return text(`next answer of ${path} is spoilt`)
  })
  app.all('*', async ({ req, json, html, body }) => {
    const fields = { ...req.query(), ...(req.method === 'POST' ? await req.parseBody() : {}) } as Record<string, string>
    received.push({ path: req.path, fields })
    const fault = faults.get(req.path)?.shift()
    await wait(fault?.delay)
    if (fault?.broken === 'lost') return body(null, 504, { 'x-lost': 'yes' })
    if (fault?.broken === 'page') return html('<h1>502 Bad Gateway</h1>', 502)
    if (fault?.broken === 'empty') return json({ code: 0, msg: '', result: null })
    if (fault?.code) return json({ code: fault.code, msg: fault.msg ?? '', result: null })

    const handler = handlers.get(`${req.method} ${req.path.toLowerCase()}`)
    if (!handler) {
      console.error(`The operator has no answer to ${req.method} ${req.path}`)
      return json({ code: 404, msg: `没有接口 ${req.method} ${req.path}`, result: null })
    }
    try {
      const result = await handler(getCall(fields, new URL(req.url).origin))
      if (fault?.broken === 'unheard') return body(null, 504, { 'x-lost': 'yes' })
      const reply = result instanceof Response ? result : json({ code: 0, msg: '', result: result ?? {} })
      await fault?.arrival
      return reply
    } catch (error) {
      if (!(error instanceof Refusal)) console.error(error)
      const code = error instanceof Refusal ? error.code : 500
      return json({ code, msg: error instanceof Error ? error.message : '', result: null })
    }
  })

  function getCall(fields: Record<string, string>, origin: string): Call {
    const visitor = shop.sessions.get(fields.userSid ?? '')
    if (visitor) for (const bring of shop.arrivals) bring(visitor)
    return {
      fields,
      page: Number(fields.page) || 1,
      origin,
      visitor,
      get member() {
        if (!visitor) throw new Refusal('请先登录', 107)
        return visitor
      },
    }
  }

  function next(path: string, fault: Fault) {
    faults.set(path, [...(faults.get(path) ?? []), fault])
  }

  return { app, shop, next, received, sockets }
}
