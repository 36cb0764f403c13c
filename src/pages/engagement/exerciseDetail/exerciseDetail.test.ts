/*
 * Loses the answer to an on-site check-in and expects the event page to find out by itself that it
 * counted, without sending it twice.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

test('whoever has checked in on site reads so, also when the answer got lost', async () => {
  const path = '/openapi/activityRecord/activityQiandao'
  const app = await openApp('/pages/exerciseDetail/exerciseDetail?activity_id=910', { as: '13805716620' })
  await app.see('签到')
  app.spoil(path, { broken: 'unheard' })
  await app.tap('签到')
  await app.tap('确定')
  await app.see('已签到')
  expect(app.received(path)).toHaveLength(1)
})
