/*
 * Holds back the answer to one task while the member already taps the next, and checks that both
 * are taken, once each and in order.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../../operator/testing/stage'

test('a task that is taken slowly leaves the next one alone', async () => {
  const app = await openApp('/pages/withdrawDepositTask/withdrawDepositTask', { as: '13805716620' })
  await app.tap('领取任务')
  await app.type('请输入银行卡号', '6222021202001234567')
  const taken = () => app.received('/openapi/zhicun/recieveTask').map(({ taskId }) => taskId)
  // Keeps the answer waiting until goOn is called, so the second click surely falls into the gap.
  const goOn = app.hold('/openapi/zhicun/recieveTask')
  await app.tap('确定')
  await expect.poll(taken).toEqual(['701'])
  app.top().querySelectorAll<HTMLElement>('article button')[1]!.click()
  goOn()
  await app.see('领取成功')
  await app.settle()
  await app.tap('确定') // of the question about the next one
  await expect.poll(taken).toEqual(['701', '702'])
})
