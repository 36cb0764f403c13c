/*
 * Relays frames between the socket connections of the same room and keeps each room's count, likes
 * and state up to date. A connection first logs in, which ties it to a member, and then joins a
 * room; receive handles both steps and what is said afterwards, and broadcast passes it on. The
 * set of connections is the shared state behind counts, audiences and drops. While somebody is
 * connected, a timer also lets sample guests act in the film rooms being watched.
 */
import type { Desk, Peer } from '../core'
import type { Member, Shop } from '../shop'
import { strangers, type Person } from '../strangers'
import { now, states, type Room, type Rooms } from './rooms'

interface Connection {
  peer: Peer
  member?: Member
  room?: Room
  /** The connection hangs: nothing gets through, and nobody is told. */
  isSilent?: boolean
}

/**
 * chat picks one of these by turn, and viewersOf adds the first five to the viewers of a film
 * room.
 */
const guests = strangers.slice(0, 8)
const sayings = [
  '第一泡用多少度的水？',
  '上次那个用完了，今天再带两份给爸妈',
  '颜色真好看',
  '主播讲得清楚，比看说明书强',
  '可以发新疆吗？',
  '刚下单，坐等',
  '右边那个是什么？',
]

/** The rooms' socket: who is there, what they say, what they like and give. */
export function openTraffic({ get, socket }: Desk, shop: Shop, { rooms, find, banned }: Rooms) {
  const connections = new Set<Connection>()
  const barred = new Map<string, number>()
  // A silent connection drops out here, so it neither receives broadcasts nor counts as audience,
  // although its room stays set.
  const isIn = (room: Room) => (connection: Connection) => connection.room === room && !connection.isSilent
  const audienceOf = (room: Room) => [...connections].filter(isIn(room))
  const broadcast = (room: Room, frame: object, but?: Connection) => {
    for (const connection of audienceOf(room)) if (connection !== but) connection.peer.send(frame)
  }
  // A film room starts from its stored view_num, other rooms from zero. The host's own connection
  // is left out: a host and three viewers make 3.
  const countOf = (room: Room) =>
    (room.film ? room.view_num : 0) + audienceOf(room).filter(({ member }) => member !== room.host).length
  // A host whose connection has gone silent counts as out too, because audienceOf passes it over.
  const isHostOut = (room: Room) =>
    room.state === states.live && !room.film && !audienceOf(room).some(({ member }) => member === room.host)
  const toUser = ({ id, headimgurl, nickname }: Person) => ({ uid: String(id), headimg: headimgurl, nickname })
  function enter(room: Room, user: object) {
    // Outside film rooms view_num keeps the highest count so far. In a film room it is the base of
    // countOf, so storing the count would add the audience again at each entry: 300 and 2 viewers
    // give 302, then 304.
    if (!room.film) room.view_num = Math.max(room.view_num, countOf(room))
    broadcast(room, { action: 'joinRoom', ...user, userCount: countOf(room), praiseCount: room.praise_count })
  }

  function leave(connection: Connection) {
    const { room, member } = connection
    // The room is cleared before the broadcast, so the count sent no longer includes the one who
    // left and the frame does not go back to them.
    connection.room = undefined
    if (!room || !member) return
    broadcast(room, { action: 'leaveRoom', ...toUser(member), userCount: countOf(room) })
  }

  // The sample shows have their regulars.
  let turn = 0
  let regulars: ReturnType<typeof setInterval> | undefined
  // The order of the cases matters: turn 25 fits both of the first two and becomes an entry, turn
  // 8 gives 8.8, odd turns speak unless that guest is muted, and turn 2 only adds likes.
  function chat() {
    turn++
    for (const room of rooms) {
      if (!room.film || !audienceOf(room).length) continue
      const person = guests[turn % guests.length]!
      const guest = toUser(person)
      if (turn % 5 === 0) enter(room, guest)
      else if (turn % 17 === 8) broadcast(room, { action: 'daShang', ...guest, amount: [1, 5.2, 8.8][turn % 3] })
      else if (turn % 2 && !room.muted.includes(person))
        broadcast(room, { action: 'say', ...guest, msg: sayings[turn % sayings.length] })
      room.praise_count += 1 + (turn % 3)
      broadcast(room, { action: 'likeZhibo', praiseCount: room.praise_count })
    }
  }

  function receive(connection: Connection, frame: Record<string, unknown>) {
    const { peer, member } = connection
    const { action } = frame
    if (action === 'login' || action === 'relogin') {
      // The member is looked up afresh at each login. An unknown uid, or one whose bar has not run
      // out, gets its connection closed.
      connection.member = shop.members.find(({ id }) => String(id) === String(frame.uid))
      if (!connection.member || (barred.get(String(frame.uid)) ?? 0) > now()) return peer.close()
      // Back after a loss: what is left of the lost connection makes room.
      if (action === 'relogin')
        for (const other of [...connections])
          if (other !== connection && other.member === connection.member) drop(other)
      return peer.send({ action })
    }
    if (action === 'ping') return peer.send({ action: 'ping' })
    // member was read before this frame, so whatever comes ahead of a successful login ends here
    // without an answer.
    if (!member || action === 'pong') return undefined

    const room = rooms.find(({ id }) => String(id) === String(frame.roomid))
    if (!room) return undefined
    const isHost = member === room.host
    const user = toUser(member)
    // The same member may be heard in a room through one connection only; a second gets errlogin.
    // Joining again on the same connection passes, and a silent one does not stand in the way.
    if (action === 'joinRoom' || action === 'openRoom') {
      if (audienceOf(room).some((other) => other.member === member && other !== connection))
        return peer.send({ action: 'errlogin' })
      connection.room = room
    }
    switch (action) {
      case 'openRoom':
        if (!isHost) return undefined
        // Opening a room that is already live keeps its start_time, so a host who comes back does
        // not restart the clock.
        if (room.state !== states.live) Object.assign(room, { state: states.live, start_time: now() })
        enter(room, user)
        return peer.send({ action, roomInfo: { userCount: countOf(room), startTime: room.start_time } })
      case 'stopZhibo':
        if (!isHost) return undefined
        Object.assign(room, { state: states.ended, end_time: now() })
        return broadcast(room, { action: 'stop' }, connection)
      case 'joinRoom':
        return enter(room, user)
      case 'leaveRoom':
        return leave(connection)
      case 'say':
        if (room.muted.includes(member)) return peer.send({ action: 'shutUp' })
        return broadcast(room, { action, ...user, msg: frame.msg })
      case 'likeZhibo':
        room.praise_count++
        return broadcast(room, { action, praiseCount: room.praise_count })
      case 'daShang':
        return broadcast(room, { action, ...user, amount: frame.amount })
      case 'changeGoods':
        return broadcast(room, { action }, connection)
      default:
        return undefined
    }
  }

  function drop(connection: Connection) {
    // Closing the peer can lead to the close handler below, which calls drop again. The failed
    // delete ends that second run, so nobody is told twice.
    if (!connections.delete(connection)) return
    leave(connection)
    connection.peer.close()
    // The guests' timer stops with the last connection, and the next one to open starts it again.
    if (connections.size) return
    clearInterval(regulars)
    regulars = undefined
  }

  socket('/live', (peer) => {
    const connection: Connection = { peer }
    connections.add(connection)
    regulars ??= setInterval(chat, 1600)
    const pulse = setInterval(() => connection.isSilent || peer.send('ping'), 10_000)
    return {
      message: (frame) => {
        if (!connection.isSilent) receive(connection, frame)
      },
      close() {
        clearInterval(pulse)
        drop(connection)
      },
    }
  })

  // By hand: /stand-in/live?cut=8621 loses that member's connection, &for=60 bars them so many seconds,
  // ?silence=8621 lets it hang, ?ban=52040 bans a room's host, ?signature=20 ends signatures after 20 seconds.
  get('/stand-in/live', ({ fields: { cut, for: seconds, silence, ban, signature } }) => {
    const of = (id?: string) => [...connections].filter(({ member }) => id && String(member?.id) === id)
    // The bar is set before the connections are dropped, so a client that logs in again at once is
    // already refused. Without seconds the connection is just lost.
    if (cut && seconds) barred.set(cut, now() + Number(seconds))
    of(cut).forEach(drop)
    for (const connection of of(silence)) connection.isSilent = true
    if (signature) shop.settings.signature = signature
    if (ban) {
      const room = find(ban)
      banned.add(room.host)
      Object.assign(room, { state: states.banned, end_time: now() })
      broadcast(room, { action: 'shutdown' })
    }
    return { connections: [...connections].map(({ member, room }) => [member?.nickname, room?.id]) }
  })

  return {
    countOf,
    isHostOut,
    // Connections that have no member add nothing to the list, since flatMap unfolds the empty
    // array away.
    viewersOf: (room: Room) =>
      audienceOf(room)
        .flatMap<Person>(({ member }) => member ?? [])
        .concat(room.film ? guests.slice(0, 5) : [])
        .map(({ id, headimgurl }) => ({ id, headimgurl })),
    tell: (member: Person, frame: object) => {
      for (const connection of connections) if (connection.member === member) connection.peer.send(frame)
    },
  }
}
