/*
 * Checks claims and bids in the halls when answers come late or not at all. Requests are held or
 * spoiled at chosen moments, and the tests compare what the page tells with what the server
 * received and charged. A claim or a bid must be told as made if the server has it, and not
 * otherwise.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

const me = '13805716620'
const buttons = (place: Element) => [...place.querySelectorAll<HTMLButtonElement>('.goods-line .button')]

test('goods are claimed in the kind under which they came, and stand among the holdings at the return', async () => {
  const app = await openApp('/pages/claim/claim', { as: me })
  await app.see('暂无数据')
  await app.tap('我要认领')
  await app.see('立即认领')
  // While the trial list is held, the tab has changed but its rows have not come.
  const goOn = app.hold('/openapi/goods/TempRenlingList')
  await app.tap('体验认领') // the formal rows are still in view
  const [first] = buttons(app.top())
  first!.click()
  goOn()
  await app.see('认领成功')
  // The kind belongs to the row and not to the tab: a formal row goes to the formal address even
  // under the trial tab.
  expect(app.received('/openapi/goods/applyMark')).toHaveLength(1)
  expect(app.received('/openapi/goods/getTempRenling')).toHaveLength(0)
  await app.back()
  await app.see('消耗10金豆+60积分')
})

test('a claim whose answer was lost is told as one’s own, found among the holdings, and is not made twice', async () => {
  const app = await openApp('/pages/claim/claim', { as: me })
  await app.see('暂无数据')
  await app.tap('我要认领')
  await app.see('立即认领')
  const name = () => app.top().querySelector('.goods-line .two-lines')!.textContent
  const claimed = name()
  app.spoil('/openapi/goods/applyMark', { broken: 'unheard' })
  buttons(app.top())[0]!.click()
  await app.see('认领成功')
  await app.see('已被认领')
  // The text may stand elsewhere on the page, so the button of the claimed row itself is checked.
  await vi.waitFor(() => expect(buttons(app.top())[0]!.textContent).toContain('已被认领'))
  // The row must keep its place when the list is read again.
  expect(name()).toBe(claimed)
  expect(app.received('/openapi/goods/applyMark')).toHaveLength(1)
  await app.back()
  await app.see('消耗10金豆+60积分')
})

test('a claim that never arrived isn’t told as made, though the next list holds claims of one’s own', async () => {
  const app = await openApp('/pages/claim/claim', { as: me })
  const body = new URLSearchParams({ userSid: app.globalData.userSid, goods_id: '101' })
  // Makes a trial claim straight at the operator, past the page, so that the trial list will hold
  // a claim of the member's own.
  await app.operator.app.request('http://shop/openapi/goods/getTempRenling', { method: 'POST', body })
  await app.tap('我要认领')
  await app.see('立即认领')
  // Both answers are held, so the test decides their order: first the formal claim fails, then the
  // trial list arrives with its foreign success.
  const lose = app.hold('/openapi/goods/applyMark', { broken: 'lost' })
  const goOn = app.hold('/openapi/goods/TempRenlingList')
  buttons(app.top())[0]!.click()
  await app.tap('体验认领')
  lose()
  await app.see('网络异常')
  goOn()
  await app.settle()
  await app.see('已认领')
  // A toast still in view here would mean that the older trial claim was taken for the one that
  // failed.
  expect(document.querySelector('.van-toast:not([style*=none])')).toBeNull()
})

test('a bid may be typed freely, keeps to its least amount, and counts once though its answer was lost', async () => {
  const app = await openApp('/pages/lingzhuGoods/lingzhuGoods?rl_id=601', { as: me })
  await app.tap('竞选领主')
  await app.see('已出价：0(金豆)')
  const input = () => app.top().querySelector<HTMLInputElement>('.amount-field input')!
  const type = (text: string) => {
    input().value = text
    input().dispatchEvent(new Event('input'))
    // Waits for a new task, by which time Vue has rendered what the input event changed.
    return new Promise((resolve) => setTimeout(resolve))
  }
  await type('15')
  // One step of 10 down from 15 would give 5, which is under the least amount of 10, so the field
  // keeps 15.
  app.top().querySelector<HTMLElement>('.van-stepper__minus')!.click()
  await app.see('出价最少10金豆')
  expect(input().value).toBe('15')
  // On the way to 25 the field holds a 2, which is too little but must not be corrected while
  // typing.
  await type('2')
  await type('25')
  const send = () => app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  app.spoil('/openapi/renling/bidPrice', { broken: 'lost' })
  send()
  await app.tap('确定')
  await app.see('网络异常')
  await app.settle()
  await app.tap('确定')
  expect(input().value).toBe('25')
  app.spoil('/openapi/renling/bidPrice', { broken: 'unheard' })
  // The bid gets through, but the page can't learn of it: the record that would show it is lost as
  // well. That is why the old sum of 0 is still there when the form opens again.
  app.spoil('/openapi/renling/goodsDetail', { broken: 'lost' })
  send()
  await app.see('确认加价25金豆吗？')
  await app.tap('确定')
  await app.see('网络异常')
  await app.tap('确定')
  await app.tap('关闭')
  await vi.waitFor(() => expect(app.top().querySelector('form')).toBeNull())
  await app.tap('竞选领主')
  await app.see('已出价：0(金豆)')
  send() // only asks what became of the last one
  await app.see('已出价：25(金豆)')
  // The balance shows one bid of 25; a second one would have left 136.
  expect(app.member!.balances.gold).toBe(161)
  // A lost call is listed among the received ones too, so two entries here still mean one bid that
  // counted.
  expect(app.received('/openapi/renling/bidPrice').map(({ vojing }) => vojing)).toEqual(['25', '25']) // the first never arrived
})
