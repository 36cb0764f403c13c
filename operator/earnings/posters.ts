/*
 * Draws invitation posters as SVG and tells the app where a member's details belong on them. The
 * list route hands out the templates with the coordinates of those details; the image route
 * returns a template and draws the details in when its address names a known member. Both take the
 * coordinates from placesOf and the code from the same invitation link, so the two agree. The last
 * route merely builds the address of a finished poster.
 */
import { readFileSync } from 'node:fs'
import type { Call, Desk } from '../core'
import { drawCode } from '../qrCode'
import type { Member } from '../shop'

const templates = [
  { words: '好物来自田间', picture: 'teapot.webp' },
  { words: '一起逛禾川良选', picture: 'orange.webp' },
  { words: '每天都有新鲜事', picture: 'rice.webp' },
]
/** Where the member's details stand, on a poster 750 wide; the third template has places of its own. */
const places = { qrcode: [532, 1040, 180], avatar: [60, 1075, 110], uname: [190, 1085, 34], code: [190, 1139, 28] }
const otherPlaces = { qrcode: [38, 1040, 180], avatar: [280, 1075, 110], uname: [410, 1085, 34], code: [410, 1139, 28] }
/**
 * NaN or an index out of range gets the common places, which fits the poster route's fallback to
 * the first template.
 */
const placesOf = (index: number) => (index === 2 ? otherPlaces : places)

const embed = (name: string) => {
  // Slashes and other characters outside the set are dropped, so a/b.webp becomes ab.webp. The
  // file is read again at each use, and a missing one throws.
  const file = new URL(`../pictures/${name.replace(/[^\w.-]/g, '')}`, import.meta.url)
  return `data:image/webp;base64,${readFileSync(file).toString('base64')}`
}
const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

const embedCode = async (text: string) =>
  `data:image/svg+xml;base64,${Buffer.from(await drawCode(text)).toString('base64')}`
const invitation = ({ origin }: Call, { id }: Member) => `${origin}/?recommend=${id}`

async function drawDetails(call: Call, member: Member, index: number) {
  const { qrcode, avatar, uname, code } = placesOf(index)
  const image = ([x, y, size]: number[], href: string, shape = '') =>
    `<image x="${x}" y="${y}" width="${size}" height="${size}" href="${href}" ${shape}/>`
  // A text's place is its upper left corner, as in the app.
  const text = ([x = 0, y = 0, size = 0]: number[], words: string) =>
    `<text x="${x}" y="${y + size}" font-size="${size}" fill="#222">${escape(words)}</text>`
  // SVG sets text on its baseline, hence y plus size in text: a name placed at 1085 with size 34
  // is drawn at 1119. A nickname of 10 is cut to 8 and an ellipsis, while one of 9 stays whole.
  return (
    image(qrcode!, await embedCode(invitation(call, member))) +
    image(avatar!, embed(member.headimgurl.split('/').at(-1)!), 'style="clip-path:circle()"') +
    text(uname!, member.nickname.length > 9 ? `${member.nickname.slice(0, 8)}…` : member.nickname) +
    text(code!, `推荐码:${member.userCode}`)
  )
}

/** Posters that win new members: the templates, and each one finished with a member's details. */
export function posters({ get, post }: Desk, members: Member[]) {
  get('/stand-in/poster', async (call) => {
    // Addresses count posters from 1. A missing, empty or unknown number finds no template and
    // falls back to the first.
    const index = Number(call.fields.poster) - 1
    const { words, picture } = templates[index] ?? templates[0]!
    const member = members.find(({ userCode }) => userCode === call.fields.member)
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="1334" font-family="sans-serif">
      <rect width="750" height="1334" fill="#fff"/><rect width="750" height="136" fill="#ab1810"/>
      <image x="60" y="40" height="56" href="${embed('logo.webp')}"/>
      <text x="60" y="248" font-size="56" font-weight="600" fill="#222">${words}</text>
      <image x="60" y="300" width="630" height="630" href="${embed(picture)}" style="clip-path:inset(0 round 24px)"/>
      ${member ? await drawDetails(call, member, index) : ''}</svg>`
    return new Response(svg, { headers: { 'content-type': 'image/svg+xml' } })
  })
  // Flattens the places into single fields: qrcode at [532, 1040, 180] becomes qrcode_x 532,
  // qrcode_y 1040 and qrcode_size 180.
  get('/openapi/user/posterList', async (call) => ({
    jtcode: call.member.userCode,
    qrcode: await embedCode(invitation(call, call.member)),
    posterList: templates.map((_, index) => ({
      poster_id: index + 1,
      image_url: `/stand-in/poster?poster=${index + 1}`,
      ...Object.fromEntries(
        Object.entries(placesOf(index)).flatMap(([name, [x, y, size]]) => [
          [`${name}_x`, x],
          [`${name}_y`, y],
          [`${name}_size`, size],
        ]),
      ),
    })),
  }))
  post('/openapi/user/getPosterImg', ({ member, fields, origin }) => ({
    imgUrl: `${origin}/stand-in/poster?poster=${encodeURIComponent(fields.posterId ?? '')}&member=${member.userCode}`,
  }))
}
