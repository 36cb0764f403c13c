/*
 * Follows an event's sign-up from filling in the form to the confirmed place. One test works on
 * the field helpers alone; the others send a form while uploads, answers or the terms stand in the
 * way. They count the requests for a sign-up, since one too many would be a second sign-up. Event
 * 901 is free, 902 has to be paid for.
 */
import { expect, test } from 'vitest'
import { navigateTo } from '@/kit/stack'
import { openApp } from '../../../../operator/testing/stage'
import { choose, toQuestion } from '../signUpFields'

const path = '/openapi/activityRecord/quick_order'
async function openForm(activity_id: number) {
  const app = await openApp(`/pages/exerciseConfirm/exerciseConfirm?activity_id=${activity_id}`, { as: '13805716620' })
  await app.type('请填写真实姓名', '林晓梅')
  await app.type('活动当天联系用', '13805716620')
  const button = app.top().querySelector<HTMLButtonElement>('.button.alone')!
  // Waits until the button can be used, as a click on a disabled one would do nothing. It stays
  // bound to the form opened here; a form opened later needs a button of its own.
  const send = async () => {
    await expect.poll(() => button.disabled).toBe(false)
    button.click()
  }
  return { ...app, send }
}

test('options are chosen in the order of the taps, also those that the form brings along', () => {
  const field = toQuestion({
    id: 1,
    type: '5',
    title: '',
    xuanxiang: ['选茶', '冲泡', '茶具，茶席'],
    value: '冲泡,选茶',
  })
  // In ',冲泡,选茶,' option 1 is found at 0 and option 0 at 3, the last one not at all; sorted by
  // place that gives [1, 0].
  expect(field.chosen).toEqual([1, 0])
  // From [1, 0] the taps lead to [1, 0, 2], [0, 2], [2] and []: a second tap on an option takes it
  // out, and the rest keep their order.
  const values = [2, 1, 0, 2].map((index) => (choose(field, index), field.value))
  expect(values).toEqual(['冲泡,选茶,茶具，茶席', '选茶,茶具，茶席', '茶具，茶席', ''])
})

test('a sign-up waits for all files and for its form, and each belongs to its field', async () => {
  const app = await openForm(901)
  app.pickPictures(2)
  // Pictures and films go to different paths, and both are held so that the form is sent while
  // files are under way.
  const underWay = ['/upload/index.php', '/dianbo/dianbo/upload'].map((upload) => app.hold(upload))
  await app.tap('添加图片')
  await app.tap('添加视频')
  await app.see('上传中')
  // The form has two fields for films; this fills the second.
  await app.tap('添加视频')
  await app.miss('添加视频')
  await app.send()
  await app.tap('《平台使用须知》')
  for (const goOn of underWay) goOn()
  const { films } = app.operator.shop
  await expect.poll(() => films.size).toBe(2)
  await app.see('用户协议')
  // All films are there, but the terms cover the form, so it must go on waiting until the member
  // is back.
  expect(app.received(path)).toHaveLength(0)
  await app.back()
  await app.see('我的活动')
  await app.see('报名成功')
  // The answers travel as JSON under the ids of their fields: 6 holds the pictures, 7 and 8 a film
  // each.
  const { 6: pictures, 7: first, 8: second } = JSON.parse(app.received(path)[0]!.information!) as Record<string, string>
  expect(pictures).toHaveLength(2)
  expect(first).not.toBe(second)
  expect([first, second].map((id) => films.get(id!)?.bytes.length)).toEqual([11, 11])
})

test('a sign-up whose answer got lost is looked up, not sent again', async () => {
  const app = await openForm(901)
  app.spoil(path, { broken: 'unheard' })
  // The first lookup fails too, so the next tap has to look again before it may send anything.
  app.spoil('/openapi/activityRecord/info', { broken: 'lost' })
  await app.send()
  await app.see('网络异常')
  await app.tap('确定')
  await app.send()
  await app.see('报名成功')
  await app.see('待参加')
  expect(app.received(path)).toHaveLength(1)
})

test('a corrected sign-up is not swallowed while the first one is under way, nor covered by what comes of that', async () => {
  // Stands in for the phone's payment and succeeds at once.
  window.phoneShell = { payWx: () => Promise.resolve() }
  const app = await openForm(902)
  const arrive = app.holdAnswer(path)
  await app.send()
  await expect.poll(() => app.received(path).length).toBe(1)
  await app.back()
  await navigateTo('/pages/exerciseConfirm/exerciseConfirm?activity_id=902')
  await app.type('请填写真实姓名', '林小梅')
  await app.type('活动当天联系用', '13805716620')
  // The reopened form is a new one, with its own button.
  const button = app.top().querySelector<HTMLElement>('.button.alone')!
  button.click()
  await app.see('刚才的提交还没有结果，请稍后再试')
  arrive()
  await app.settle()
  await app.tap('确定')
  button.click()
  await app.see('报名成功')
  // The first request carries the old name, the second the corrected one; the tap in between sent
  // nothing.
  expect(app.received(path).map(({ information }) => information!.includes('林小梅'))).toEqual([false, true])
})

test('whoever has left the form of a free event reads that they have a place, not of a payment', async () => {
  const app = await openForm(901)
  const goOn = app.hold(path)
  await app.send()
  await expect.poll(() => app.received(path).length).toBe(1)
  await app.back()
  goOn()
  await app.see('报名成功')
})

test('without the terms nothing is sent; a refusal keeps what was filled in', async () => {
  const app = await openForm(901)
  // The terms are accepted from the start, so this tap withdraws the consent and the later one
  // gives it back.
  await app.tap('同意并接受')
  await app.send()
  await app.see('未同意协议')
  await app.tap('确定')
  expect(app.received(path)).toHaveLength(0)
  await app.tap('同意并接受')
  app.pickPictures(1)
  app.spoil('/upload/index.php', { broken: 'lost' })
  await app.tap('添加图片')
  await app.see('图片太大了')
  // A picture that failed would keep the form from being sent, so it has to go first.
  await app.tap('删除')
  app.spoil(path, { code: 1, msg: '名额已满' })
  await app.send()
  await app.see('名额已满')
  expect(app.top().querySelector('input')!.value).toBe('林晓梅')
})
