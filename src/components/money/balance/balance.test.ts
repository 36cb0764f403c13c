/*
 * Walks from each balance screen to its ledger and back, to check that the way leads to the right
 * place and that the figure is fresh on return.
 */
import { expect, test } from 'vitest'
import type { Currency } from '../../../../operator/book'
import { openApp } from '../../../../operator/testing/stage'

const pages: [screen: string, currency: Currency, ledger: string][] = [
  ['vomiscore', 'mili', 'vomiMoneyDetail'],
  ['voxinMine', 'voxin', 'voxinMoneyDetail'],
  ['jifenFix', 'jifen', 'vodouMoneyDetail'],
  ['jifenXingxi', 'integral', 'jifenMoneyDetail'],
  ['yueIndex', 'commiss', 'yueBillList'],
  ['vojinIndex', 'gold', 'vojinBillList'],
  ['eggsMine', 'egg', 'eggsWater'],
]

test.each(pages)('%s leads to its ledger and tells the new balance afterwards', async (screen, currency, ledger) => {
  const app = await openApp(`/pages/${screen}/${screen}`, {
    as: '13805716620',
    prepare: ({ shop }) => void (shop.members[0]!.balances[currency] = 4711),
  })
  await app.see('4711')
  await app.tap('收支明细')
  await expect.poll(() => app.top().dataset.route).toBe(`pages/${ledger}/${ledger}`)
  // The balance changes while the ledger is on top, so 815 shows only if the screen loads its
  // balance again.
  app.member!.balances[currency] = 815
  await app.back()
  await app.see('815')
})
