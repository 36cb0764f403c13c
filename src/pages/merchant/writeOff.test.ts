/*
 * Walks through activities, redemption codes and the card in a staged app, and judges each walk by
 * the text on screen and by the requests the operator received. A test opens a screen as some
 * member and, where it needs trouble, spoils an answer just before the tap that asks for it.
 * Requests are counted because a second one would be the real damage: a code made twice, or a use
 * of the card taken twice. Most waits are for text, since the screens change only after their
 * answers have come.
 */
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
const merchant = '13900000002'
/**
 * The path is matched by its end, so a short name such as `userHome` is enough.
 */
const callsOf = (app: App, path: string) => app.operator.received.filter((call) => call.path.endsWith(path))
/**
 * Goes to the operator directly, past the screens, and returns only the `result` of the answer.
 */
const ask = async (app: App, path: string) => {
  const response = await app.operator.app.request(`http://shop/openapi/blackCard/${path}`)
  return (await response.json()).result
}
/**
 * The protocol screen stays beneath the activity, so that `back` has somewhere to land. With an
 * empty list, `at(-1)` would be undefined and the test would end here.
 */
async function openActivity(as: string) {
  const app = await openApp('/pages/shopProtocol/shopProtocol', { as })
  const { dataList } = await ask(app, 'nearbyActivity')
  await navigateTo(`/pages/heiKaActivityDetailByClient/heiKaActivityDetailByClient?id=${dataList.at(-1).id}`)
  return app
}

test('a code that is shown stays the same until it is redeemed; the next one is fresh', async () => {
  const app = await openActivity(merchant)
  await app.tap('参与活动')
  await app.see('请出示码给商家核销')
  await vi.waitFor(() => expect(app.top().querySelector('[alt="核销码"]')).toBeTruthy())
  const { appShown } = await import('@/kit/life')
  appShown.value = false // the phone sleeps
  // Vue gathers the changes of one tick, so without this pause false and true would cancel out and
  // no watcher would notice the return.
  await nextTick()
  appShown.value = true
  // A second `userHome` proves that the screen did refresh; only then does the single
  // `joinActivity` below mean that the code was kept.
  await vi.waitFor(() => expect(callsOf(app, 'userHome').length).toBeGreaterThan(1))
  expect(callsOf(app, 'joinActivity')).toHaveLength(1)
  await vi.waitFor(() => expect(callsOf(app, 'getScanState').length).toBeGreaterThan(0))
  const { id } = callsOf(app, 'getScanState')[0]!.fields
  // Either character would cut a query short if it were sent unencoded, so finding one here shows
  // that the id arrived whole.
  expect(id).toMatch(/[&#]/)

  const userSid = [...app.operator.shop.sessions.keys()][0]!
  const body = new URLSearchParams({ id: id!, userSid })
  await app.operator.app.request('http://shop/openapi/blackCard/confirmScan', { method: 'POST', body })
  await app.see('核销成功')
  await app.tap('确定')
  await app.tap('参与活动')
  await vi.waitFor(() => expect(callsOf(app, 'joinActivity')).toHaveLength(2))
})

test('whoever declines the card leaves the activity, too', async () => {
  const app = await openActivity('13600000001')
  await app.see('黑卡会员')
  // One step back has to reach the protocol screen, although the activity was opened in between.
  await app.back()
  await app.see('开店协议')
})

test('a code that the operator no longer takes says so, and the next one is fresh', async () => {
  const app = await openActivity(merchant)
  await app.tap('参与活动')
  app.spoil('/openapi/blackCard/getScanState', { code: 1, msg: '核销码已过期' })
  await app.see('核销码已过期')
  await app.tap('确定')
  await app.miss('请出示码给商家核销')
  await app.tap('参与活动')
  await vi.waitFor(() => expect(callsOf(app, 'joinActivity')).toHaveLength(2))
})

test('after a lost answer the merchant sees that the code was redeemed', async () => {
  const app = await openApp('/pages/shopProtocol/shopProtocol', { as: merchant })
  const body = new URLSearchParams({ userSid: app.globalData.userSid })
  const { activityList } = await ask(app, `myActivityList?type=1&${body}`)
  body.set('id', activityList[0].id)
  const made = await app.operator.app.request('http://shop/openapi/blackCard/joinActivity', { method: 'POST', body })
  // The code may hold `&` or `#`, and the page would receive only its beginning if it weren't
  // encoded.
  const code = encodeURIComponent((await made.json()).result.id)
  await navigateTo(`/pages/heiKaActivityDetailByServe/heiKaActivityDetailByServe?id=${code}`)
  app.spoil('/openapi/blackCard/confirmScan', { broken: 'unheard' })
  await app.tap('立即核销')
  await app.tap('确定')
  await app.see('已参与')
})

test('a use is looked up before the next one, though two answers got lost', async () => {
  const app = await openApp('/pages/offlineCard/offlineCard', { as: merchant })
  await app.tap('立即使用')
  await app.type('请输入店家编号进行核销', 'TY8621')
  app.spoil('/openapi/experienceStore/useCard', { broken: 'unheard' })
  // The use counts but its answer is lost, and so is the lookup after it. The next confirmation
  // may therefore only look up again, as another `useCard` would take a second use.
  app.spoil('/openapi/experienceStore/index', { broken: 'lost' })
  await app.tap('确认')
  await app.tap('确定')
  await app.tap('确认') // asks how many are left, nothing else
  await app.see('剩余7次')
  await app.miss('我要核销')
  expect(callsOf(app, 'useCard')).toHaveLength(1)
})

test('without a position the card and its records are there all the same', async () => {
  const app = await openApp('/pages/heiKaInfo/heiKaInfo', { as: merchant })
  await app.see('无法获取你的位置')
  await app.see('有效期至')
  expect(callsOf(app, 'nearbyActivity')).toHaveLength(0)
  await app.tap('我的')
  await app.see('参与记录')
  await vi.waitFor(() => expect(callsOf(app, 'myJoinActivity')).toHaveLength(1))
})

test('once the position was known, the activities around it stay', async () => {
  const getCurrentPosition = vi.fn<Geolocation['getCurrentPosition']>((found) =>
    found({ coords: { latitude: 30.27, longitude: 120.15 } } as GeolocationPosition),
  )
  vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({ getCurrentPosition } as unknown as Geolocation)
  const app = await openApp('/pages/heiKaInfo/heiKaInfo', { as: merchant })
  await app.see('去看看')
  // Code 2 means that the position is unavailable. The list must still be requested a second time
  // and stay in view, though no new position came.
  getCurrentPosition.mockImplementation((_, failed) => failed?.({ code: 2 } as GeolocationPositionError))
  await navigateTo('/pages/shopProtocol/shopProtocol')
  await app.back()
  await vi.waitFor(() => expect(getCurrentPosition).toHaveBeenCalledTimes(2))
  await vi.waitFor(() => expect(callsOf(app, 'nearbyActivity')).toHaveLength(2))
  await app.see('去看看')
})
