/*
 * Lets a person play the shop on a plain web page. A table of steps holds, for each step, when it
 * is due and what it does to the order. The page draws a button for each due step, and the post
 * looks the pressed one up in the same table, changes the order in place and leads back to the
 * page.
 */
import type { Desk } from '../core'
import { findOrder, type Order } from '../orderBook'
import type { Shop } from '../shop'
import { send } from './samples'

/**
 * The keys serve as button text and as the posted value, so renaming one changes both. On a line,
 * state 4 waits for a decision, 5 is refunded and 0 is back to normal.
 */
const steps: Record<string, { isDue(order: Order): boolean; take(order: Order): void }> = {
  发货: {
    isDue: ({ state }) => state === 'toDeliver',
    take(order) {
      send(order)
      order.state = 'toReceive'
    },
  },
  同意退款: {
    isDue: ({ lines }) => lines.some(({ state }) => state === 4),
    take(order) {
      for (const line of order.lines) if (line.state === 4) line.state = 5
      order.refundNotes = [...(order.refundNotes ?? []), '商家同意退款，货款已原路退回']
    },
  },
  拒绝退款: {
    isDue: ({ lines }) => lines.some(({ state }) => state === 4),
    take(order) {
      for (const line of order.lines) if (line.state === 4) line.state = 0
      order.refundNotes = [...(order.refundNotes ?? []), '商家拒绝退款：商品已拆封，不影响使用']
    },
  },
}

/** The shop's side of an order: at /stand-in/orders a person sends the goods and decides about refunds. */
export function shopkeeper({ get, post }: Desk, shop: Shop) {
  get('/stand-in/orders', () => {
    // An order with nothing due yields an empty text and so leaves no trace in the joined page.
    const rows = shop.orders.map((order) => {
      const due = Object.keys(steps).filter((name) => steps[name]!.isDue(order))
      const buttons = due.map((name) => `<button name="step" value="${name}">${name}</button>`).join(' ')
      return (
        buttons &&
        `<form method="post"><input type="hidden" name="order" value="${order.order_id}">${order.create_time}
        ${order.buyer.nickname} ${order.lines[0]?.goods_name} ${buttons}</form>`
      )
    })
    const page = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><title>店铺后台（演示）</title>
      <style>body{font:14px/32px sans-serif}</style><h1>待处理的订单</h1>${rows.join('')}</html>`
    return new Response(page, { headers: { 'content-type': 'text/html; charset=utf-8' } })
  })
  post('/stand-in/orders', ({ fields }) => {
    const order = findOrder(shop, fields.order)
    const step = steps[fields.step ?? '']
    // Checked again because the page may be out of date: a second press of 发货 finds the order in
    // toReceive and does nothing.
    if (order && step?.isDue(order)) step.take(order)
    // 303 makes the browser fetch the page with GET, so reloading it doesn't post the step again.
    return new Response(null, { status: 303, headers: { location: '/stand-in/orders' } })
  })
}
