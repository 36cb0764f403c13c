/*
 * Opens the install page without a login, under two sets of shop features, and compares the rows
 * in their exact order and number.
 */
import { expect, test } from 'vitest'
import type { Feature } from '@/common/utils/common'
import { openApp } from '../../../../operator/testing/stage'

test.each<[Feature[], string[]]>([
  [['vodou'], ['代客注册', '收货地址', '支付密码', '注销账户', '关于平台']],
  [
    ['upgradeCodes', 'placementCodes', 'numberSync', 'barter'],
    ['代客注册', '我的安置码', '绑定安置码', '我的激活码', '收货地址', '同步会员编号', '注销账户', '关于平台'],
  ],
])('with the features %s a guest finds the rows %s and no sign-out', async (modules, rows) => {
  const app = await openApp('/pages/install/install', { prepare: ({ shop }) => (shop.modules = modules) })
  // A function, so that each poll reads the rows afresh while the page redraws.
  const shown = () => [...app.top().querySelectorAll('.van-cell')].map((row) => row.textContent.trim())
  await expect.poll(shown).toEqual(rows) // the last test's features are known at first
  expect(app.top().querySelector('.button')).toBeNull()
})
