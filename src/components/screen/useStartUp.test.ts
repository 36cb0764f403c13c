import { expect, test, vi } from 'vitest'
import { jump } from '@/common/utils/common'
import { openApp } from '../../../operator/testing/stage'

const record = '/openapi/home/appIndex'

test('a further screen asks for its own at once, and again if the shop has changed meanwhile', async () => {
  const app = await openApp('/pages/mine/mine', { as: '13805716620' })
  await app.see('我的订单')
  const notices = () => app.received('/openapi/systemMsg/getMsgList').length

  app.spoil(record, { delay: 200 })
  await jump('/pages/notice/notice')
  await app.see('端午假期发货安排')
  expect(notices()).toBe(1)
  await new Promise((resolve) => setTimeout(resolve, 250))
  expect(notices()).toBe(1)

  await app.back()
  app.operator.shop.modules.push('999')
  await jump('/pages/notice/notice')
  await vi.waitFor(() => expect(notices()).toBe(3))
  await app.see('端午假期发货安排')
})
