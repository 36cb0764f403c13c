/*
 * Sends four different forms whose first request gets lost, and checks that the member lands on
 * the notice page beneath and can send the same thing again. Each row gives a name, the path of
 * the request, the address of the form and the steps that send it. The test goes through a row's
 * steps twice, with the loss set up ahead of the first pass.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
const submit = (app: App) => app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
beforeEach(() => void vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(true))

const forms: [string, string, (app: App) => string, (app: App) => unknown][] = [
  [
    'a code that upgrades the member',
    '/openapi/user1/useUpgradeCode',
    () => '/pages/jihuomaUpgrade/jihuomaUpgrade',
    async (app) => {
      await app.type('请输入激活码升级', 'HC-K7QZ-8120')
      submit(app)
    },
  ],
  [
    'an address to delete',
    '/openapi/address/del',
    (app) => `/pages/addressDetail/addressDetail?id=${app.member!.addresses[0]!.id}`,
    async (app) => {
      await app.tap('删除')
      await app.see('确定删除这个地址吗')
      await app.tap('确定')
    },
  ],
  [
    'a manager of live rooms',
    '/openapi/zhibo/addAssistant',
    () => '/pages/zhiboFangguanTianjia/zhiboFangguanTianjia',
    async (app) => {
      await app.type('手机号', '13900000002')
      submit(app)
    },
  ],
  [
    'a film to delete',
    '/openapi/dianbo/delVideo',
    () => '/pages/dianboPersonVideo/dianboPersonVideo?videoId=71000',
    async (app) => {
      await app.tap('删除')
      await app.see('确定要删除吗')
      await app.tap('确定')
    },
  ],
]

test.each(forms)(
  'what never arrived is sent again after a look at the screen below: %s',
  async (_, path, address, send) => {
    const app = await openApp('/pages/notice/notice', { as: '13805716620' })
    await app.see('端午')
    app.spoil(path, { broken: 'lost' })
    await navigateTo(address(app))
    await send(app)
    await app.see('网络异常')
    await app.tap('确定')
    // The form has to be gone before it is opened anew, or the second pass could act on the old
    // one.
    await vi.waitFor(() => expect(app.top().dataset.route).toBe('pages/notice/notice'))
    await navigateTo(address(app))
    await send(app)
    // The lost request is counted too, so one from each pass makes two.
    await vi.waitFor(() => expect(app.received(path)).toHaveLength(2))
  },
)
