/*
 * Loses the answer to an activation and expects the screen to show it as done all the same, with a
 * further tap bringing a notice and no second request.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

test('points are activated once a day, also when the answer got lost', async () => {
  const app = await openApp('/pages/jifenFix/jifenFix', { as: '13805716620' })
  app.spoil('/openapi/user/goldTransfer', { broken: 'unheard' })
  await app.tap('激活')
  await app.see('已激活')
  await app.see('3386')
  await app.tap('已激活')
  await app.see('今日已激活')
  expect(app.received('/openapi/user/goldTransfer')).toHaveLength(1)
})
