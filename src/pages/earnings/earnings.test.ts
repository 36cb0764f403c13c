/*
 * Plays through the earnings pages with answers that are lost, refused or late, and checks that
 * nothing is sent twice and that no outdated answer wins. `spoil` is set before the request it is
 * meant for; `hold` and `holdAnswer` return a function that lets the delayed one go on. The
 * requests received and the member's balance prove what really happened, apart from what the page
 * says.
 */
import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

const me = '13805716620'

test('tokens are bought once, though the answer to it was lost', async () => {
  const app = await openApp('/pages/vobeiduihuanpai/vobeiduihuanpai', { as: me })
  await app.see('当前米粒:960')
  const plus = app.top().querySelector<HTMLElement>('.van-stepper__plus')!
  for (let i = 0; i < 3; i++) plus.click()
  app.spoil('/openapi/user1/miliTransfer', { broken: 'unheard' })
  // With the figures lost too, the page can't tell whether the exchange counted. The next tap on
  // the button must fetch them instead of sending again: 960 falls to 660 once, for three tokens,
  // and the number is back at 0.
  app.spoil('/openapi/user1/miliTransferPage', { broken: 'lost' })
  await app.tap('确认兑换')
  await app.tap('确定')
  await app.see('网络异常，请检查网络连接是否正常')
  await app.settle()
  await app.tap('确定')
  await app.miss('网络异常，请检查网络连接是否正常')
  await app.tap('确认兑换') // its figures didn't come either: they do now, and nothing is sent
  await app.see('当前米粒:660')
  expect(app.top().querySelector<HTMLInputElement>('input')!.value).toBe('0')
  expect(app.received('/openapi/user1/miliTransfer').map(({ num }) => num)).toEqual(['3'])
})

test('a day without an answer has no total either', async () => {
  const app = await openApp('/pages/vobeiGanen/vobeiGanen', { as: me })
  await app.see('已到账')
  const total = () => app.top().querySelector('.period-totals')!.textContent
  // Rules out a total that was 0 from the start, which would make the last check pass without
  // proving anything.
  expect(total()).not.toBe('感恩奖励￥0')
  app.spoil('/openapi/user1/thanksAwardList', { broken: 'lost' })
  await app.tap(app.received('/openapi/user1/thanksAwardList')[0]!.date!)
  // The last column holds the days, and its first item is the 1st, which the final check on the
  // date confirms.
  const [day] = [...app.top().querySelectorAll('.van-picker-column')].slice(-1)
  day!.querySelector<HTMLElement>('.van-picker-column__item')!.click()
  await app.tap('确认')
  await vi.waitFor(() => expect(total()).toBe('感恩奖励￥0'))
  expect(app.received('/openapi/user1/thanksAwardList')[1]!.date).toMatch(/-01$/)
})

test('a tap on the chosen kind of commission asks for it again', async () => {
  const app = await openApp('/pages/vobeiOrder/vobeiOrder?type=7', { as: me })
  for (const taps of [1, 2]) {
    await app.tap('区域代理奖励') // opens the menu
    app.top().querySelector<HTMLElement>('[role=menuitem].chosen')!.click()
    // One request from opening the page plus one for each tap, although the chosen kind stays the
    // same.
    await vi.waitFor(() => expect(app.received('/openapi/user/vobeiFrozenMoneyBill')).toHaveLength(1 + taps))
  }
  expect(app.received('/openapi/user/vobeiFrozenMoneyBill').map(({ type }) => type)).toEqual(['7', '7', '7'])
})

test('only the conditions of the number last asked about count', async () => {
  const app = await openApp('/pages/fenhongjihuo/fenhongjihuo', { as: me })
  await app.see('余额不少于 100 元')
  // The number goes from 1 to 3. The question for 2 is held while the one for 3 is answered with
  // 300; once released, the older answer must not put 200 in its place.
  const goOn = app.hold('/openapi/user1/liancActivatePage')
  app.top().querySelector<HTMLElement>('.van-stepper__plus')!.click()
  app.top().querySelector<HTMLElement>('.van-stepper__plus')!.click()
  await app.see('余额不少于 300 元')
  goOn()
  await app.settle()
  await app.see('余额不少于 300 元')
})

test('shares whose activation was heard without an answer are activated once', async () => {
  const app = await openApp('/pages/fenhongjihuo/fenhongjihuo', { as: me })
  await app.see('余额不少于 100 元')
  // Read before the activation, as the difference shows how often it was charged: 100 means once,
  // 200 would mean twice.
  const before = app.member!.balances.cash
  app.spoil('/openapi/user1/liancActivate', { broken: 'unheard' })
  await app.tap('确认激活')
  await app.see('确认激活吗？')
  await app.tap('确定')
  await app.see('新激活份额') // in the form's place
  expect(before - app.member!.balances.cash).toBe(100)
})

test('an activated city stays busy until the new list is there', async () => {
  const app = await openApp('/pages/fenhongJihuoCity/fenhongJihuoCity', { as: me })
  await app.see('西湖区')
  // Set after the first list has arrived, so it delays the one that follows the activation. The
  // click in between meets a city that is still shown though already activated, and must send
  // nothing.
  const goOn = app.hold('/openapi/user1/liancCityActivatePage')
  await app.tap('确认激活')
  await app.see('激活成功')
  await app.tap('确定')
  await app.miss('激活成功')
  const busy = await app.see('确认激活')
  busy.click()
  goOn()
  await app.miss('西湖区')
  expect(app.received('/openapi/user1/liancCityActivate')).toHaveLength(1)
})

test('a number that was typed is judged when its field is left', async () => {
  const app = await openApp('/pages/fenhongjihuo/fenhongjihuo', { as: '13900000002' })
  await app.see('余额不少于 100 元')
  for (let tap = 0; tap < 6; tap++) app.top().querySelector<HTMLElement>('.van-stepper__plus')!.click()
  await app.see('未满足条件')
  const input = app.top().querySelector('input')!
  input.value = '2'
  // Setting `value` from a script fires no events, so typing and leaving the field are both
  // dispatched by hand. Two shares then ask for 200 instead of the sum for seven.
  input.dispatchEvent(new Event('input'))
  input.dispatchEvent(new Event('blur'))
  await app.miss('未满足条件')
  await app.see('余额不少于 200 元')
})

test('posters that fail after a referrer was bound can be asked for again', async () => {
  const app = await openApp('/pages/vobeiHaibao/vobeiHaibao', { as: '13600000001' })
  await app.tap('填写推荐码')
  await app.type('请填写介绍人的推荐码', 'HC8620')
  // Spoiled only now, so that the refusal hits the posters asked for after the binding and not
  // those of the opening page.
  app.spoil('/openapi/user/posterList', { code: 1, msg: '海报维护中' })
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  await app.see('海报维护中')
  await app.tap('确定')
  await app.tap('重新连接')
  await app.see('下载海报')
})

test('a province is added alone: nothing below it is asked for or sent', async () => {
  const app = await openApp('/pages/fenhongCity/fenhongCity?type=2', { as: me })
  // Type 1 goes down to the district and needs three columns, type 3 stops at the province and
  // needs one. The number of ids sent must equal the number of columns.
  for (const [region_type, level] of [
    ['1', 3],
    ['2', 2],
    ['3', 1],
  ] as const) {
    await app.tap('添加城市')
    await vi.waitFor(() => expect(app.top().querySelectorAll('.van-picker-column')).toHaveLength(level))
    await app.tap('确定')
    await app.see('添加成功')
    await app.tap('确定')
    const sent = app.received('/openapi/regionPartner/selectRegionArea').at(-1)!
    expect(sent.region_type).toBe(region_type)
    expect([sent.province_id, sent.city_id, sent.district_id].filter(Boolean)).toHaveLength(level)
    await app.miss('添加成功')
  }
  await app.see('不可选择城市')
})

test('a packet closed too early is still the one that is claimed, and leaves the next one open', async () => {
  const app = await openApp('/pages/hongbao/hongbao', { as: me })
  await app.see('待领取')
  const marks = () => [...app.top().querySelectorAll<HTMLElement>('button.mark')]
  await vi.waitFor(() => expect(marks().length).toBeGreaterThan(2))
  const [first, second] = marks()
  first!.click()
  // Holds the claim of the first packet while its dialog is closed and the second one opened. The
  // late answer has to change the first mark and leave the second as it was.
  const goOn = app.hold('/openapi/user1/getLuckyRedenvelope')
  await app.tap('开')
  await app.tap('关闭')
  second!.click()
  goOn()
  await app.see('恭喜您!')
  await vi.waitFor(() => expect(first!.isConnected).toBe(false))
  expect(second!.textContent).toContain('待领取')
  await app.see('恭喜您!')
  expect(app.received('/openapi/user1/getLuckyRedenvelope')).toHaveLength(1)
})

test('a claimed packet stays so, though an older list comes late', async () => {
  const app = await openApp('/pages/hongbao/hongbao', { as: me })
  await app.see('待领取')
  const marks = () => [...app.top().querySelectorAll('.mark')].map((mark) => mark.textContent)
  await vi.waitFor(() => expect(marks().length).toBeGreaterThan(2))
  // The list is answered with the state before the claim but doesn't arrive until `arrive` is
  // called. By then the packet is claimed, and the old list must not make it claimable again.
  const arrive = app.holdAnswer('/openapi/user1/luckyRedenvelopeList')
  await app.leave()
  app.top().querySelector<HTMLElement>('button.mark')!.click()
  await app.see('恭喜您!')
  await app.back() // closes it
  await app.miss('恭喜您!')
  app.top().querySelector<HTMLElement>('button.mark')!.click()
  await app.tap('开')
  await app.miss('恭喜您!')
  await app.see('已领取')
  arrive()
  await app.settle()
  expect(marks()).toContain('已领取')
})
