/*
 * Works out which screens there are and with what address each can be opened. Reading src gives
 * the list of screens by area as soon as the module loads, and also the joined source text.
 * findQueries then asks the server for rows that exist, such as orders in each state, and returns
 * a function from a screen's name to its address. That function prefers the screen's own row of
 * values and otherwise takes usual ones that the source shows being handed over. Paths are
 * relative, so it must run from the project's root.
 */
import { readdirSync, readFileSync } from 'node:fs'
import type { APIRequestContext } from '@playwright/test'

/**
 * Sorted, so that the screens come in the same order on every system.
 */
const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).sort()
const sources = files
  .filter((file) => /(?<!test)\.(vue|ts)$/.test(file))
  .map((file) => readFileSync(`src/${file}`, 'utf8'))
  .join('\n')

const special = [
  'tmpl', // loads for ever on purpose
  'index', // leads on at once
]

/** The built screens of each area. */
export const areas: Record<string, string[]> = {}
for (const file of files) {
  // The back reference wants a file named like its folder: pages/a/goods/goods.vue gives area a
  // and screen goods, while a part lying beside it as pages/a/goods/Row.vue gives nothing.
  const [, area, screen] = /^pages\/(\w+)\/(\w+)\/\2\.vue$/.exec(file) ?? []
  if (area && screen && !special.includes(screen)) (areas[area] ??= []).push(screen)
}

/** Finds out with what each screen is opened: values that the sample shop knows. */
export async function findQueries(request: APIRequestContext, userSid: string) {
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- rows of many kinds
  const ask = async (path: string, fields: Record<string, string | number> = {}): Promise<any> =>
    (await (await request.get(`/openapi/${path}`, { params: { userSid, ...fields } })).json()).result
  // The order counts, since the results are unpacked by position into toPay, toDeliver, sent and
  // finished.
  const orders = ['toPayOrderList', 'toDeliveryOrderList', 'toTakeDeliveryOrderList', 'finishedOrderList']
  // Takes the first order of each list, so the sample shop must hold at least one in each state.
  // An empty list makes this throw before any screen is opened.
  const [toPay, toDeliver, sent, finished] = await Promise.all(
    orders.map(async (list) => ({ orderId: (await ask(`home/${list}`)).orderList[0].orderId })),
  )
  // The parcel number isn't taken from the list but from the order's details, and the screen for
  // tracking needs both.
  const detail = await request.post('/openapi/home/orderDetail', { form: { userSid, ...sent! } })
  const { expressNum: expressNumber } = (await detail.json()).result.order
  const [group] = (await ask('activity/groupBuyIng', { act_id: 8001 })).list
  const [, show] = (await ask('zhibo/zhiboList', { state: 108 })).list // in a replay nobody talks
  const [family] = (await ask('family/listpage')).list
  const [post] = (await ask('family/tiebaList', { family_id: family.id })).dataList
  const [material] = (await ask('material/sucaiList')).dataList
  const [contest] = (await ask('regionPartner/challengeHome', { region_type: 1 })).challengeList
  const [offer] = (await ask('blackCard/nearbyActivity')).dataList
  // Joining creates the ticket whose id the merchant's view of an activity is opened with further
  // down.
  const ticket = await request.post('/openapi/blackCard/joinActivity', { form: { userSid, id: offer.id } })

  const [stockOrder] = (await ask('shopkeeper/getOrderList')).orderList
  const [bartered] = (await ask('yiwu/toDeliveryOrderList')).orderList
  const [supplied] = (await ask('supplier/toDeliveryOrderList')).orderList
  // Asked first, so a member who already has a shop doesn't hand one in again.
  if (!(await ask('blackCard/myStoreInfo'))) {
    // Merchants' screens need a shop.
    const { store, activity } = await ask('blackCard/activityDetail', { id: offer.id })
    // The shop and its activity are copied from the offer found above, which supplies the fields
    // that the forms expect.
    await request.post('/openapi/blackCard/storeInfoSubmit', { form: { userSid, ...store, type: 1 } })
    // The empty id replaces the one copied from the offer, so the activity isn't sent under that
    // offer's id.
    await request.post('/openapi/blackCard/activitySubmit', { form: { userSid, ...activity, id: '' } })
  }

  // Values for screens without a row below. The spread adds the orderId of an order that has been
  // sent.
  const usual = { id: 1, ty: 1, type: 1, actId: 7001, actType: 0, goodsId: 101, ...sent }
  // A row here is used whole, without a look at the source. An empty one, as for vobeiRecharge,
  // opens the screen with no values, whereas a missing one falls back to the usual values.
  const own: Record<string, object | undefined> = {
    activity: { actId: 4 },
    article: { artId: 31 },
    articleComment: { article_id: 31 },
    articlePinglun: { article_id: 31 },
    choujiangtuan: { groupBuyId: group.group_buy_id },
    cloudGoodsDetail: { goodsId: 101 },
    comment: finished,
    confirmOrder: { goodsId: 149, skuId: 14900, amount: 1 },
    courseComment: { video_id: 698 },
    courseDetail: { video_id: 698 },
    coursePinglun: { video_id: 698 },
    dailiPKActivity: { id: contest.id },
    dianboPersonVideo: { videoId: 71_000 },
    dianboZhuboye: { user_id: 8620 },
    exersiseComment: { activity_id: 901 },
    exerciseConfirm: { activity_id: 901 },
    exerciseDetail: { activity_id: 901 },
    exercisePay: { actId: 901 },
    familyArticle: { family_id: family.id },
    familyArticleEdit: { family_id: family.id, tieba_id: post.id },
    familyManage: { family_id: family.id },
    gonghuoFahuo: { id: supplied.orderId },
    gonghuoOrderDetail: sent,
    goods2: { video_id: 698 },
    goodsForBaoDi: { goodsId: 125, isAmountAct: 1, spId: 31, id: 31 },
    goodsList1: { catId: 1 },
    goodsListForAmount: { id: 31 },
    goodsListForBaoDi: { id: 41 },
    groupBuyInfo: { groupBuyId: group.group_buy_id },
    haipinBuylnfo: { group_id: group.group_buy_id },
    haipinGoods: { actId: 8101, actType: 8, goodsId: 101 },
    heiKaActivityDetailByClient: { id: offer.id },
    heiKaActivityDetailByServe: { id: (await ticket.json()).result.id },
    kamiDetail: { goodsId: 301 },
    lingzhuGoods: { rl_id: 601 },
    lingzhuPaiming: { rl_id: 601 },
    materialShare: { articleId: material.id },
    orderExpressInfo: { ...sent, expressNumber, orderType: 3 },
    orderRefund: toDeliver,
    shopkeeperStockOrderDetail: { orderId: stockOrder.order_id },
    QLViotDetails: { deviceId: 'QJ2406180033' },
    repay: toPay,
    repayList: toPay,
    vobeiRecharge: {},
    xingyunBuylnfo: { actId: 9001 },
    xingyunGoods: { actId: 9001, actType: 9, goodsId: 106 },
    yiwuFahuo: { id: bartered.orderId },
    yiwuYizhuOrderDetail: sent,
    zhiboDetails: { id: 301 },
    zhiboInfo: { id: show.id },
    zhiboLivePusher: { id: show.id },
    zhiboPlayer: { id: show.id },
  }
  /** A screen without a row gets usual values under the names by which another screen hands them over. */
  return (screen: string) => {
    // Captures the text between the braces that follow the screen's path in the first matching
    // call. Without such a call it stays empty, and so does the query.
    const [, handed = ''] = new RegExp(`pages/${screen}/${screen}',\\s*\\{([^}]*)`).exec(sources) ?? []
    // With the captured text "goodsId: one.goodsId, ty: 1" the usual values shrink to ty=1 and
    // goodsId=101. The word boundaries keep id from matching inside goodsId.
    const given = Object.entries(own[screen] ?? usual).filter(([name]) => own[screen] || handed.match(`\\b${name}\\b`))
    return `pages/${screen}/${screen}?${new URLSearchParams(given as [string, string][])}`
  }
}
