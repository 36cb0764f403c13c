import { readdirSync, readFileSync } from 'node:fs'
import type { APIRequestContext } from '@playwright/test'

const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).sort()
const sources = files
  .filter((file) => /(?<!test)\.(vue|ts)$/.test(file))
  .map((file) => readFileSync(`src/${file}`, 'utf8'))
  .join('\n')

/** The one loads for ever on purpose, the other leads on at once. */
const special = ['tmpl', 'index']

/** The built screens of each area. */
export const areas: Record<string, string[]> = {}
for (const file of files) {
  const [, area, screen] = /^pages\/(\w+)\/(\w+)\/\2\.vue$/.exec(file) ?? []
  if (area && screen && !special.includes(screen)) (areas[area] ??= []).push(screen)
}

/** Finds out with what each screen is opened: values that the sample shop knows. */
export async function findQueries(request: APIRequestContext, userSid: string) {
  const orderOf = async (list: string): Promise<string> => {
    const reply = await request.get(`/openapi/home/${list}`, { params: { userSid } })
    return (await reply.json()).result.orderList[0].orderId
  }
  const lists = ['toPayOrderList', 'toDeliveryOrderList', 'toTakeDeliveryOrderList', 'finishedOrderList']
  const [toPay, toDeliver, sent, finished] = await Promise.all(lists.map(orderOf))
  const detail = await request.post('/openapi/home/orderDetail', { form: { userSid, orderId: sent! } })

  const usual = { id: 1, ty: 1, type: 1, actId: 7001, actType: 0, goodsId: 101, orderId: sent }
  const own: Record<string, object> = {
    activity: { actId: 4 },
    article: { artId: 30 },
    cloudGoodsDetail: { goodsId: 101 },
    comment: { orderId: finished },
    confirmOrder: { goodsId: 149, skuId: 14900, amount: 1 },
    courseDetail: { video_id: 700 },
    exerciseConfirm: { activity_id: 901 },
    exerciseDetail: { activity_id: 901 },
    exercisePay: { actId: 901 },
    goods2: { video_id: 700 },
    goodsForBaoDi: { goodsId: 125, isAmountAct: 1, spId: 31, id: 31 },
    goodsListForAmount: { id: 31 },
    goodsListForBaoDi: { id: 41 },
    haipinGoods: { actId: 8101, actType: 8, goodsId: 101 },
    kamiDetail: { goodsId: 301 },
    orderExpressInfo: { orderId: sent, expressNumber: (await detail.json()).result.order.expressNum, orderType: 3 },
    orderRefund: { orderId: toDeliver },
    repay: { orderId: toPay },
    repayList: { orderId: toPay },
    xingyunGoods: { actId: 9001, actType: 9, goodsId: 106 },
  }
  /** A screen without a row gets usual values under the names by which another screen hands them over. */
  return (screen: string) => {
    const [, handed = ''] = new RegExp(`pages/${screen}/${screen}',\\s*\\{([^}]*)`).exec(sources) ?? []
    const given = Object.entries(own[screen] ?? usual).filter(([name]) => own[screen] || handed.match(`\\b${name}\\b`))
    return `pages/${screen}/${screen}?${new URLSearchParams(given as [string, string][])}`
  }
}
