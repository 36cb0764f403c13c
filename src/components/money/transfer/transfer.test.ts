/*
 * Plays transfers between members through the real form, from typing the phone to the ledger, with
 * answers that are held back, refused or lost on the way. The tests guard two things above all:
 * money goes to the holder of the phone that stands in the field when the form is sent, and one
 * intended transfer is booked once. Requests are counted on the server's side, since the screen
 * alone can't show a double booking.
 */
import { expect, test } from 'vitest'
import type { Currency } from '../../../../operator/book'
import { openApp } from '../../../../operator/testing/stage'

const friend = '15988123047'
const phoneField = '请输入转账接收方手机'

const members: [screen: string, path: string, field: string, hint: string, currency: Currency, ledger: string][] = [
  ['vobeiAccounts', 'user1/transferMoney', 'money', '请输入金额', 'cash', 'vobeiMoneyDetail'],
  ['vomiTransfer', 'user1/transferMili', 'money', '请输入数量', 'mili', 'vomiMoneyDetail'],
  ['vojinAccounts', 'user1/transferGold', 'gold', '请输入金额', 'gold', 'vojinBillList'],
  ['xingyunWeizhangTransfer', 'luckyGroupBuy/transferBadgeNum', 'money', '请输入金额', 'badge', 'xingyunWeizhang'],
  ['voyouAccounts', 'user1/transferCommission', 'money', '请输入金额', 'commiss', 'yueBillList'],
]
test.each(members)(
  '%s sends once, also when the answer gets lost',
  async (screen, path, field, hint, currency, ledger) => {
    const app = await openApp(`/pages/${screen}/${screen}`, { as: '13805716620' })
    // Read before sending, because the booking changes the member's balances.
    const before = app.member!.balances[currency]
    await app.type(phoneField, friend)
    await app.type(hint, '2')
    // The server does book this transfer, as the balance below shows; only its answer never
    // arrives.
    app.spoil(`/openapi/${path}`, { broken: 'unheard' })
    await app.tap('确认转账')
    await app.see('不支持退回')
    await app.tap('确定')
    // Cash alone asks for the payment password after the question.
    if (currency === 'cash') {
      await app.miss('不支持退回')
      await app.type('请输入支付密码', '123456')
      await app.tap('确认')
    }
    await expect.poll(() => app.top().dataset.route).toBe(`pages/${ledger}/${ledger}`)
    await app.see('转给 山里的阿禾')
    // The array must match in length too, so a second request would fail here.
    expect(app.received(`/openapi/${path}`)).toMatchObject([{ to_uid: '8621', [field]: '2' }])
    expect(app.member!.balances[currency]).toBe(before - 2)
  },
)

test('a missing phone is asked for on the way to the next field, and nowhere else', async () => {
  const app = await openApp('/pages/xingyunKeyTransfer/xingyunKeyTransfer', { as: '13805716620' })
  await app.see('转账数量')
  const [phone, amount] = app.top().querySelectorAll('input')
  // Leaving the field for nowhere or for the submit button must stay silent; only the move to the
  // amount, further down, brings up the reminder.
  for (const relatedTarget of [null, app.top().querySelector('[type=submit]')])
    phone!.dispatchEvent(new FocusEvent('blur', { relatedTarget }))
  await app.tap('确认转账')
  await app.see('接收方用户不存在')
  await app.tap('确定')
  phone!.dispatchEvent(new FocusEvent('blur', { relatedTarget: amount! }))
  await app.see('请输入接收方手机号')
})

test('the money goes to whoever has the phone that stands there at the end', async () => {
  const app = await openApp('/pages/vojinAccounts/vojinAccounts', { as: '13805716620' })
  await app.tap('确认转账')
  await app.see('请输入接收方手机号')
  await app.tap('确定')

  await app.type('请输入金额', '5')
  await app.type(phoneField, friend)
  app.top().querySelector<HTMLInputElement>('input')!.dispatchEvent(new Event('blur'))
  await app.see('山里的阿禾')
  // A changed phone must remove the recipient found for the former one, or the money could go to
  // the wrong member.
  await app.type(phoneField, '13812345678')
  await app.miss('山里的阿禾')
  await app.tap('确认转账')
  await app.see('该手机号还没有注册会员')
  await app.tap('确定')
  // The first tap told the server's reason; the second, with the phone unchanged, gives the form's
  // own text.
  await app.tap('确认转账')
  await app.see('接收方用户不存在')
  await app.tap('确定')

  await app.type(phoneField, '13600000001')
  await app.tap('确认转账')
  await app.see('不支持退回')
  await app.tap('确定')
  await app.see('转账成功')
  expect(app.received('/openapi/user1/transferGold').map(({ to_uid }) => to_uid)).toEqual(['8622'])
})

test('a login in between, or an answer that names nobody, leaves the form at work', async () => {
  const app = await openApp('/pages/vojinAccounts/vojinAccounts', { as: '13805716620' })
  await app.type(phoneField, friend)
  await app.type('请输入金额', '5')
  // Ending all sessions makes the next tap lead to the login. Afterwards the form must still hold
  // the phone and amount, as nothing is typed again.
  app.operator.shop.sessions.clear()
  await app.tap('确认转账')
  await app.signIn()
  await expect.poll(() => app.top().dataset.route).toBe('pages/vojinAccounts/vojinAccounts')
  await app.tap('确认转账')
  await app.see('不支持退回')
  await app.tap('取消')
  await app.miss('不支持退回')

  app.spoil('/openapi/user/verifyPhone', { broken: 'empty' })
  await app.type(phoneField, '15900000000')
  await app.tap('确认转账')
  await app.see('接收方用户不存在')
})

test.each([
  ['after that', undefined],
  ['over the new form', undefined],
  ['over the new form, and gets lost', 'unheard'],
  ['before that, and gets lost', 'unheard'],
] as const)(
  'a transfer that is left on its way and made again counts once; its answer comes %s',
  async (when, broken) => {
    const app = await openApp('/pages/vojinIndex/vojinIndex', { as: '13805716620' })
    const { gold } = app.member!.balances
    // The transfer stays on its way until `goOn` is called, which lets each case choose when the
    // answer lands.
    const goOn = app.hold('/openapi/user1/transferGold', { broken })
    const fillIn = async () => {
      await app.tap('转账他人')
      await app.type(phoneField, friend)
      await app.type('请输入金额', '5')
    }
    const send = async () => {
      await app.tap('确认转账')
      await app.see('不支持退回')
      await app.tap('确定')
      await app.miss('不支持退回')
    }
    const arrive = () => (goOn(), app.settle())
    await app.see(`${gold}`)
    await fillIn()
    await send()
    await app.back()
    // Here the answer lands before the new form is filled in; in the "over" cases it lands on the
    // filled form, just before sending.
    if (when.startsWith('before')) await arrive()
    await fillIn()
    if (when.startsWith('over')) await arrive()
    await send()
    // Only the "after that" case still has its answer held at this point.
    goOn()
    await app.see(when === 'after that' ? `${gold - 5}` : '转给')
    if (!broken) await app.miss('网络异常')
    // Sent twice with the same phone and amount, yet the server hears of it once.
    expect(app.received('/openapi/user1/transferGold')).toHaveLength(1)
  },
)

test('two transfers that fail while a third one is being typed: all three are told of', async () => {
  const path = '/openapi/user1/transferGold'
  const app = await openApp('/pages/vojinIndex/vojinIndex', { as: '13805716620' })
  const fillIn = async (amount: string) => {
    await app.tap('转账他人')
    await app.type(phoneField, friend)
    await app.type('请输入金额', amount)
  }
  const send = async () => {
    await app.tap('确认转账')
    await app.see('不支持退回')
    await app.tap('确定')
    await app.miss('不支持退回')
  }
  const faults = [{ code: 1, msg: '对方账户已冻结' }, { broken: 'lost' }] as const
  // Two of the three transfers get a fault, one a refusal and one a lost answer; the third goes
  // through.
  const answers = faults.map((fault) => app.hold(path, fault))
  for (const amount of ['1', '2']) {
    await fillIn(amount)
    await send()
    await app.back()
  }
  await fillIn('3')
  // Both failures arrive while the third form is open, and must neither be swallowed nor stop it
  // from being sent.
  answers.forEach((goOn) => goOn())
  await app.settle()
  await send()
  // The third transfer's success is told first, then the failures in the reverse order of
  // `faults`. Each must still stand half a second later, so one message can't push out another.
  for (const news of ['转账成功', '网络异常', '对方账户已冻结']) {
    await app.see(news)
    await new Promise((resolve) => setTimeout(resolve, 500)) // nothing takes its place at once
    await app.see(news)
  }
  // Amounts 1, 2 and 3 are three separate transfers, unlike the repeated 5 in the test before.
  expect(app.received(path)).toHaveLength(3)
})
