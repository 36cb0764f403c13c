/*
 * Answers the requests about buying in groups for three kinds of activity that share one list of
 * groups in the shop. At set-up it adds the sample groups and the groups that strangers have
 * begun, then registers its routes. Nothing runs on a timer here: routes that read groups first
 * call renewGroups, which brings groups and tasks up to the present, and only then look at a
 * state. Activities and goods come from fixed lists and are turned into rows on request, while the
 * records of groups are built in their own module.
 */
import * as actTypes from '../../src/common/utils/actTypes'
import { readFile } from 'node:fs/promises'
import { categories } from '../catalogue'
import { pageOf, Refusal, type Area, type Call } from '../core'
import { until } from '../goods/details'
import { activities, priceOf, type Activity } from './activities'
import {
  freePlaces,
  openGroup,
  prizeOf,
  renewGroup,
  seatOf,
  secondsUntil,
  turnCard,
  winnerOf,
  type Group,
} from './book'
import { hub } from './hub'
import { toGroupRecord, toOwnRow } from './records'
import { addSampleGroups } from './samples'
import { currentGroup, renewGroups } from './tasks'
import { words } from './words'

/**
 * The keys are path segments of the routes as well as names, so their spelling and capitals
 * matter.
 */
const kinds = { activity: actTypes.groupBuy, Haipin: actTypes.haipin, luckyGroupBuy: actTypes.lucky } as const

/** Buying in groups: activities, groups that fill, run out and are drawn, tasks, and the hub of the lucky programme. */
export const groups: Area = (desk, shop) => {
  const { get, post } = desk
  words(desk)
  addSampleGroups(shop)
  hub(desk, shop)

  const renew = () => renewGroups(shop)
  // Renewing comes before the search, so callers get a group whose state is already up to date.
  // Ids arrive as text and are compared as text; a missing id matches nothing and is refused.
  const find = (id: string | undefined) => {
    renew()
    const group = shop.groups.find((group) => String(group.id) === id)
    if (!group) throw new Refusal('该团不存在')
    return group
  }
  // Relies on each activity naming goods that the shop has; toRow and the category filters read
  // the result without a check.
  const goodsOf = ({ goodsId }: Activity) => shop.goods.find(({ id }) => id === goodsId)!

  for (const [path, actType] of Object.entries(kinds)) {
    get(`/openapi/${path}/getMyGroupBuyList`, ({ member, fields, page }) => {
      renew()
      // A member may hold seats in several groups, so each seat with an order of theirs becomes a
      // row. Sorting happens before toOwnRow, because the finished row no longer carries the time
      // of the seat.
      const rows = shop.groups
        .filter((group) => group.activity.actType === actType)
        .flatMap((group) => group.seats.filter(({ order }) => order?.buyer === member).map((seat) => ({ group, seat })))
        .sort((a, b) => b.seat.at - a.seat.at)
        .map(({ group, seat }) => toOwnRow(group, seat))
      // A type of -1 keeps all rows; other values are compared with the type that getRowState gave
      // the row.
      return pageOf(
        rows.filter(({ type }) => fields.type === '-1' || String(type) === fields.type),
        page,
      )
    })
  }

  get('/openapi/activity/join', ({ fields, visitor }) => toGroupRecord(shop, find(fields.group_buy_id), visitor))
  get('/openapi/Haipin/join', ({ fields, visitor }) => toGroupRecord(shop, find(fields.group_id), visitor))
  get('/openapi/luckyGroupBuy/join', ({ fields, visitor }) => {
    renew()
    const ofActivity = shop.groups.filter(({ activity }) => String(activity.id) === fields.actId)
    // The visitor's own groups, the one joined last in front, so that own[0] can stand in when no
    // order is named.
    const own = ofActivity
      .filter((group) => seatOf(group, visitor))
      .sort((a, b) => seatOf(b, visitor)!.at - seatOf(a, visitor)!.at)
    const asked = own.find((group) => seatOf(group, visitor)!.order!.order_id === fields.orderId)
    const activity = activities.find(({ id }) => String(id) === fields.actId)
    if (!activity) throw new Refusal('活动已结束')
    // The group of the order asked for comes first, then the visitor's latest one. Failing both,
    // currentGroup finds a group to join and may open a new one, so a mere look at this page can
    // add a group to the shop.
    return toGroupRecord(shop, asked ?? own[0] ?? currentGroup(shop, activity, visitor), visitor)
  })
  get('/openapi/Haipin/haipinLuckyUser', ({ fields }) => {
    const group = find(fields.group_id)
    const row = (seat: Group['seats'][number]) => ({
      headimgurl: seat.headimgurl,
      nickname: seat.nickname,
      type_text: prizeOf(group, seat),
    })
    // There is a winner to show only after the draw; until then the list stays empty.
    return { list: group.state === 'drawn' ? [winnerOf(group)!].map(row) : [] }
  })

  // Groups that others have begun wait for members of the shop.
  for (const activity of activities.filter(({ actType }) => actType === actTypes.groupBuy)) {
    // Runs once at set-up, after the samples, and gives each ordinary activity 13 groups begun
    // with one person fewer than it takes.
    for (let count = 0; count < 13; count++) openGroup(shop, activity, activity.group_lmt - 1)
  }
  get('/openapi/activity/groupBuyIng', ({ fields, page }) => {
    renew()
    const open = shop.groups
      .filter((group) => String(group.activity.id) === fields.act_id && group.state === 'open' && freePlaces(group))
      .map((group, index) => ({
        group_buy_id: group.id,
        headimgurl: group.seats[0]?.headimgurl,
        nickname: group.seats[0]?.nickname,
        need_user: freePlaces(group),
        left_time: secondsUntil(group.closesAt) - index * 754,
      }))
    // Without a page the caller gets a preview of two groups. userCount is made up from all the
    // open ones, not from the rows returned: 13 groups give 27.
    return { list: fields.page ? pageOf(open, page) : open.slice(0, 2), userCount: open.length * 2 + 1 }
  })
  const current = ({ fields, visitor }: Call) => {
    renew()
    const activity = activities.find(({ id }) => String(id) === fields.act_id)
    if (!activity) return { list: [], userCount: 0, needUser: 0 }
    // May open a group, as on the join page, so a known activity always has one to show.
    const group = currentGroup(shop, activity, visitor)
    return {
      list: group.seats.map(({ headimgurl }) => ({ headimgurl })),
      userCount: group.seats.length,
      needUser: freePlaces(group),
    }
  }
  get('/openapi/Haipin/haipinIng', current)
  get('/openapi/luckyGroupBuy/groupIng', current)

  get('/openapi/activity/groupBuyLuckydraw', ({ member, fields }) => {
    const group = find(fields.group_buy_id)
    // A card's id holds its group and its place: the fourth card of group 57 is 5703. A user_id of
    // 0 marks a card still face down. Guests get no list.
    return {
      groupbuy_luckdraw_img: '/shop/gift-box.webp',
      list: member && group.cards.map((user_id, index) => ({ id: group.id * 100 + index, user_id })),
    }
  })
  post('/openapi/activity/doGroupBuyLuckydraw', ({ member, fields }) => {
    const group = find(fields.group_buy_id)
    const seat = seatOf(group, member)
    if (!seat || group.state === 'open') throw new Refusal('满团后才能抽奖')
    // Cards hold the id of the seat that turned them, which is what limits each member to one.
    if (group.cards.includes(seat.id)) throw new Refusal('你已经翻过牌了')
    // Undoes the numbering of the list above: 5703 less 5700 is place 3. A malformed id or a place
    // outside the cards reads undefined, which isn't 0, and is refused with the cards already
    // turned.
    const place = Number(fields.lucky_draw_id) - group.id * 100
    if (group.cards[place] !== 0) throw new Refusal('这张牌已被翻开，请换一张')
    turnCard(group, seat.id, place)
    // Comes after the turn and before the prize is read, so that the remark tells of the group as
    // this card leaves it.
    renewGroup(group)
    return { remark: `恭喜你：${prizeOf(group, seat)}` }
  })

  get('/openapi/image/getsharePic', async () => {
    // The path is resolved from this module, so it doesn't depend on the directory the process was
    // started in.
    const picture = await readFile(new URL('../pictures/banner.webp', import.meta.url))
    return new Response(new Uint8Array(picture), { headers: { 'content-type': 'image/webp' } })
  })

  // The two families of pages read the name in different places: ordinary activities carry name
  // and market price inside goods_info, the others a title at the top. For end_time the Swedish
  // locale writes year, month, day and time in that order, so the slice turns 2031-03-09 18:30:00
  // into 03-09 18:30.
  const toRow = (activity: Activity) => {
    const { id, name, picture, marketPrice } = goodsOf(activity)
    const isOrdinary = activity.actType === actTypes.groupBuy
    return {
      id: activity.id,
      ...(!isOrdinary && { title: name }),
      group_lmt: activity.group_lmt,
      group_type: activity.group_type,
      sale_price: priceOf(goodsOf(activity), activity),
      begin_left_time: until(activity.begins ?? 0),
      end_time: new Date(Date.now() + until(activity.ends) * 1000).toLocaleString('sv').slice(5, 16),
      goods_info: { id, image_url: picture, ...(isOrdinary && { name, market_price: marketPrice }) },
    }
  }
  const listOf = (actType: number, isIn: (activity: Activity) => boolean = () => true) =>
    activities.filter((activity) => activity.actType === actType && isIn(activity)).map(toRow)
  const categoryOf = (activity: Activity) => goodsOf(activity).category_id

  // Keeps the order of the catalogue and leaves out categories without an activity of this kind.
  const ownCategories = (actType: number) =>
    categories.filter(({ id }) => activities.some((one) => one.actType === actType && categoryOf(one) === id))
  // The entry with id 0 belongs with the list below, where a cate_id of 0 means no filter.
  get('/openapi/activity/groupBuyCat', () => ({
    catList: [{ id: 0, name: '全部' }, ...ownCategories(1).map(({ id, name }) => ({ id, name }))],
  }))
  get('/openapi/activity/groupBuyActList', ({ fields }) => ({
    actList: listOf(1, (activity) => !Number(fields.cate_id) || String(categoryOf(activity)) === fields.cate_id),
  }))
  get('/openapi/Haipin/haipinActList', () => ({ actList: listOf(actTypes.haipin) }))

  // Two top categories hold others, the third holds its activities itself.
  const lucky = ownCategories(actTypes.lucky)
  const cateList = [
    { id: 901, name: '吃的喝的', child: lucky.slice(0, 2) },
    { id: 902, name: '家里用的', child: lucky.slice(2) },
    { id: 903, name: '全部', child: [] },
  ].map(({ child, ...top }) => ({ ...top, child: child.map(({ id, name }) => ({ id, name })) }))
  get('/openapi/luckyGroupBuy/actList', ({ fields }) => {
    // A missing or zero cate_id asks for 903, which stands for everything.
    const asked = Number(fields.cate_id) || 903
    const top = cateList.find(({ id, child }) => id === asked || child.some(({ id }) => id === asked)) ?? cateList[2]!
    // Choosing a top category selects its first child: 901 leads to the first lucky category.
    // Choosing a child keeps that child and reports its parent. A top without children, such as
    // 903, stays selected itself.
    const cateId = top.id === asked ? (top.child[0]?.id ?? top.id) : asked
    return {
      cateList,
      parentCatId: top.id,
      cateId,
      actList: listOf(actTypes.lucky, (activity) => cateId === 903 || categoryOf(activity) === cateId),
    }
  })
}
