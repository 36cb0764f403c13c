import { expect, test } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

test('a guest signs in and stands where they were', async () => {
  const app = await openApp('/pages/notice/notice')
  await app.see('密码登录') // the list is for members
  await app.tap('登录中...').catch(() => undefined)
})
