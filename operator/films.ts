import type { Hono } from 'hono'
import type { Area } from './core'
import { newId, type Shop } from './shop'

/** A film of a member, as far as it has arrived. */
export interface Film {
  auth: string
  type: string
  /** Of the whole film. */
  size: number
  bytes: Uint8Array<ArrayBuffer>
}

/** Players move about in a film by asking for a part of it. */
export function toFile(bytes: Uint8Array<ArrayBuffer>, type: string, range = '') {
  const headers = { 'content-type': type, 'accept-ranges': 'bytes', 'cache-control': 'max-age=3600' }
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  if (from === undefined) return new Response(bytes, { headers })
  const end = Math.min(to ? Number(to) : Infinity, bytes.length - 1)
  return new Response(bytes.slice(Number(from), end + 1), {
    status: 206,
    headers: { ...headers, 'content-range': `bytes ${from}-${end}/${bytes.length}` },
  })
}

/** Makes room for a film. */
export const films: Area = ({ post }, shop) => {
  post('/dianbo/dianbo/upload', ({ member, origin }) => {
    const VideoId = `film${newId()}`
    const auth = crypto.randomUUID()
    if (member) shop.films.set(VideoId, { auth, type: '', size: 0, bytes: new Uint8Array() })
    return {
      RequestId: crypto.randomUUID(),
      VideoId,
      UploadAddress: `${origin}/uploads/films/${VideoId}`,
      UploadAuth: auth,
    }
  })
}

/** The cloud service itself: films arrive piece by piece, and whatever comes is answered with how much there is. */
export function keepFilms(app: Hono, shop: Shop) {
  app.put('/uploads/films/:id', async ({ req, text }) => {
    const film = shop.films.get(req.param('id'))
    if (!film || film.auth !== req.header('authorization')) return text('', 403)
    if (req.header('x-account') === undefined || req.header('x-params') !== '{"Vod":{}}') return text('', 400)
    const piece = new Uint8Array(await req.arrayBuffer())
    if (Number(req.header('x-from')) === film.bytes.length) {
      const bytes = new Uint8Array(film.bytes.length + piece.length)
      bytes.set(film.bytes)
      bytes.set(piece, film.bytes.length)
      Object.assign(film, { bytes, type: req.header('content-type'), size: Number(req.header('x-size')) })
    }
    return text(String(film.bytes.length))
  })
  app.get('/uploads/films/:id', ({ req, notFound }) => {
    const film = shop.films.get(req.param('id'))
    return film ? toFile(film.bytes, film.type, req.header('range')) : notFound()
  })
}
