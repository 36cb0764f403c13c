import { globalData, type Code } from '@/App'
import { getShell, type ShellFailure } from '@/kit/host'
import { openOutside } from '@/kit/system'
import { P } from '../ajax'
import type { OrderPayResult } from '../multiPay'
import { alert, same } from '../util'
import { explainWxFailure, wxPay, type WxPayParams } from '../wxUtil'
import { payWays, type PayType } from './ways'

interface PaidOrder {
  orderId: Code
  orderType: number
}

/** The operator has an aggregator take the money. */
export const isAggregated = () => same(globalData.platform_pay_type, 2)

/** WeChat itself says how such a payment ended; all others only the server knows. */
export const isAnsweredByWx = (payType: Code) => same(payType, payWays.wechat) && !isAggregated()

/** Its address starts the app itself, which may be missing. */
export const needsAlipayApp = (payType: Code) => same(payType, payWays.alipay) && isAggregated()

/** A balance is taken at once, and a friend pays elsewhere; all other ways lead to another app. */
type OutsideWay = Exclude<PayType, typeof payWays.balance | typeof payWays.friend>
type Launcher = (answer: OrderPayResult, order: PaidOrder) => Promise<boolean | undefined>

const launchers: Record<OutsideWay, Launcher> = {
  [payWays.wechat]: ({ wxPayParams = '' }, order) => (isAggregated() ? openPayProgram(order) : payByWx(wxPayParams)),
  [payWays.alipay]: openAlipay,
}

/** Whether it was paid, or nothing where the member has gone to pay and only the server will know. */
export const startPayment: Launcher = async (answer, order) =>
  Object.hasOwn(launchers, answer.payType) && launchers[answer.payType as OutsideWay](answer, order)

async function openAlipay({ payment, wapAlipay = '' }: OrderPayResult): Promise<false | undefined> {
  const info = payment?.expend?.pay_info ?? ''
  const scheme = `alipays://platformapi/startapp?saId=${globalData.adapay_alipay_said}&qrcode=${info}`
  if (openOutside(isAggregated() ? info && scheme : wapAlipay)) return undefined
  void alert('获取服务失败')
  return false
}

async function openPayProgram({ orderId, orderType }: PaidOrder): Promise<false | undefined> {
  const path = `pages/appWxPay/appWxPay?id=${encodeURIComponent(orderId)}&type=${orderType}`
  const { adapay_xcx_id: id, adapay_xcx_type: type } = globalData
  try {
    await getShell().launchMiniProgram({ id, path, type: Number(type) })
    return undefined
  } catch (failure) {
    explainWxFailure(failure as ShellFailure)
    return false
  }
}

async function payByWx(text: string): Promise<boolean> {
  let params: WxPayParams & { package: string }
  let prepayId: string
  try {
    params = JSON.parse(text)
    prepayId = params.package.slice(params.package.indexOf('=') + 1)
  } catch {
    void alert('微信支付参数错误')
    return false
  }
  const isPaid = wxPay(params)
  if (prepayId) void P('/openapi/user/addPrePayId', { openId: '', prepayId }, undefined, undefined, 'quietRefusals')
  return isPaid
}
