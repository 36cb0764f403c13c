/*
 * Answers the app's requests about live shows, from finding and planning one to its helpers,
 * goods, mutes, tips and the daily reward. The rooms come from openRooms, and the streams and
 * traffic work on that same store, so a change made by a handler here is seen there too. Handlers
 * look a room up with find, which throws when there is none, and those reserved for the host and
 * managers call check before they change anything. Money and reward points go through book.
 */
import { book, countToday, timeText } from '../book'
import { toCard } from '../catalogue'
import { pageOf, Refusal, type Area, type Call } from '../core'
import { newId, type Member } from '../shop'
import { findPerson } from '../strangers'
import { notices } from './notices'
import { fansOf, followsOf, managersOf, now, openRooms, states, toPerson, toRow, type Room } from './rooms'
import { openStreams } from './streams'
import { openTraffic } from './traffic'

/**
 * The reward is booked under this title and countToday is asked for the same one, so both must
 * keep using this constant.
 */
const rewardTitle = '看直播奖励'

/** Live shows: planned, broadcast, watched, talked in and sold from. */
export const live: Area = (desk, shop) => {
  const { get, post, pack } = desk
  // The store comes first because streams and traffic are built on it. openStreams registers
  // routes for the rooms that exist by then, so the sample shows must already be open.
  const store = openRooms(shop)
  const { rooms, find, check, rightOf } = store
  const streams = openStreams(desk, shop, store)
  const traffic = openTraffic(desk, shop, store)
  notices(desk, shop)
  shop.homeFields.push((member) => ({ zhiboState: rightOf(member) }))

  // Finding a show.
  get('/openapi/zhibo/bannerList', () => ({
    bannerList: [
      { image_url: '/shop/banner.webp', link_type: 1, link_value: 101 },
      { image_url: '/shop/banner-kitchen.webp', link_type: 38, link_value: rooms[1]!.id },
    ],
  }))
  // Relies on the numbers in states: live 101 comes before planned 102, and replay 108 comes last.
  const byState = (a: Room, b: Room) => a.state - b.state
  // With a state the rows are paged and, unless orderBy is '1', keep the store's order, latest
  // opened first. Without one the page is ignored and the first ten rows are returned, live shows
  // leading. The sorting works on the filtered copy, so the shared rooms keep their order.
  get('/openapi/zhibo/zhiboList', ({ fields: { state, key, orderBy }, page, visitor }) => {
    const open = rooms.filter((room) => [states.live, states.planned, states.replay].includes(room.state))
    const found = open.filter(
      (room) => (!state || room.state === Number(state)) && (!key || (room.title + room.host.nickname).includes(key)),
    )
    if (orderBy === '1') found.sort((a, b) => b.view_num - a.view_num)
    else if (!state) found.sort(byState)
    const rows = state ? pageOf(found, page) : found.slice(0, 10)
    return { list: rows.map(toRow), zhiboState: rightOf(visitor) }
  })
  get('/openapi/zhibo/followZhiboList', ({ member }) => ({
    list: rooms
      .filter(({ host }) => followsOf(member).includes(host))
      .sort(byState)
      .map(toRow),
  }))

  // The state may be a list: '101,102' gives live and planned rooms. An unknown user_id arrives
  // here as an undefined host, which matches no room and gives an empty list instead of a refusal.
  const roomsOf = (host: Member | undefined, { fields: { state }, page }: Call) =>
    pageOf(
      rooms.filter((room) => room.host === host && (!state || state.split(',').includes(String(room.state)))),
      page,
    ).map(toRow)
  const findMember = (id: string | undefined) => shop.members.find((member) => String(member.id) === id)
  get('/openapi/zhibo/planList', (call) => ({ list: roomsOf(call.member, call) }))
  get('/openapi/zhibo/otherPlanList', (call) => ({ list: roomsOf(findMember(call.fields.user_id), call) }))
  post('/openapi/zhibo/delRoom', ({ member, fields }) => {
    const room = find(fields.id)
    // Stricter than check: a manager may help in the room but not delete it.
    if (room.host !== member) throw new Refusal('只能删除自己的直播间')
    // Removed in place, since the store and the streams hold this same array.
    rooms.splice(rooms.indexOf(room), 1)
  })

  // Planning one.
  post('/openapi/zhibo/addZhibo', ({ member, fields }) => {
    const { title = '', image_url = '', goods_ids = '[]', begin_time = '' } = fields
    // Zero is the one value that lets a member through; 1 and 2 each have their own refusal.
    if (rightOf(member)) throw new Refusal(rightOf(member) === 2 ? '你已被禁播' : '你暂无直播权限')
    // The space becomes a T so that the text parses as an ISO date and time. A blank time means
    // now.
    const begin = begin_time.trim() ? Date.parse(begin_time.replace(' ', 'T')) / 1000 : now()
    // Written as a negation so that an unreadable date, which parses to NaN, is refused as well.
    // The 60 seconds leave room for a form filled in a moment ago: 59 seconds late passes, 60 does
    // not.
    if (!(begin > now() - 60)) throw new Refusal('开播时间不能早于现在')
    const ids = (JSON.parse(goods_ids) as unknown[]).map(Number)
    // Keeps the host's order and drops ids that the shop doesn't know, because an empty array
    // vanishes in flatMap.
    const goods = ids.flatMap((id) => shop.goods.find((known) => known.id === id) ?? [])
    const room = store.open(member, { title, image_url, goods, begin_time: begin })
    // openStreams served only the rooms of its own start, so a new room needs its playlist and
    // film routes registered here.
    streams.serve(room)
    return { id: room.id }
  })

  // Merges what the areas contribute to the home record and picks the family from it; for a
  // repeated key the later contributor wins. It runs per request, so it doesn't matter whether an
  // area registered its fields before or after this one.
  function getFamily(host: Member) {
    const record: Record<string, unknown> = Object.assign({}, ...shop.homeFields.map((getFields) => getFields(host)))
    return { hasFamily: record.hasFamily ?? 0, familyId: record.familyId ?? 0 }
  }
  post('/openapi/Zhibo/getRoom', ({ fields, member }) => {
    const room = find(fields.roomid)
    // A nonzero end_time marks a finished show, which reports its stored view_num; otherwise the
    // number comes from traffic. The fans start from a base: three real followers show as 12683.
    const { host, id, title, image_url, state, begin_time, start_time, end_time, video_url } = room
    return {
      ...{ id, title, image_url, state, begin_time, start_time, end_time, video_url },
      ...{ view_num: end_time ? room.view_num : traffic.countOf(room), praise_count: room.praise_count },
      anchor: { ...toPerson(host), level_name: '金牌主播', fans_num: 12680 + fansOf(shop, host).length },
      follow_anchor: followsOf(member).includes(host) ? 1 : 0,
      isAnchorOut: traffic.isHostOut(room) ? 1 : 0,
      rankList: traffic.viewersOf(room),
      zhibo_sys_tips: '请文明发言，谨防私下交易',
      ...getFamily(host),
      ...{ otherShop: 0, alias: '' },
      assistant: managersOf(host).map((manager) => manager.id),
    }
  })

  // Following a host.
  const anchorOf = (id: string | undefined) => {
    const anchor = findMember(id)
    if (!anchor) throw new Refusal('主播不存在')
    return anchor
  }
  post('/openapi/Zhibo/follow', ({ member, fields }) => {
    const follows = followsOf(member)
    const anchor = anchorOf(fields.anchor_id)
    // Following twice changes nothing, and a new host goes to the front because the list is kept
    // newest first.
    if (!follows.includes(anchor)) follows.unshift(anchor)
  })
  post('/openapi/Zhibo/unfollow', ({ member, fields }) => {
    const follows = followsOf(member)
    const at = follows.indexOf(anchorOf(fields.anchor_id))
    // Without this test an index of -1 would make splice remove the last host in the list.
    if (at >= 0) follows.splice(at, 1)
  })
  const liveRoomOf = (host: Member) => rooms.find((room) => room.host === host && room.state === states.live)
  // The row has an id of its own, apart from the person's: member 12 gets row 40012, while
  // userInfo still says 12. A roomid of 0 means that the member isn't on the air.
  const toFollowRow = (member: Member) => ({
    id: member.id + 40_000,
    userInfo: toPerson(member),
    roomid: liveRoomOf(member)?.id ?? 0,
  })
  get('/openapi/Zhibo/followList', ({ member, page }) => ({
    userList: pageOf(followsOf(member), page).map(toFollowRow),
  }))
  get('/openapi/Zhibo/fansList', ({ member, page }) => ({
    userList: pageOf(fansOf(shop, member), page).map(toFollowRow),
  }))

  // The host's helpers.
  get('/openapi/zhibo/myAssistant', ({ member, page }) => ({
    userList: pageOf(managersOf(member), page).map((manager) => ({
      ...toPerson(manager),
      assistant_id: manager.id,
    })),
  }))
  post('/openapi/zhibo/addAssistant', ({ member, fields: { phone } }) => {
    if (!phone) throw new Refusal('请输入手机号')
    const manager = shop.members.find((known) => known.phone === phone)
    if (!manager) throw new Refusal('该手机号还不是会员')
    if (manager === member) throw new Refusal('不能添加自己')
    if (managersOf(member).includes(manager)) throw new Refusal('已经是房管了')
    managersOf(member).push(manager)
  })
  post('/openapi/zhibo/delAssistant', ({ member, fields }) => {
    const managers = managersOf(member)
    const at = managers.indexOf(anchorOf(fields.assistantId))
    // Besides telling the caller, this keeps splice from taking -1 and removing the last manager.
    if (at < 0) throw new Refusal('房管不存在')
    managers.splice(at, 1)
  })

  // What a room sells.
  get('/openapi/dianbo/goodsList', ({ fields: { key = '', category_id, order = '1' }, page }) => {
    // An empty key is contained in every name, so without a key and category all goods are found.
    const found = shop.goods.filter(
      (goods) => goods.name.includes(key) && (!category_id || goods.category_id === Number(category_id)),
    )
    // 1 and 2: by how much was sold; 3 and 4: as they came into the shop. The first of each pair falls.
    const rank = (goods: (typeof found)[number]) => (Number(order) > 2 ? goods.id : goods.sold)
    const sorted = [...found].sort((a, b) => (Number(order) % 2 ? rank(b) - rank(a) : rank(a) - rank(b)))
    return { goodsList: pageOf(sorted, page).map((goods) => ({ ...toCard(goods), checkType: 0 })) }
  })
  get('/openapi/zhibo/zhiboGoodsList', ({ fields }) => ({ goodsList: find(fields.roomid).goods.map(toCard) }))
  const changeGoods = (path: string, place: (room: Room, goods: Room['goods'][number]) => void) =>
    post(`/openapi/zhibo/${path}`, (call) => {
      const room = find(call.fields.roomid)
      check(call, room)
      const goods = shop.goods.find(({ id }) => id === Number(call.fields.goods_id))
      if (!goods) throw new Refusal('商品已下架')
      // Taking the goods out first means that adding them again moves them instead of listing them
      // twice. Removing is then the same step with nothing placed afterwards.
      room.goods = room.goods.filter((known) => known !== goods)
      place(room, goods)
    })
  changeGoods('zhiboAddGoods', (room, goods) => room.goods.push(goods))
  changeGoods('zhiboTopGoods', (room, goods) => room.goods.unshift(goods))
  changeGoods('zhiboRemoveGoods', () => undefined)

  // Who may not speak.
  post('/openapi/Zhibo/shutUp', (call) => {
    const room = find(call.fields.roomid)
    check(call, room)
    const member = findPerson(shop, ({ id }) => String(id) === call.fields.user_id)
    if (!member) throw new Refusal('用户不存在')
    if (member === room.host) throw new Refusal('不能禁言主播')
    // A person stands in the list once, the latest muted first; the message below goes out even if
    // they were muted already.
    if (!room.muted.includes(member)) room.muted.unshift(member)
    traffic.tell(member, { action: 'shutUp' })
  })
  post('/openapi/Zhibo/unShutUp', (call) => {
    const room = find(call.fields.roomid)
    check(call, room)
    room.muted = room.muted.filter(({ id }) => String(id) !== call.fields.user_id)
  })
  get('/openapi/Zhibo/shutUpList', ({ fields, page }) => ({
    userList: pageOf(find(fields.roomid).muted, page).map(toPerson),
  }))

  // Tips.
  get('/openapi/zhibo/dashangmoban', ({ member }) => ({
    mobanList: ['1.00', '5.20', '8.80', '18.80', '66.00'],
    mycash: member.balances.cash.toFixed(2),
  }))
  post('/openapi/zhibo/doDashang', ({ member, fields }) => {
    const room = find(fields.roomid)
    const amount = Number(fields.amount)
    // The negated test also refuses NaN. A negative amount would turn the two bookings round and
    // move money from the host to the giver.
    if (!(amount > 0)) throw new Refusal('打赏金额错误')
    if (member === room.host) throw new Refusal('不能打赏自己')
    // A tip of 5.20 is booked as -5.2 here and 5.2 for the host. The giver pays first, so if that
    // booking throws, the host receives nothing and no tip is listed.
    book(member, 'cash', -amount, '直播打赏', { other: room.host })
    book(room.host, 'cash', amount, '收到直播打赏', { other: member })
    room.tips.unshift({ id: newId(), from: member, amount, at: timeText() })
    return { amount }
  })
  post('/openapi/Zhibo/shoudaoDashang', ({ fields, page }) => ({
    dashangList: pageOf(find(fields.roomid).tips, page).map(({ id, from, amount, at }) => ({
      ...{ id, headimgurl: from.headimgurl, nickname: from.nickname },
      ...{ create_time: at, to_money: amount.toFixed(2) },
    })),
  }))

  // Ten minutes of watching, once a day.
  const isRewardOpen = (member: Member) => !countToday(member, 'zhengquan', rewardTitle)
  get('/openapi/zhengquan/getTodayState', ({ member }) => ({ can_get: isRewardOpen(member) ? 1 : 0 }))
  get('/openapi/zhengquan/getZhengquan', ({ member }) => {
    // Tested again here, because getTodayState only informs the app. The booking below is what
    // closes the reward for the day.
    if (!isRewardOpen(member)) throw new Refusal('今天已经领过了')
    book(member, 'zhengquan', 3, rewardTitle)
    return { get_num: 3 }
  })

  pack('zhiboList', {
    title: ['禾川直播', '허촨 라이브'],
    tab_zhobozhong: ['直播中', '방송 중'],
    my_guanzhu: ['我的关注', '내 팔로우'],
    renqi_rank: ['人气排行', '인기 순위'],
    people_watch: ['人观看', '명 시청'],
    not_data: ['暂时没有直播', '지금은 방송이 없습니다'],
  })
}
