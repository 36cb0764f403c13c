/*
 * Drives the comment screens of courses, events and articles in a staged app: writing a comment,
 * losing the answer to it and liking one. Each table row brings a screen, a field and a server
 * path, so one test body covers all kinds. A spoilt answer is set up before the tap that meets it,
 * and what the server received is counted at the end.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

const member = '13805716620'

test.each([
  ['courseComment?video_id=700', '请填写评价内容', '/openapi/video/doComment', { video_id: '700' }],
  ['exersiseComment?activity_id=906', '请填写评价内容', '/openapi/activityRecord/doComment', { activity_id: '906' }],
  ['articleComment?article_id=30', '请填写评论内容', '/openapi/article/doComment', { article_id: '30' }],
])('a comment goes where it belongs, as it was typed: %s', async (screen, placeholder, path, subject) => {
  // Path and screen share a name: 'courseComment?video_id=700' opens
  // /pages/courseComment/courseComment?video_id=700.
  const name = screen.split('?')[0]
  const app = await openApp(`/pages/${name}/${screen}`, { as: member })
  await app.see('确认提交')
  // The blanks around the text must reach the server untrimmed.
  await app.type(placeholder, ' 很好 ')
  app.spoil(path, { code: 1, msg: '评论太频繁' })
  await app.tap('确认提交')
  await app.see('评论太频繁')
  await app.tap('确定')
  await app.tap('确认提交')
  await app.see('提交成功')
  await app.tap('确定')
  await app.miss('确认提交')
  // The refused attempt and the repeated one; the text wasn't typed again in between.
  expect(app.received(path)).toHaveLength(2)
  expect(app.received(path)[1]).toMatchObject({ ...subject, comment: ' 很好 ' })
})

test.each([
  ['courseComment?video_id=700', '请填写评价内容', '/openapi/video/doComment'],
  ['exersiseComment?activity_id=906', '请填写评价内容', '/openapi/activityRecord/doComment'],
  ['articleComment?article_id=30', '请填写评论内容', '/openapi/article/doComment'],
])('a comment whose answer got lost is shown among the others: %s', async (screen, placeholder, path) => {
  const app = await openApp(`/pages/${screen.split('?')[0]}/${screen}`, { as: member })
  await app.type(placeholder, '下次还来看看')
  app.spoil(path, { broken: 'unheard' })
  await app.tap('确认提交')
  await app.see('网络异常')
  await app.tap('确定')
  await app.see('下次还来看看') // what stands in a field isn't read
  expect(app.received(path)).toHaveLength(1)
})

test.each([
  ['coursePinglun?video_id=700', '/openapi/video/doLikeComment'],
  ['articlePinglun?article_id=30', '/openapi/article/doLikeComment'],
])('each comment can be liked once: %s', async (screen, path) => {
  const app = await openApp(`/pages/${screen.split('?')[0]}/${screen}`, { as: member })
  const like = await app.see('点赞')
  expect(app.top().querySelector('h2')!.textContent).toMatch(/^评论（\d+）$/)
  like.click()
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  // The second tap comes once the first has taken effect, and must not send a second request.
  like.click()
  expect(app.received(path)).toEqual([expect.objectContaining({ comment_id: expect.stringMatching(/^\d+$/) })])
})
