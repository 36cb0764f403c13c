/*
 * Checks what becomes of an answer when the member has left the screen that asked for it.
 * `saveSlowly` submits a new name and holds the answer; each test then covers or closes that
 * screen, lets the answer go and looks at where its effects appear.
 */
import { expect, test } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../operator/testing/stage'

const save = '/openapi/home/updateUser'
/**
 * Equals the default duration in `showNotice`.
 */
const noticeTime = 1500
const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/** The new name is on its way when the member turns to something else. */
async function saveSlowly(fault: object) {
  const app = await openApp('/pages/pingtai/pingtai', { as: '13805716620' })
  await app.see('用户协议')
  await navigateTo('/pages/modifyNick/modifyNick')
  await app.type('请输入昵称', '小梅')
  const goOn = app.hold(save, fault)
  app.top().querySelector('form')!.dispatchEvent(new Event('submit'))
  // The middle part of the route: "pages/aboutus/aboutus" gives "aboutus".
  const route = () => app.top().dataset.route!.split('/')[1]
  return { ...app, route, goOn }
}

test('what an answer leads to waits until its screen is back in view', async () => {
  const app = await saveSlowly({})
  await navigateTo('/pages/aboutus/aboutus')
  app.goOn()
  await app.see('成功')
  // Outlasts the notice, so a move that waited just for its end would show here.
  await pause(noticeTime + 100)
  expect(app.route()).toBe('aboutus')
  await app.back()
  await expect.poll(app.route).toBe('pingtai')
})

test('a refusal is told on its own screen, and in passing where that has been closed', async () => {
  const refusal = { code: 1, msg: '昵称已被占用' }
  // A closed dialog can stay in the document unseen, so its display decides.
  const isAsked = () =>
    [...document.querySelectorAll<HTMLElement>('.van-dialog')].some(({ style }) => style.display !== 'none')
  const app = await saveSlowly(refusal)
  await navigateTo('/pages/aboutus/aboutus')
  app.goOn()
  await app.settle()
  expect(document.body.textContent).not.toContain(refusal.msg)
  await app.back()
  await app.see(refusal.msg)
  expect(isAsked()).toBe(true)
  // Dialogs wait for one another, so this one is answered before the second run.
  await app.tap('确定')

  const left = await saveSlowly(refusal)
  await left.back()
  left.goOn()
  await left.see(refusal.msg)
  expect(isAsked()).toBe(false)
})
