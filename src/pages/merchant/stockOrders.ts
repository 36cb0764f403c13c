/** How a stock order was paid. */
export const payNames: Record<string, string | undefined> = { 0: '余额支付', 1: '支付宝支付', 2: '微信支付' }
