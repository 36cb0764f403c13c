import type { Code } from '@/App'
import type { PictureName } from '../../../../pictures/table'

/** The ways to pay, by the server's codes. The checkout offers them in `getPayTypes`, other pages in `getShopPayTypes`. */
export const payWays = { balance: 0, alipay: 1, wechat: 2, friend: 8 } as const
export type PayType = (typeof payWays)[keyof typeof payWays]

/** How each is shown, where the server has no name of its own for it. */
export const payLooks: Record<PayType, { icon: PictureName; name: string }> = {
  [payWays.balance]: { icon: 'pay/balance', name: '余额支付' },
  [payWays.alipay]: { icon: 'pay/alipay', name: '支付宝支付' },
  [payWays.wechat]: { icon: 'pay/wechat', name: '微信支付' },
  [payWays.friend]: { icon: 'pay/friend', name: '找人代付' },
}

/** Of a record of the server. */
export const getPayName = (payType: Code) => (payLooks as Record<Code, { name: string } | undefined>)[payType]?.name
