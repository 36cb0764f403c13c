/*
 * Fills in the forms with which a service user registers or places customers, starting from the
 * install screen so that there is a page to return to. The operator does the validation, so a
 * refusal shows up as a request plus a message, and the counts tell refused, repeated and
 * successful submits apart. What is typed here is personal, which is why one test also looks for
 * traces outside the form.
 */
import { expect, test, vi } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../operator/testing/stage'

const serviceUser = '13900000002'
const register = '/openapi/user/daikeReg'

async function open(screen: string) {
  const app = await openApp('/pages/install/install', { as: serviceUser })
  await app.see('代客注册')
  await navigateTo(`/pages/${screen}/${screen}`)
  await app.see('确认')
  return {
    ...app,
    // The event goes to the form itself, so a disabled button couldn't stop it; the submit handler
    // has to refuse repeats.
    submit: () => app.top().querySelector('form')!.dispatchEvent(new Event('submit')),
    route: () => app.top().dataset.route!.split('/')[1],
  }
}

test('a refused registration keeps what was typed, on the screen alone', async () => {
  const app = await open('servicePresetPatternNew')
  const log = vi.spyOn(console, 'log')
  await app.type('手机号', '13712345678')
  await app.type('分享人手机号', '13805716620')
  await app.type('登陆密码', '12345')
  app.submit()
  app.submit()
  await app.see('登录密码至少 6 位')
  await app.tap('确定')
  expect(app.received(register)).toHaveLength(1)
  const inputs = [...app.top().querySelectorAll('input')]
  expect(inputs.map(({ value }) => value)).toEqual(['13712345678', '13805716620', '12345'])
  expect(inputs.map(({ autocomplete }) => autocomplete)).toEqual(['off', 'off', 'new-password'])

  await app.type('登陆密码', 'hechuan66')
  app.submit()
  await app.see('注册成功')
  app.submit() // while the notice still stands
  await vi.waitFor(() => expect(app.route()).toBe('install'))
  // One refused and one successful request; the submit during the notice adds none.
  expect(app.received(register)).toHaveLength(2)
  expect(app.received(register)[1]).toMatchObject({ phone: '13712345678', code: '13805716620', passwd: 'hechuan66' })
  // Storage, address and console would all outlive the form, so neither phone nor password may
  // turn up there.
  const traces = JSON.stringify([{ ...localStorage }, { ...sessionStorage }, location.href, log.mock.calls])
  expect(traces).not.toMatch(/13712345678|hechuan66/)
})

test('a customer registered with a referrer code ends at the member centre; without one the server decides', async () => {
  const app = await open('servicePresetPattern')
  app.submit()
  await app.see('请输入正确的手机号')
  await app.tap('确定')
  // The empty phone does reach the server, and the message is its answer.
  expect(app.received(register)[0]).toMatchObject({ phone: '', code: '' })
  await app.type('手机号', '13712345678')
  await app.type('推荐码', 'HC8620')
  app.submit()
  await vi.waitFor(() => expect(app.route()).toBe('mine2'))
})

test('a placement is filed once and heads the tasks; the form stays for the next one', async () => {
  const app = await open('servicePresetPatternToSub')
  await app.see('安置上级')
  const tasks = [...app.top().querySelectorAll('article')].map((task) => task.textContent)
  // A reason appears on failed tasks and on no others.
  expect(tasks.map((text) => text.includes('原因：'))).toEqual(tasks.map((text) => text.includes('失败')))

  await app.type('安置客户', '13600000001')
  await app.type('安置上级', '15988123047')
  await app.type('推荐老师', '13805716620')
  app.submit()
  app.submit()
  await app.see('安置任务已提交')
  await app.tap('确定')
  await app.see('处理中')
  expect(app.received('/openapi/user/daikeAnzhiReg')).toHaveLength(1)
  // The list is read from page 1 again, which is where the new task stands.
  expect(app.received('/openapi/user/daikeAnzhiList').at(-1)!.page).toBe('1')
  expect(app.top().querySelector('input')!.value).toBe('13600000001')
})
