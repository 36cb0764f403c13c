import { expect, test, type Page } from '@playwright/test'

const top = (page: Page) => page.locator('.screen:not(.covered)')
const honey = '/pages/confirmOrder/confirmOrder?goodsId=149&skuId=14900&amount=1'

/** Signs in without the form, and opens a screen with the home tab below it. */
async function enter(page: Page, address: string) {
  const form = { username: '13805716620', passwd: 'hechuan88' }
  const { result } = await (await page.request.post('/common/login/entry', { form })).json()
  await page.goto('/')
  await page.evaluate((sid) => localStorage.setItem('sid1', JSON.stringify(sid)), result.userSid)
  await page.goto(`/#${address}`)
  await page.reload()
}

for (const [answer, route] of [
  ['付款', 'paySuc'],
  ['取消付款', 'orderDetail'],
]) {
  test(`the page ends while Alipay is open: ${answer}`, async ({ page, context }) => {
    await enter(page, honey)
    await top(page).getByRole('radio', { name: '支付宝支付' }).click()
    const opened = context.waitForEvent('page')
    await top(page).getByRole('button', { name: '支付宝支付' }).click()
    const alipay = await opened
    await alipay.getByRole('button', { name: answer, exact: true }).click()
    await expect(alipay.getByText('请回到商城')).toBeVisible()
    await alipay.close()

    await page.reload()
    await expect(top(page)).toHaveAttribute('data-route', `pages/${route}/${route}`)
    await page.reload()
    await expect(top(page)).toHaveAttribute('data-route', `pages/${route}/${route}`)
    await page.goBack()
    await expect(top(page)).toHaveAttribute('data-route', 'pages/mall/mall')
  })
}
