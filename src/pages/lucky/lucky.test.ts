/*
 * Plays the pages for stored goods, badges and exchanges against a staged server, mostly where
 * answers get lost, come late or overlap. A test opens a page, arranges the fault with `spoil`,
 * `hold` or `holdAnswer`, acts, and then compares what the page shows with the member's balances
 * and the requests received. The number of requests tells whether something was sent twice; the
 * balance tells whether it counted.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

/**
 * Starts with 12 badges, from which the figures below follow: converting 5 leaves 7, converting 2
 * leaves 10.
 */
const me = '13805716620'

test('marks for packing outlast the end of another countdown; a lost answer packs nothing twice', async () => {
  // The clock and intervals are faked so that the countdowns can be skipped ahead; `setTimeout`
  // stays real. With `shouldAdvanceTime` the faked clock also runs on by itself.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'], shouldAdvanceTime: true })
  const app = await openApp('/pages/xingyunYuncang/xingyunYuncang', { as: me })
  await app.see('秒后自动转化为')
  const rows = () => [...app.top().querySelectorAll('article')]
  await app.tap('打包折算')
  await app.see('取消')
  app.scrollDown()
  await app.see('到底了')
  expect(rows().length).toBeGreaterThan(20)
  // Four marks at the top and two at the very end, among the rows that scrolling brought. The six
  // together give 6/5, so five is no upper limit for marks.
  for (const row of [...rows().slice(0, 4), ...rows().slice(-2)]) row.querySelector<HTMLElement>('.choice')!.click()
  await app.tap('打包折算(6/5)')
  await app.see('同意协议')

  // The first marked row runs out and drops from the selection, 6 to 5, while the other marks have
  // to survive the renewed list.
  await vi.advanceTimersByTimeAsync(26_000) // the first one has become mili
  await app.see('打包折算(5/5)')
  await vi.waitFor(() => expect(app.member!.balances.mili).toBe(1020))

  app.spoil('/openapi/LuckyGroupBuy/warehouseTogift', { broken: 'unheard' })
  await app.tap('同意协议')
  await app.see('打包折算(0/5)')
  vi.useRealTimers()
  // One entry for each request, so a length of 1 means that the pack was asked for once despite
  // the lost answer.
  expect(
    app.received('/openapi/LuckyGroupBuy/warehouseTogift').map(({ orderIds }) => orderIds!.split(',')),
  ).toHaveLength(1)
  expect(app.member!.balances.giftPack).toBe(4)
})

test('an item is shipped or exchanged, not both, and its popup closes with its row', async () => {
  const app = await openApp('/pages/xingyunYuncang/xingyunYuncang', { as: me })
  await app.tap('换购其他')
  await app.tap('兑换成爱心令牌')
  // Holds back the renewed list, so the exchanged row is still on the page after the success
  // notice. In that gap its other button must be disabled, or the same item could be shipped as
  // well.
  const goOn = app.hold('/openapi/LuckyGroupBuy/warehouse')
  await app.tap('确认换购')
  await app.see('确定换购4个爱心令牌吗？')
  await app.tap('确定')
  await app.see('操作成功')
  const [ship] = [...app.top().querySelectorAll<HTMLButtonElement>('article .button')].slice(1)
  expect(ship!.disabled).toBe(true)
  goOn()
  await app.miss('换购其它')
  expect(app.member!.balances.aixin).toBe(40)
})

test('badges turn into both of their targets, and an answer that was lost counts once', async () => {
  const app = await openApp('/pages/xingyunWeizhang/xingyunWeizhang', { as: me })
  await app.tap('兑换佣金')
  const send = () => app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  // Submitted while still empty, the form asks for an amount; the single request counted at the
  // end shows that nothing was sent here.
  send()
  await app.see('请输入兑换数量')
  await app.tap('确定')
  await app.miss('请输入兑换数量')
  await app.type('一枚徽章可兑换2佣金', '5')
  app.spoil('/openapi/luckyGroupBuy/badgeNumToCommiss', { broken: 'unheard' })
  send()
  // 12 less 5: the page has fetched the balance again although the conversion's answer was lost.
  // Sent twice, it would have left 2.
  await vi.waitFor(() => expect(app.top().querySelector('.balance-amount')!.textContent).toContain('7'))
  expect(app.received('/openapi/luckyGroupBuy/badgeNumToCommiss')).toHaveLength(1)
  expect(app.member!.balances.badge).toBe(7)
})

test('a conversion that ends late leaves the next one alone, which is being typed', async () => {
  const path = '/openapi/luckyGroupBuy/badgeNumToCommiss'
  const app = await openApp('/pages/xingyunWeizhang/xingyunWeizhang', { as: me })
  await app.tap('兑换佣金')
  await app.type('一枚徽章可兑换2佣金', '2')
  const goOn = app.hold(path)
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  // The request has to be under way before the popup closes, otherwise no late answer would meet
  // the next form.
  await vi.waitFor(() => expect(app.received(path)).toHaveLength(1))
  app.top().querySelector<HTMLElement>('.van-popup__close-icon')!.click()
  await vi.waitFor(() => expect(app.top().querySelector('form')).toBeNull())
  app.top().querySelector<HTMLElement>('.button.wide')!.click() // the other conversion
  await app.type('一枚徽章可兑换10活跃度', '7')
  goOn()
  // 12 less 2 shows that the first conversion has come through; from here on its end could have
  // cleared or closed the second form.
  await vi.waitFor(() => expect(app.top().querySelector('.balance-amount')!.textContent).toContain('10'))
  expect(app.top().querySelector('input')!.value).toBe('7')
})

test('so many wins are exchanged as stood there at the tap, though another row begins the counts anew', async () => {
  const path = '/openapi/luckyGroupBuy/luckyCountToAixin'
  const app = await openApp('/pages/aixinExchange/aixinExchange', { as: me })
  await app.see('粮油专区')
  const [first, second] = [...app.top().querySelectorAll('article')]
  const tap = (row: Element, button: string) => row.querySelector<HTMLElement>(button)!.click()
  // Held first and then unheard: the exchange counts once it is let go, but the page gets no
  // answer and has to ask for the counts again.
  const goOn = app.hold(path, { broken: 'unheard' })
  tap(first!, '.button')
  await app.tap('确定')
  await app.miss('确定兑换吗？')
  tap(second!, '.van-stepper__plus')
  // Lets the stepper's new number render before the button beside it is tapped.
  await new Promise((resolve) => setTimeout(resolve))
  tap(second!, '.button')
  await app.see('确定兑换吗？')
  goOn()
  await app.see('中奖次数：11') // the first row's exchange counted
  await app.tap('确定')
  await vi.waitFor(() => expect(app.received(path)).toHaveLength(2))
  // The stepper went from 1 to 2 before the tap. The renewed counts arrived while the question was
  // open, and must not change the number that was agreed to.
  expect(app.received(path)[1]).toMatchObject({ cat_id: '2', num: '2' })
})

test('what stands above a list stays, though an older answer comes late', async () => {
  const app = await openApp('/pages/xingyunWeizhang/xingyunWeizhang', { as: me })
  const balance = () => app.top().querySelector('.balance-amount')!.textContent
  await vi.waitFor(() => expect(balance()).toContain('12'))
  const path = '/openapi/luckyGroupBuy/myLuckyBadgeNum'
  // Unlike `hold`, this lets the server answer at once and delays the delivery: the answer on its
  // way still says 12.
  const arrive = app.holdAnswer(path)
  await app.leave()
  await vi.waitFor(() => expect(app.received(path)).toHaveLength(2))
  app.member!.balances.badge = 7
  // Asks a third time and gets 7 at once, so the older answer with 12 is the last to arrive and
  // must be dropped.
  await app.leave()
  await vi.waitFor(() => expect(balance()).toContain('7'))
  arrive()
  await app.settle()
  expect(balance()).toContain('7')
})

test('a badge that was given without an answer is given once, and the form closes', async () => {
  const app = await openApp('/pages/xingyunWeizhang/xingyunWeizhang', {
    as: me,
    // The module has to be switched on before the app opens, for the page to offer the transfer.
    prepare: ({ shop }) => void shop.modules.push('badgeTransfer'),
  })
  await app.tap('转给他人')
  await app.type('请输入转账接收方手机', '15988123047')
  await app.type('请输入金额', '2')
  app.spoil('/openapi/luckyGroupBuy/transferBadgeNum', { broken: 'unheard' })
  await app.tap('确认转账')
  await app.see('不支持退回')
  await app.tap('确定')
  await app.see('转给 山里的阿禾')
  expect(app.top().dataset.route).toBe('pages/xingyunWeizhang/xingyunWeizhang')
  // Matching against a list of one also checks that there was a single request. The phone number
  // typed above goes out as that member's user id.
  expect(app.received('/openapi/luckyGroupBuy/transferBadgeNum')).toMatchObject([{ to_uid: '8621', money: '2' }])
})
