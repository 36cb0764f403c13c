/*
 * Keeps the shows of a shop and the rules on who may do what in them. openRooms fills shop.rooms
 * with sample shows and returns the store that the other live modules share: the array itself,
 * open to add a show, find to look one up, and the tests of rights. Whom a member follows and who
 * helps a host is kept per member, outside the room, so it holds across all shows of a host.
 */
import type { Goods } from '../catalogue'
import { Refusal, type Call } from '../core'
import { perMember } from '../perMember'
import { addMember, type Member, type Shop } from '../shop'
import type { Person } from '../strangers'

export const now = () => Math.floor(Date.now() / 1000)

/** On the air, planned, ended, banned, expired, to be watched again. */
export const states = { live: 101, planned: 102, ended: 103, banned: 104, expired: 107, replay: 108 }

export interface Room {
  id: number
  host: Member
  title: string
  image_url: string
  state: number
  /** All in seconds; 0 for what hasn't happened. */
  begin_time: number
  /**
   * For a sample show this also sets the place in its film: the stream counts the pieces from here
   * to now.
   */
  start_time: number
  end_time: number
  view_num: number
  praise_count: number
  goods: Goods[]
  muted: Person[]
  tips: { id: number; from: Member; amount: number; at: string }[]
  video_url: string
  /** One of the sample shows, which run by themselves: the name of its film. */
  film?: string
}

/** Whom a member follows, newest first. */
export const followsOf = perMember<Member[]>(() => [])
/** The members who help a host in the room. */
export const managersOf = perMember<Member[]>(() => [])

export type Rooms = ReturnType<typeof openRooms>

/** All shows of the sample shop: four hosts are always on the air, others were or will be. */
export function openRooms(shop: Shop) {
  const { rooms } = shop
  let lastId = 2100
  // Comes before hosts in rightOf, so a host who is banned gets 2 although still listed as a host.
  const banned = new Set<Member>()
  const hosts = new Set(shop.members.slice(0, 1))

  function open(host: Member, details: Partial<Room> & Pick<Room, 'title' | 'image_url'>): Room {
    // Opening a show for someone also gives them the right to broadcast, which is how the sample
    // hosts get theirs. Requests must therefore test rightOf before they come here.
    hosts.add(host)
    const state = details.state ?? states.planned
    // The details are spread last, so they override the defaults, begin_time included.
    const room: Room = {
      ...{ id: ++lastId, host, state, begin_time: now(), start_time: 0, end_time: 0, view_num: 0, praise_count: 0 },
      ...{ goods: [], muted: [], tips: [], video_url: '' },
      ...details,
    }
    // The latest opened stands first. The samples below are opened from past to running, which
    // leaves the running ones at the front.
    rooms.unshift(room)
    return room
  }

  // Finds goods by the path of their picture. The name must exist in the shop, since a miss would
  // put undefined among the room's goods.
  const goodsOf = (...names: string[]) =>
    names.map((name) => shop.goods.find(({ picture }) => picture === `/shop/${name}.webp`)!)
  // Picked by position: the first, second and fifth member, so the order of shop.members matters
  // here.
  const [lin, he, , , bater] = shop.members as [Member, Member, Member, Member, Member]
  const host = (nickname: string, face: number) =>
    addMember(shop, { nickname, headimgurl: `/shop/member-${face}.webp` })
  const tea = host('小叶的茶铺', 5)
  const kitchen = host('灶台边的许师傅', 3)
  const care = host('净澈实验室', 6)
  const home = host('慢慢布置', 8)
  const hour = 3600

  const past = [
    ['一泡好茶从水温说起', 'cover-tea', tea],
    ['三道十分钟的家常菜', 'cover-cooking', kitchen],
    ['换季时脸为什么干', 'cover-care', care],
    ['小浴室的收纳', 'cover-bath', home],
    ['早餐桌上的五种搭配', 'cover-breakfast', kitchen],
    ['送长辈的茶礼怎么挑', 'cover-gift', tea],
    ['当季水果的挑法：听声、看蒂、掂分量，果农一样一样教给你', 'cover-fruit', he],
  ] as const
  // Each show lies 26 hours before the previous one: index 0 began 52 hours ago, index 6 began
  // 208. The counts fall with the index as well, to 2840 views and 7000 likes at index 6; a tenth
  // entry would bring the likes below zero.
  past.forEach(([title, cover, by], index) =>
    open(by, {
      ...{ title, image_url: `/shop/${cover}.webp`, state: states.replay, video_url: '/shop/live-tea.mp4' },
      begin_time: now() - (index + 2) * 26 * hour,
      start_time: now() - (index + 2) * 26 * hour,
      end_time: now() - (index + 2) * 26 * hour + 4125,
      ...{ view_num: 8420 - index * 930, praise_count: 25600 - index * 3100 },
      goods: goodsOf('tea', 'teapot', 'gift-box').slice(index % 3),
    }),
  )
  open(he, {
    ...{ title: '山里的第一批春笋', image_url: '/shop/cover-cooking.webp', state: states.ended },
    ...{ begin_time: now() - 50 * hour, start_time: now() - 50 * hour, end_time: now() - 48.2 * hour },
    ...{ view_num: 1286, praise_count: 8642 },
  })
  open(bater, { title: '没能播成的一场', image_url: '/shop/cover-reading.webp', state: states.expired })

  const planned = [
    ['明前茶开园，在茶山上直播', 'live-tea', tea, 50],
    ['周末的一桌菜', 'live-kitchen', kitchen, 7],
    ['草原上的奶食：从挤奶到奶豆腐，一整天跟着巴特尔一家看个明白', 'live-home', bater, 0.05],
  ] as const
  // No state is given, so open makes them planned. The hours may be fractions: 0.05 gives 180
  // seconds, a show due three minutes after the start.
  for (const [title, cover, by, hours] of planned)
    open(by, { title, image_url: `/shop/${cover}.webp`, begin_time: now() + Math.round(hours * hour) })

  const running = [
    ['沐浴之后的三分钟', 'live-care', care, ['cream', 'serum', 'shampoo', 'soap']],
    ['一张毯子换一个客厅', 'live-home', home, ['blanket', 'pillow', 'lamp']],
    ['锅热了再下油', 'live-kitchen', kitchen, ['pan', 'knife', 'oil', 'soy-sauce', 'steamer']],
    ['新茶到店，现场泡给你看', 'live-tea', tea, ['tea', 'tea-white', 'teapot']],
  ] as const
  // The starts are 240 seconds apart, from 1500 seconds ago down to 780 for the fourth, so the
  // films don't all stand at the same place.
  running.forEach(([title, film, by, names], index) =>
    open(by, {
      ...{ title, image_url: `/shop/${film}.webp`, film, state: states.live, goods: goodsOf(...names) },
      ...{ begin_time: now() - 1500, start_time: now() - 1500 + index * 240 },
      ...{ view_num: 320 + index * 322, praise_count: 2160 * (index + 1) },
    }),
  )
  followsOf(lin).push(tea, he, care)
  followsOf(he).push(lin, tea)
  followsOf(bater).push(he)
  managersOf(tea).push(lin)

  return {
    rooms,
    banned,
    open,
    /** 0 may broadcast, 1 has no right to, 2 is banned. */
    rightOf: (member: Member | undefined) => (member && banned.has(member) ? 2 : member && hosts.has(member) ? 0 : 1),
    // Compares as text, so an id from a request and a number both work. It throws when nothing
    // matches, and callers can use the result untested.
    find(id: unknown): Room {
      const room = rooms.find((known) => String(known.id) === String(id))
      if (!room) throw new Refusal('直播间不存在')
      return room
    },
    /** For what only the host and the room's managers may do. */
    check({ member }: Call, { host }: Room) {
      if (member !== host && !managersOf(host).includes(member)) throw new Refusal('你不是该直播间的房管')
    },
  }
}

/**
 * Fans aren't stored; they are read from everyone's follow lists, so following and unfollowing
 * have just one list to change.
 */
export const fansOf = (shop: Shop, member: Member) => shop.members.filter((other) => followsOf(other).includes(member))

/** The row of every list. */
export const toRow = ({ id, title, image_url, state, view_num, begin_time, host }: Room) => ({
  ...{ id, title, image_url, state, view_num, begin_time },
  user_id: host.id,
})
/**
 * Picks three fields, so that the rest of a member, such as phone and balances, stays out of the
 * answers.
 */
export const toPerson = ({ id, headimgurl, nickname }: Person) => ({ id, headimgurl, nickname })
