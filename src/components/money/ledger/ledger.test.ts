/*
 * Runs the ledger screens against a test shop and the bill readers on their own. The table gives
 * each ledger the same check of its first request and its signed amounts, while paging by tab is
 * tried on a single ledger. The readers are called directly for a kind of movement that is neither
 * income nor expense.
 */
import { expect, test } from 'vitest'
import { book, type Currency } from '../../../../operator/book'
import { openApp } from '../../../../operator/testing/stage'
import { readBill, readKnownBill } from './bill'

const members: [screen: string, path: string, fields: object, currency: Currency][] = [
  ['vobeiMoneyDetail', '/openapi/user/cashBill', { type: '2' }, 'cash'],
  ['vomiMoneyDetail', '/openapi/user/miliList', {}, 'mili'],
  ['vodouMoneyDetail', '/openapi/user/jifenList', { type: '0' }, 'jifen'],
  ['jifenMoneyDetail', '/openapi/user/integralList', { type: '0' }, 'integral'],
  ['voxinMoneyDetail', '/openapi/user/voxinList', {}, 'voxin'],
  ['yueBillList', '/openapi/user/commissionBill', { type: '2' }, 'commiss'],
  ['eggsWater', '/openapi/user/eggBill', { type: '2' }, 'egg'],
  ['vojinBillList', '/openapi/user/goldList', { type: '0' }, 'gold'],
  ['positiveMoneyDetail?flag=1', '/openapi/zhengquan/zhengquanBill', { type: '1', bill_type: '0' }, 'zhengquan'],
]

test.each(members)('%s tells what came and what went', async (screen, path, fields, currency) => {
  // The folder takes the name without its query, the page keeps it: `positiveMoneyDetail?flag=1`
  // opens `/pages/positiveMoneyDetail/positiveMoneyDetail?flag=1`.
  const app = await openApp(`/pages/${screen.split('?')[0]}/${screen}`, {
    as: '13600000001',
    prepare: ({ shop }) => {
      book(shop.members[2]!, currency, 37, '邻居送来的')
      book(shop.members[2]!, currency, -5, '给了邻居')
    },
  })
  await app.see('邻居送来的')
  // The newest movement comes first, so the -5 booked last leads. `parseFloat` drops a unit behind
  // the number.
  const [expense, income] = [...app.top().querySelectorAll('.amount')].map((amount) => parseFloat(amount.textContent))
  expect([expense, income]).toEqual([-5, 37])
  expect(app.received(path)[0]).toMatchObject({ ...fields, page: '1' })
})

test('what is neither income nor expense counts as spent, or tells no amount', () => {
  const bill = { remark: '调整', create_time: '', bill_type: 3, num: 6 }
  expect(readBill('num')(bill)).toMatchObject({ amount: 6, isIncome: false })
  expect(readKnownBill('num')(bill).amount).toBeUndefined()
  // The kind may come as text: '2' counts as the number 2 does.
  expect(readKnownBill('num')({ ...bill, bill_type: '2' }).amount).toBe(6)
})

test('income and expenses each go on at their own bottom, and stay loaded', async () => {
  const app = await openApp('/pages/vojinBillList/vojinBillList', { as: '13900000002' })
  const pagesOf = (type: string) =>
    app
      .received('/openapi/user/goldList')
      .filter((call) => call.type === type)
      .map(({ page }) => page)
  await app.see('每日签到')
  await app.tap('支出')
  await app.miss('每日签到')
  app.scrollDown()
  await app.see('没有更多内容了')
  await app.tap('全部')
  await app.see('每日签到')
  // Going back to the first tab asks for nothing again. Type 1 has its first page although its tab
  // was never tapped, and the scrolling moved on type 2 alone.
  expect(pagesOf('0')).toEqual(['1'])
  expect(pagesOf('1')).toEqual(['1'])
  expect(pagesOf('2').length).toBeGreaterThan(1)
})
