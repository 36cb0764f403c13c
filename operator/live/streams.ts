import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { Refusal, type Desk } from '../core'
import type { Shop } from '../shop'
import { now, type Room, type Rooms } from './rooms'

/** They go to the app with the start-up record. */
export const signingKeys = { push: 'Qf7m2xLkV9', pull: 'h3TzNw84sB' }

/** A second of film, and what a player must know before it. */
interface Piece {
  head: Buffer
  bytes: Buffer
  /** Pieces of one run belong to one recording, in their order. */
  run: number
}

/** The pieces of a recording, each beginning with a picture that stands by itself. A later part of it has no head. */
function cut(film: Buffer, last?: Piece): Piece[] {
  let head = last?.head ?? Buffer.alloc(0)
  let run = last?.run ?? 0
  const pieces: Piece[] = []
  for (let at = 0; at + 8 <= film.length;) {
    const box = film.subarray(at, at + Math.max(8, film.readUInt32BE(at)))
    const name = box.toString('latin1', 4, 8)
    if (name === 'ftyp') [head, run] = [box, run + 1]
    else if (name === 'moov') head = Buffer.concat([head, box])
    else if (name === 'moof') pieces.push({ head, run, bytes: box })
    else if (name === 'mdat') pieces.at(-1)!.bytes = Buffer.concat([pieces.at(-1)!.bytes, box])
    at += box.length
  }
  return pieces.length ? pieces : [{ head, run, bytes: Buffer.alloc(0) }]
}

const windowSize = 6
/** Recorders cut a little later than they are told to. */
const pieceSeconds = 1.007

/** Takes what hosts film, and serves it to the viewers. */
export function openStreams({ get, post }: Desk, shop: Shop, { rooms }: Rooms) {
  const received = new Map<Room, Piece[]>()
  const films = new Map<string, Promise<Piece[]>>()

  function isSigned(path: string, key: string, signature = ''): boolean {
    const [expiry = '', , , digest] = signature.split('-')
    const isOurs = createHash('md5').update(`${path}-${expiry}-0-0-${key}`).digest('hex') === digest
    const lifetime = Number(shop.settings.signature ?? 1800)
    return isOurs && Number(expiry) - 1800 + lifetime > now()
  }

  post('/stand-in/push', async ({ fields }) => {
    const { path = '', auth_key, piece } = fields as unknown as Record<'path' | 'auth_key', string> & { piece: File }
    const room = rooms.find(({ id }) => path.endsWith(`/${id}`))
    // As real servers do, this one looks at the signature when a stream begins.
    const film = Buffer.from(await piece.arrayBuffer())
    const isBeginning = film.toString('latin1', 4, 8) === 'ftyp'
    if (!room || (isBeginning && !isSigned(path, signingKeys.push, auth_key))) throw new Refusal('签名无效', 403)
    const known = received.get(room) ?? []
    received.set(room, known.concat(cut(film, known.at(-1)).filter(({ bytes }) => bytes.length || isBeginning)))
  })

  /** So many pieces there are by now, and each of them. The sample shows go round and round. */
  async function getFilm(room: Room): Promise<{ length: number; at(index: number): Piece }> {
    const { film, start_time } = room
    if (!film) {
      const pieces = (received.get(room) ?? []).filter(({ bytes }) => bytes.length)
      return { length: pieces.length, at: (index) => pieces[index]! }
    }
    const load = async () => cut(await readFile(new URL(`../pictures/${film}.mp4`, import.meta.url)))
    if (!films.has(film)) films.set(film, load())
    const all = await films.get(film)!
    return {
      length: Math.floor((now() - start_time) / pieceSeconds),
      at: (index) => ({ ...all[index % all.length]!, run: Math.floor(index / all.length) }),
    }
  }

  /** Serves a room's stream as a playlist of its last seconds. */
  function serve(room: Room) {
    const path = `/1/${room.id}`
    get(`${path}.m3u8`, async ({ fields }) => {
      if (!isSigned(`${path}.m3u8`, signingKeys.pull, fields.auth_key)) return new Response('', { status: 403 })
      const film = await getFilm(room)
      if (!film.length) return new Response('', { status: 404 })
      const first = Math.max(0, film.length - windowSize)
      const lines = ['#EXTM3U', '#EXT-X-VERSION:7', '#EXT-X-TARGETDURATION:2', `#EXT-X-MEDIA-SEQUENCE:${first}`]
      lines.push(`#EXT-X-DISCONTINUITY-SEQUENCE:${film.at(first).run}`)
      for (let index = first; index < film.length; index++) {
        const isNew = index === first || film.at(index).run !== film.at(index - 1).run
        if (isNew && index > first) lines.push('#EXT-X-DISCONTINUITY')
        if (isNew) lines.push(`#EXT-X-MAP:URI="${room.id}.mp4?head=${index}"`)
        lines.push('#EXTINF:1.0,', `${room.id}.mp4?piece=${index}`)
      }
      return new Response(lines.join('\n'), { headers: { 'content-type': 'application/vnd.apple.mpegurl' } })
    })
    get(`${path}.mp4`, async ({ fields: { head, piece } }) => {
      const { at } = await getFilm(room)
      const found = at(Number(head ?? piece))
      if (!found) return new Response('', { status: 404 })
      const bytes = new Uint8Array(head === undefined ? found.bytes : found.head)
      return new Response(bytes, { headers: { 'content-type': 'video/mp4' } })
    })
  }
  rooms.forEach(serve)
  return { serve }
}
