/*
 * Checks the button, version, scan and share helpers with fixed inputs and expected results, and
 * the patch signature with a key pair made on the spot. The share test works on the shared
 * globalData and on a stub phoneShell that collects the messages, so the order of its settings and
 * calls decides what each message should look like.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { globalData } from '@/App'
import type { WxShare } from '@/kit/host'
import { getScanTarget } from './scan'
import { share } from './share'
import { getFanButtons, type AppIndex } from './startUp'
import { isSigned } from './patch'
import { compareVersions } from './version'

afterEach(() => delete window.phoneShell)

// The order of the result counts: the fourth record names picture 3 before 5 and still gives 5, 3,
// fxyouli, kefu. A commission_level of '0' keeps fxyouli out even with module 40.
test.each<[Partial<AppIndex>, string[]]>([
  [{ module_list: ['40'], commission_level: '0' }, []],
  [{ module_list: ['40'], commission_level: '1' }, ['fxyouli']],
  [{ module_list: ['68'], kf_image_url: 'k.png' }, ['kefu']],
  [{ fanbtn3_image_url: '3', fanbtn5_image_url: '5', kf_image_url: 'k' }, ['5', '3', 'fxyouli', 'kefu']],
])('floating buttons of %o', (record, expected) => {
  const buttons = getFanButtons(record as AppIndex)
  expect(buttons.map((button) => (button.type === 'custom' ? button.imgUrl : button.type))).toEqual(expected)
})

// `at` is the index of the first part that differs: 1.1.3 beside 1.2.0 differs at 1, beside 2 at
// 0. Equal versions and unreadable ones both give undefined.
test.each([
  ['1.1.3', '1.2.0', { at: 1, isOlder: true }],
  ['1.1.3', '1.1.4', { at: 2, isOlder: true }],
  ['1.1.3', '1.0.9', { at: 1, isOlder: false }],
  ['1.1.3', '2', { at: 0, isOlder: true }],
  ['1.1.3', '1.1.3', undefined],
  ['1.1.3', 'soon', undefined],
])('version %s beside %s', (own, published, difference) => {
  expect(compareVersions(own, published)).toEqual(difference)
})

test('a patch counts as ours only with its own signature', async () => {
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }
  const keys = await crypto.subtle.generateKey(algorithm, true, ['sign', 'verify'])
  const patch = new Blob(['patch 1.1.4'])
  const signature = new Blob([await crypto.subtle.sign(algorithm, keys.privateKey, await patch.arrayBuffer())])
  const spki = new Uint8Array(await crypto.subtle.exportKey('spki', keys.publicKey))
  // isSigned reads the key through atob, so the exported bytes have to be base64 here.
  const publicKey = btoa(String.fromCharCode(...spki))
  expect(await isSigned(patch, signature, publicKey)).toBe(true)
  expect(await isSigned(new Blob(['patch 1.1.5']), signature, publicKey)).toBe(false)
})

// A device goes before a path: the second text has both. Its A%2F7 is decoded to A/7 and encoded
// once by the address; encoding it twice would give A%252F7.
test.each([
  ['https://m.example/?h5path=pages%2Fgoods%2Fgoods%3FgoodsId%3D5&x=1', 'pages/goods/goods?goodsId=5'],
  ['https://m.example/?h5path=pages&deviceid=A%2F7', '/pages/QLViotDetails/QLViotDetails?deviceId=A%2F7'],
  ['hello', ''],
])('a scanned %s leads to %s', (text, target) => {
  expect(getScanTarget(text)).toBe(target)
})

test('shares name the member and the shared screen in each of their forms', async () => {
  const shared: WxShare[] = []
  window.phoneShell = { shareWx: async (message) => void shared.push(message) }
  Object.assign(globalData, { apiUrl: 'https://api.example', alias: '7', user_id: 12, userCode: 'HC12' })
  const goods = { path: 'pages/goods/goods', query: { recommend: 12, goodsId: 5 } }
  const link = 'https://api.example/mall/home/index?alias=7&recommend=12'

  globalData.appGlobalConfig.appShareType = 2
  await share(goods)
  await share({ scene: 'timeline' })
  globalData.appGlobalConfig.appShareType = 1
  await share(goods)
  await share({ path: 'pages/repay/repay', query: { id: 3 } })

  // With type 2 the screen travels in h5path, without the recommend that the link names already.
  // With type 1 it becomes a mini program path, where repay/repay turns into repay/index.
  expect(shared.map(({ scene, href, miniProgram }) => [scene, href, miniProgram?.path])).toEqual([
    ['chat', `${link}&_f=1&rcode=HC12&h5path=${encodeURIComponent('pages/goods/goods?&goodsId=5')}`, undefined],
    ['timeline', `${link}&_f=1&rcode=HC12`, undefined],
    ['chat', `${link}&rcode=HC12`, 'pages/goods/goods?recommend=12&goodsId=5'],
    ['chat', `${link}&rcode=HC12`, 'pages/repay/index?id=3'],
  ])
  const fail = vi.fn()
  delete window.phoneShell
  await share({ fail })
  expect(fail).toHaveBeenCalledOnce()
})
