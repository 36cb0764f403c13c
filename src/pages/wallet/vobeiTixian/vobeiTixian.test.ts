/*
 * Checks withdrawals from the entry button to the shop's books: which screen the button leads to,
 * whom a scanned link signs out, and that a form keeps its fields and pays out once. The tests
 * steer the shop through settings, spoiled answers and direct requests, then compare the requests
 * received, the route on top and the member's balance.
 */
import { expect, test } from 'vitest'
import type { Operator } from '../../../../operator/core'
import { openApp } from '../../../../operator/testing/stage'

/** The member has signed already. */
async function sign({ app }: Operator, sid: string) {
  const post = (path: string, fields: Record<string, string> = {}) =>
    app.request(`http://shop${path}`, { method: 'POST', body: new URLSearchParams({ userSid: sid, ...fields }) })
  const identity = { real_name: '林晓梅', id_card: '330106199001011234', cellphone: '13805716620' }
  await post('/openapi/user/zhicunSignUp', identity)
  // Awaited one by one, so the three status questions reach the shop in order and after the
  // sign-up.
  for (let ask = 0; ask < 3; ask++) await post('/openapi/user/zhicunSignUpStatus')
}

test('what was typed outlasts a look into another app, and a withdrawal whose answer got lost is looked up', async () => {
  const app = await openApp('/pages/vobeiTixian/vobeiTixian', { as: '13805716620' })
  await sign(app.operator, app.globalData.userSid)
  await app.tap('银行卡')
  await app.type('请输入银行名称', '招商银行')
  await app.type('请输入银行卡帐号', '6222021202001234567')
  const { appShown } = await import('@/kit/life')
  // Counted before the app is hidden, so that a higher number later proves a fresh request. The
  // bank name and account typed above must survive that reload.
  const asked = app.received('/openapi/user/withDrawPage').length
  appShown.value = false
  await expect.poll(() => (appShown.value = true)).toBe(true)
  await expect.poll(() => app.received('/openapi/user/withDrawPage').length).toBeGreaterThan(asked)
  await app.type('请输入提现金额', '120.5')
  await app.tap('确认提现')
  // The holder's name was left out on purpose: the field's hint doubles as the message, and no
  // withdrawal is sent yet.
  await app.see('请输入开户人姓名')
  await app.tap('确定')
  await app.type('请输入开户人姓名', '林晓梅')
  await app.tap('确认提现')
  await app.type('请输入支付密码', '123456')
  // The shop carries out the withdrawal but its answer never arrives. One request and a balance of
  // 1268.50 - 120.50 = 1148 show that the app looked it up instead of sending it again.
  app.spoil('/openapi/User/withDraw', { broken: 'unheard' })
  await app.tap('确认')
  await app.see('审核中')
  expect(app.received('/openapi/User/withDraw')).toMatchObject([
    { type: '2', bank_name: '招商银行', account: '6222021202001234567', name: '林晓梅', money: '120.5' },
  ])
  expect(app.member!.balances.cash).toBe(1148)
})

test('a link made for another member signs the present one out, once', async () => {
  const link = '/pages/vobeiTixian/vobeiTixian?fromqr=1&code='
  const own = await openApp(`${link}HC8620`, { as: '13805716620' })
  await own.see('确认提现')
  expect(own.received('/common/brand/logout')).toHaveLength(0)

  // This code differs from the member's own, HC8620, so the check logs out and goes to the login
  // screen.
  const app = await openApp(`${link}HC8621`, { as: '13805716620' })
  await expect.poll(() => app.top().dataset.route).toBe('pages/login/login')
  expect(app.received('/common/brand/logout')).toHaveLength(1)
  const again = await openApp(`${link}HC8621`, { as: '13600000001' })
  await again.see('确认提现')
  expect(again.received('/common/brand/logout')).toHaveLength(0)
})

const form = '/pages/vobeiTixian/vobeiTixian'
// With third_withdraw_type 0 the agreement_status decides, with 1 the contract_state. A row
// without a target means that the button isn't offered at all.
test.each([
  [{ third_withdraw_type: '0', agreement_status: '0' }, form],
  [{ third_withdraw_type: '0', agreement_status: '2' }, '/pages/vobeiTixianAgreement/vobeiTixianAgreement'],
  [{ third_withdraw_type: '1', contract_state: '2' }, form],
  [{ third_withdraw_type: '1', contract_state: '0' }, '/pages/vobeiHuiyonggongSign/vobeiHuiyonggongSign'],
  [{ third_withdraw_type: '1', contract_state: '1' }, undefined],
])('with %o a withdrawal begins at %s', async (settings, target) => {
  const app = await openApp('/pages/vobeiMineNew/vobeiMineNew', {
    as: '13805716620',
    prepare: ({ shop }) => void Object.assign(shop.settings, settings),
  })
  await app.see('1268.50')
  const button = () => app.top().querySelector<HTMLElement>('.balance-buttons > .main')
  if (!target) return void (await expect.poll(button).toBeNull())
  button()!.click() // the providers haven't answered yet
  // Routes carry no leading slash, so it is cut from the target.
  await expect.poll(() => app.top().dataset.route).toBe(target.slice(1))
})
