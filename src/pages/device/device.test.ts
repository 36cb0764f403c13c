/*
 * Drives the machine, card and binding pages as a member would and checks both the text on the
 * page and the requests that went out. An answer is spoiled or retold before the step that asks
 * for it, since the page must meet it on its way. Tests that wait for polls run on fake timers,
 * which have to be on before the page opens and are taken back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

const rich = '13900000002' // has a card
const page = (id: string) => `/pages/QLViotDetails/QLViotDetails?deviceId=${id}`
/**
 * Machines by how they act here: the first confirms a start at the third question, the second
 * never does, the third already runs when the page opens, and the last has to be bound before use.
 */
const [atThird, never, busy, unbound] = ['QJ2406180027', 'QJ2406180028', 'QJ2406180030', 'QJ2406180032']
const count = (app: Awaited<ReturnType<typeof openApp>>, name: string) => app.received(`/openapi/device/${name}`).length

afterEach(() => vi.useRealTimers())

/**
 * Goes from opening the page to the one `startWork` request. Time also moves on by itself, so that
 * waiting for the page still works under fake timers.
 */
async function start(id: string, uses = '1次') {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const app = await openApp(page(id), { as: rich })
  await app.tap('立即使用')
  await app.tap(uses)
  await app.tap('确认使用')
  await vi.waitFor(() => expect(count(app, 'startWork')).toBe(1))
  return app
}

test('two uses: the start is awaited, also under another screen, the second begins by itself, and the end is told once', async () => {
  const app = await start(atThird, '2次')
  // A start is asked about every 2000 ms, so 2100 covers one question. The next 2000 pass under
  // another screen and 2000 more after the return: three in all, which shows that the poll went on
  // while hidden.
  await vi.advanceTimersByTimeAsync(2100)
  expect(count(app, 'workState')).toBe(1)
  await navigateTo('/pages/aboutus/aboutus')
  await vi.advanceTimersByTimeAsync(2000)
  await app.back()
  await vi.advanceTimersByTimeAsync(2000)
  expect(count(app, 'workState')).toBe(3)
  await vi.advanceTimersByTimeAsync(1600)
  await app.see('剩余时间获取中')
  // The remaining time is polled every 20 seconds; the next answer replaces the notice with
  // minutes.
  await vi.advanceTimersByTimeAsync(20_000)
  await app.see('设备使用中')
  expect(app.top().querySelector('.minutes')!.textContent).toMatch(/[1-4]/)

  // When the first use is up, the page renews the record. With that answer lost it counts as
  // stale, and the next turn of the time poll asks for it again. The uses still left then set off
  // `awaitStart`, hence more `workState` questions without another `startWork`.
  app.spoil('/openapi/device/device', { broken: 'lost' }) // the record that tells of the second use
  await vi.advanceTimersByTimeAsync(90_000)
  await vi.waitFor(() => expect(count(app, 'workState')).toBeGreaterThan(3))
  await vi.advanceTimersByTimeAsync(110_000)
  await app.see('使用已结束')
  await app.tap('确定')
  await app.see('已完成')
  expect(count(app, 'startWork')).toBe(1)
})

test('a start that never works is given up after six questions', async () => {
  const app = await start(never)
  // Six questions 2 seconds apart take 12 seconds; the sixth refusal gives up. The further 10
  // seconds would hold five more if the poll hadn't ended.
  await vi.advanceTimersByTimeAsync(14_000)
  await app.see('设备启动失败，请观察设备是否被占用或设备状态是否异常')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(count(app, 'workState')).toBe(6)
})

test('after a start whose answer was lost the machine itself says how to go on', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const app = await openApp(page(atThird), { as: rich })
  await app.tap('立即使用')
  // Here the request counts, but its answer doesn't arrive. A failure without a code marks the
  // record as stale, so the next tap loads it before deciding anything.
  app.spoil('/openapi/device/startWork', { broken: 'unheard' })
  app.spoil('/openapi/device/device', { broken: 'lost' })
  await app.tap('确认使用')
  await app.tap('确定')
  await app.tap('立即使用') // asks for the record, nothing else
  // Three questions at 2 second steps need 6 seconds, so 7 are enough for this machine to be
  // confirmed.
  await vi.advanceTimersByTimeAsync(7000)
  await app.see('设备使用中')
  expect(count(app, 'startWork')).toBe(1)
})

test('a machine that has to be bound first asks for it at each try', async () => {
  const app = await openApp(page(unbound), { as: rich })
  await app.tap('去绑定')
  await vi.waitFor(() => expect(app.top().dataset.route).toContain('qingjiMy'))
  await app.back()
  // The notice opens by itself only once per page; after that `whenIdle` brings it up at each tap
  // and doesn't go on to the choice of uses.
  await app.tap('立即使用')
  await app.see('该设备还没有绑定，请先绑定')
  expect(app.top().textContent).not.toContain('选择次数')
})

/** The page of a machine of which the operator's record says something else. */
async function openWith(id: string, facts: object) {
  // Another page comes first, so that the changed record is in place before the machine's page
  // asks for it.
  const app = await openApp('/pages/aboutus/aboutus', { as: rich })
  app.retell<object>('/openapi/device/device', (machine) => ({ ...machine, ...facts }))
  await navigateTo(page(id))
  return app
}

test('a machine without a record still leads to its binding', async () => {
  const app = await openWith(unbound, { device: [] })
  await app.tap('去绑定')
  await vi.waitFor(() => expect(app.top().dataset.route).toContain('qingjiMy'))
  await app.back()
  await app.see('该设备还没有绑定，请先绑定')
  await app.see('去绑定')
})

test('nothing is started without a number of uses', async () => {
  const app = await openWith(atThird, { usageCount: [] })
  await app.tap('立即使用')
  expect(await app.see('确认使用')).toHaveProperty('disabled', true)
})

test.each([
  ['a session that has run out opens the login', 107, '密码登录'],
  ['a refusal is told once', 1, '设备不存在'],
])('while the time is watched, %s', async (_, code, text) => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const app = await openApp(page(busy), { as: rich })
  await app.see('设备使用中')
  // A running machine is asked for its time at once, not after the first 20 seconds. The spoiled
  // answer is therefore the second one, and a refusal with a code ends the poll: the count stays
  // at 2 for another minute.
  await vi.waitFor(() => expect(count(app, 'workTime')).toBe(1))
  app.spoil('/openapi/device/workTime', { code, msg: '设备不存在' })
  await vi.advanceTimersByTimeAsync(20_000)
  await app.see(text)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(count(app, 'workTime')).toBe(2)
})

test('a card whose answer was lost is looked up among the cards', async () => {
  const app = await openApp('/pages/QLVcardBag/QLVcardBag', {
    as: '13805716620',
    prepare: ({ shop }) => void shop.modules.push('balancePay'),
  })
  await app.tap('月卡')
  await app.tap('购买')
  await app.tap('余额支付')
  app.spoil('/openapi/device/cardOrder', { broken: 'unheard' })
  await app.tap('确认支付')
  await app.see('待使用')
  expect(app.top().dataset.route).toBe('pages/QLVmyCard/QLVmyCard')
  expect(count(app, 'cardOrder')).toBe(1)
})

test('a machine is bound in the name of whoever opens the page anew', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: rich })
  const { userSid } = app.globalData
  app.globalData.userSid = '' // only the phone's storage knows it yet
  await navigateTo('/pages/qingjiBinding/qingjiBinding')
  await app.type('设备编号', unbound)
  await app.tap('确认')
  await app.tap('确定')
  await app.see('绑定成功')
  expect(app.received('/openapi/device/bandDevice')).toMatchObject([{ userSid }])
})

test('a use that names neither card nor remark says nothing of them', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: rich })
  // Null remark and card leave no label behind. A consumption of `0.00` is left out as well, while
  // 12.5 is shown as `消耗12.5`.
  const use = { deviceid: 'QJ1', state: 2, create_time: '2024-06-18', remark: null, card_id: null }
  const useRecord = [
    { ...use, id: 1, mili: '0.00' },
    { ...use, id: 2, mili: 12.5 },
  ]
  app.retell('/openapi/device/myrecord', () => ({ useRecord }))
  await navigateTo('/pages/QLVrecord/QLVrecord')
  await app.see('12.5')
  expect([...app.top().querySelectorAll('.facts')].map(({ textContent }) => textContent.replace(/\s/g, ''))).toEqual([
    '单号1设备QJ1状态已完成时间2024-06-18',
    '单号2设备QJ1状态已完成消耗12.5时间2024-06-18',
  ])
})

test('after a binding whose answer was lost, the list tells that it counted', async () => {
  const app = await openApp('/pages/qingjiBinding/qingjiBinding', { as: rich })
  await app.type('设备编号', unbound)
  app.spoil('/openapi/device/bandDevice', { broken: 'unheard' })
  await app.tap('确认')
  await app.see('绑定后不能更改')
  await app.tap('确定')
  await app.see('网络异常')
  await app.tap('确定')
  await app.see('绑定时间')
  expect(app.top().dataset.route).toContain('qingjiMy')
})
