/*
 * Takes agents and members through regional agencies, squads and sums that are still empty.
 * Several tests let an action reach the server and lose its answer: the page then has to find out
 * what became of it, tell the member, and not send it twice. The operator's list of received calls
 * is the proof.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

const agent = '13900000002'
type App = Awaited<ReturnType<typeof openApp>>
const countOf = (app: App, path: string) => app.operator.received.filter((call) => call.path === path).length
const getField = (app: App, placeholder: string) => {
  // The value stands unquoted in the selector, so a placeholder with a space in it would make the
  // query throw.
  const field = app.top().querySelector<HTMLElement>(`[placeholder=${placeholder}]`)
  if (!field) throw new Error(`No field "${placeholder}"`)
  return field
}

test('a region picked for one level doesn’t stand for a deeper one', async () => {
  const app = await openApp('/pages/regionalAgentApply/regionalAgentApply', { as: agent })
  await app.tap('省级代理')
  await app.tap('地区')
  await app.see('标红的地区代理已被申请')
  await app.tap('确定')
  await app.miss('标红的地区代理已被申请')
  await app.tap('区级代理')
  // `getField` throws until the field asks for all three parts, and `waitFor` tries again until it
  // doesn't.
  await vi.waitFor(() => getField(app, '请选择省市区'))
  await app.tap('提交申请')
  await app.see('请选择地区')
  // The province that was confirmed before must not be sent as a district: the page complains
  // before any request goes out.
  expect(countOf(app, '/openapi/RegionPartner/selectRegion')).toBe(0)
})

test('an application whose answer was lost gives way to the news that it is being handled', async () => {
  const path = '/openapi/RegionPartner/selectRegion'
  const app = await openApp('/pages/regionalAgentApply/regionalAgentApply?type=3', {
    as: agent,
    // With `unheard` the server does its work and the answer is dropped, unlike `lost`, where the
    // request has no effect.
    prepare: ({ next }) => next(path, { broken: 'unheard' }),
  })
  await app.see('提交申请')
  getField(app, '请选择省份').click()
  await app.tap('浙江省')
  await app.tap('确定')
  await app.miss('标红的地区代理已被申请')
  await app.tap('提交申请')
  await app.tap('确定')
  // The second confirmation meets an application that already exists, so the page tells its state
  // and does not apply again.
  await app.see('您的区域代理申请正在处理中')
  expect(countOf(app, path)).toBe(1)
})

test('a region whose activation lost its answer is told as active', async () => {
  const path = '/openapi/regionPartner/activeRegion'
  const app = await openApp('/pages/dailiJihuoCity/dailiJihuoCity', {
    as: agent,
    prepare: ({ next }) => next(path, { broken: 'unheard' }),
  })
  await app.tap('选择激活省份')
  await app.tap('浙江省')
  await app.tap('宁波市')
  await app.tap('确定')
  await app.see('浙江省宁波市')
  await app.tap('立即激活')
  await app.tap('确定')
  await app.see('激活成功')
  expect(countOf(app, path)).toBe(1)
})

test('a squad whose opening lost its answer is paid once, and gets its name', async () => {
  const opening = '/openapi/majiaTeam/createTeam'
  const app = await openApp('/pages/zhandui/zhandui', {
    as: '15988123047',
    prepare: ({ shop, next }) => {
      shop.members[1]!.balances.gold = 100
      next(opening, { broken: 'unheard' })
    },
  })
  await app.tap('立即激活')
  await app.tap('确定')
  await app.see('战队名称')
  // A repeated call could charge the member twice, hence the exact count.
  expect(countOf(app, opening)).toBe(1)
})

test('a squad keeps the name that was typed, and only times that may be set go out', async () => {
  const app = await openApp('/pages/zhanduiEdit/zhanduiEdit', { as: agent })
  await app.type('请输入战队名称', '草原战队')
  await app.tap('确认')
  await app.see('修改成功')
  const { fields } = app.operator.received.find(({ path }) => path.endsWith('updateTeamInfo'))!
  expect(fields.title).toBe('草原战队')
  // `time_list` travels as a JSON string inside the form fields; the entries with ids 1 and 3 are
  // the ones that may go out.
  expect(JSON.parse(fields.time_list!)).toEqual([
    { id: 1, act_begin_time: 0 },
    { id: 3, act_begin_time: '2027-01-15 20:30' },
  ])
})

test.each([
  ['dailiMine', '待结算￥0'],
  ['zhanduiMyTeam', '团队业绩：￥0'],
  ['xingyunDuihuanvomi', '当前可兑换令牌数:0'],
])('where the server has nothing to add up yet, %s says 0', async (screen, sum) => {
  // The app starts on a page that doesn't matter here, so that the replaced `fetch` is in place
  // before the screen asks for its sums.
  const app = await openApp('/pages/aboutus/aboutus', { as: agent })
  // The real `fetch` is kept under another name; calling the global one inside the stub would call
  // the stub again.
  const ask = fetch
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    const text = await (await ask(url, init)).text()
    // Turns the three sums into null, whether they came as text or as a number:
    // `"totalToken":"12.5"` and `"totalToken":12.5` both become `"totalToken":null`. The rest of
    // the answer stays as it was.
    return new Response(text.replace(/"(frozen_money|team_order_amount|totalToken)":("[^"]*"|[\d.]+)/g, '"$1":null'))
  })
  await navigateTo(`/pages/${screen}/${screen}`)
  await app.see(sum)
})
