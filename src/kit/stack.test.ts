/*
 * Drives the screen stack in an app opened by `openApp` and compares the open layers with the
 * browser's history, hash and title. Steps are awaited one by one where order matters, and started
 * together where quick taps or overlapping steps are tested. The last test needs no app: it sends
 * values through an address and back.
 */
import { expect, test } from 'vitest'
import { jump } from '@/common/utils/common/navigation'
import { openApp } from '../../operator/testing/stage'
import { buildAddress, parseAddress } from './address'
import { layers, navigateBack, navigateTo, redirectTo, top } from './stack'
import { rest } from './steps'

/**
 * Layers at place 0 are left out, so an open tab with nothing above it gives an empty list.
 */
const routes = () => layers.filter(({ place }) => place > 0).map(({ route }) => route.split('/')[1])
async function settle() {
  // `history.back()` returns before the browser has moved; without this pause `rest` could be
  // asked before the step has begun.
  await new Promise((resolve) => setTimeout(resolve, 30))
  await rest()
}

test('screens lie over the history: back, forward and the tabs agree', async () => {
  await openApp('/pages/mall/mall')
  await navigateTo('/pages/pingtai/pingtai')
  await navigateTo('/pages/agreementForUser/agreementForUser')
  expect(routes()).toEqual(['pingtai', 'agreementForUser'])
  await settle()
  expect(document.title).toBe('用户协议')

  history.back()
  await settle()
  expect(top.value?.route).toBe('pages/pingtai/pingtai')
  expect(document.title).toBe('关于平台')
  history.forward()
  await settle()
  expect(routes()).toEqual(['pingtai', 'agreementForUser'])

  await redirectTo('/pages/aboutus/aboutus')
  expect(routes()).toEqual(['pingtai', 'aboutus'])
  // The cart is a tab: going there drops both screens that lay above.
  await navigateTo('/pages/cart/cart')
  expect(routes()).toEqual([])
  expect(location.hash).toBe('#/pages/cart/cart')
  await navigateTo('/pages/pingtai/pingtai')
  // Five steps are more than there are screens to close; going back ends at the tab.
  await navigateBack(5)
  expect(top.value?.route).toBe('pages/cart/cart')
})

test('quick taps on the arrow go back by one screen', async () => {
  const app = await openApp('/pages/pingtai/pingtai')
  await navigateTo('/pages/agreementForUser/agreementForUser')
  await app.tapTwice('返回')
  await settle()
  expect(routes()).toEqual(['pingtai'])
})

test('two quick taps on a row that closes its list leave the screen below open', async () => {
  const app = await openApp('/pages/pingtai/pingtai', { as: '13805716620' })
  await navigateTo('/pages/addressList/addressList?isSelAddr=1')
  const row = await app.see('138')
  // Both clicks fall into one task, so the second arrives before the first can have closed the
  // list.
  row.click()
  row.click()
  await settle()
  expect(routes()).toEqual(['pingtai'])
})

test('what takes the place of a screen that is just being left lies one step above the next one', async () => {
  await openApp('/pages/pingtai/pingtai')
  await navigateTo('/pages/agreementForUser/agreementForUser')
  await navigateTo('/pages/loginByForget/loginByForget')
  // Kept before the steps start, since `top` changes once going back begins. Of three screens,
  // going back by 2 leaves `pingtai`; `aboutus` must land directly above it, so that one step back
  // reaches `pingtai` in the history too.
  const left = top.value!
  await Promise.all([navigateBack(2), redirectTo('/pages/aboutus/aboutus', left)])
  expect(routes()).toEqual(['pingtai', 'aboutus'])
  await navigateBack()
  await settle()
  expect([routes(), location.hash]).toEqual([['pingtai'], '#/pages/pingtai/pingtai'])
})

test('a covered screen keeps its state; two quick taps open one screen', async () => {
  const app = await openApp('/pages/login/login')
  await app.type('账号', '138')
  await Promise.all([1, 2].map(() => jump('/pages/agreementForUser/agreementForUser')))
  expect(routes().filter((route) => route === 'agreementForUser')).toHaveLength(1)
  await navigateBack()
  expect(app.top().querySelector<HTMLInputElement>('[autocomplete=username]')!.value).toBe('138')
})

test('a screen that was covered before it was ready loads anew when the member sees it', async () => {
  const app = await openApp('/pages/aboutus/aboutus', { as: '13805716620' })
  const loads = () => app.received('/openapi/user/fxCommiss').length
  // Started together, so `pingtai` covers the first screen before that is ready: one load at
  // first, a second on return.
  await Promise.all(['vobeiMine', 'pingtai'].map((name) => navigateTo(`/pages/${name}/${name}`)))
  await expect.poll(loads).toBe(1)
  await navigateBack()
  await expect.poll(loads).toBe(2)
})

// `pages/goods/login` joins two names that don't belong together, and `__proto__` is a key that
// plain objects inherit.
test.each(['pages/nowhere/nowhere', '/', 'https://example.com/', 'pages/goods/login', '__proto__', ''])(
  'an address that is no screen opens nothing: %s',
  async (address) => {
    await openApp('/pages/aboutus/aboutus')
    expect(await navigateTo(address)).toBe('unknown')
    expect(top.value?.route).toBe('pages/aboutus/aboutus')
  },
)

test('a screen gets its values exactly as they were', () => {
  const values = { name: '云雾 绿茶&100%', plus: 'a+b=c?', url: '/pages/goods/goods?goodsId=1' }
  // `none` may not come back as text: `toEqual` overlooks an undefined property, but not an empty
  // string.
  expect({ ...parseAddress(buildAddress('pages/goods/goods', { ...values, none: undefined })).query }).toEqual(values)
  // A lone `%` makes `decodeURIComponent` throw; the raw text has to survive.
  expect(parseAddress('/pages/x/x?broken=100%&id=5').query.broken).toBe('100%')
})
