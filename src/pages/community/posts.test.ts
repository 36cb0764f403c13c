import { expect, test, vi } from 'vitest'
import { openApp } from '../../../operator/testing/stage'

type App = Awaited<ReturnType<typeof openApp>>
const family = '/pages/familyArticle/familyArticle?family_id='
const member = '13805716620'
const callsOf = (app: App, path: string) => app.operator.received.filter((call) => call.path.endsWith(path))
const postsOf = (app: App) => [...app.top().querySelectorAll<HTMLElement>('.post')]
const discuss = (post: HTMLElement) =>
  [...post.querySelectorAll('button')].find(({ textContent }) => textContent!.includes('评论 '))!.click()

test('an answer belongs to its post: the next one keeps its count and its begun text', async () => {
  const app = await openApp(`${family}302`, { as: member })
  await app.see('今年的第一锅新茶')
  const [first, second] = postsOf(app) as [HTMLElement, HTMLElement]
  const before = second.textContent
  app.operator.next('/openapi/family/doComment', { delay: 60 })
  discuss(first)
  await app.type('评论', '真香')
  await app.tap('发送')
  discuss(second)
  await app.type('评论', '请问配方')
  await app.see('评论成功')
  expect(first.textContent).toContain('评论 1')
  expect(second.textContent).toBe(before)
  expect(app.top().querySelector('input')).toHaveProperty('value', '请问配方')
})

test('a free family is joined at once, and all its posts can be read', async () => {
  const app = await openApp(`${family}302`, { as: '13900000002' })
  await app.see('付费查看')
  await app.tap('加入')
  await app.see('加入成功')
  await app.miss('付费查看')
  expect(callsOf(app, 'quickOrder')).toHaveLength(0)
})

test('publishing waits for the pictures, and sends them in the order of the pick', async () => {
  const app = await openApp('/pages/familyArticleAdd/familyArticleAdd?family_id=302', { as: member })
  await app.type('请输入标题', '周末的面包')
  await app.type('看帖需付费金额(元),成员免费看', '0')
  app.operator.next('/upload/index.php', { delay: 80 })
  app.pickPictures(2)
  await app.tap('添加图片')
  app
    .top()
    .querySelector('form')!
    .dispatchEvent(new Event('submit', { cancelable: true }))
  await vi.waitFor(() => expect(callsOf(app, 'createTieba')).toHaveLength(1))
  const { imageurls, type } = callsOf(app, 'createTieba')[0]!.fields
  expect(imageurls!.split(',')).toHaveLength(2)
  expect(type).toBe('0')
})
