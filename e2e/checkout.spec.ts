/*
 * Follows an order from checkout through a payment page that opens outside the app, and checks
 * where the member ends up. Each test enters with a ready session, orders honey, answers in
 * Alipay's window and then returns, reloads or goes on shopping. What makes the cases differ is
 * when the app learns of the payment: after a reload, on coming back, during another purchase or
 * after the session has ended.
 */
import { expect, test, type Page } from '@playwright/test'
import { signIn } from './member'

const top = (page: Page) => page.locator('.screen:not(.covered)')
const honey = '/pages/confirmOrder/confirmOrder?goodsId=149&skuId=14900&amount=1'

/** Signs in without the form, and opens a screen with the home tab below it. */
async function enter(page: Page, address: string) {
  const form = { username: '13805716620', passwd: 'hechuan88' }
  // The session id comes straight from the server's login, so these tests don't depend on the
  // form.
  const { result } = await (await page.request.post('/common/login/entry', { form })).json()
  // The mall has to be open first, because localStorage belongs to the origin of the page that
  // writes to it.
  await page.goto('/')
  await page.evaluate((sid) => localStorage.setItem('sid1', JSON.stringify(sid)), result.userSid)
  await page.goto(`/#${address}`)
  // Going to an address that differs only after the # loads no new document. The reload makes the
  // app start afresh with the stored session.
  await page.reload()
}

async function order(page: Page) {
  await top(page).getByRole('radio', { name: '支付宝支付' }).click()
  await top(page).getByRole('button', { name: '支付宝支付' }).click()
}
/** Orders, and opens Alipay for it in a window of its own. */
async function openAlipay(page: Page): Promise<Page> {
  // The wait begins before the click, as a window that opens earlier than the wait would be
  // missed.
  const opened = page.context().waitForEvent('page')
  await order(page)
  const alipay = await opened
  await alipay.waitForLoadState()
  return alipay
}
async function pay(alipay: Page, answer = '付款') {
  await alipay.getByRole('button', { name: answer, exact: true }).click()
  await expect(alipay.getByText('请回到商城')).toBeVisible()
  await alipay.close()
}

/** A window that has no screen never hides: the app hears of the way there and back by hand. */
async function comeBack(page: Page) {
  await page.bringToFront() // behind another window it draws once a second
  await page.evaluate(() => {
    // Hidden first, then visible: the app gets both events, in the order of a real trip to another
    // window.
    for (const hidden of [true, false]) {
      // An own property covers the browser's getter, and configurable lets the second pass define
      // it again.
      Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
      document.dispatchEvent(new Event('visibilitychange'))
    }
  })
}

for (const [answer, route] of [
  ['付款', 'paySuc'],
  ['取消付款', 'orderDetail'],
]) {
  test(`the page ends while Alipay is open: ${answer}`, async ({ page }) => {
    await enter(page, honey)
    await pay(await openAlipay(page), answer)

    await page.reload()
    await expect(top(page)).toHaveAttribute('data-route', `pages/${route}/${route}`)
    // The second reload shows that the outcome stays on screen once the app has dealt with the
    // payment.
    await page.reload()
    await expect(top(page)).toHaveAttribute('data-route', `pages/${route}/${route}`)
    await page.goBack()
    await expect(top(page)).toHaveAttribute('data-route', 'pages/mall/mall')
  })
}

test('where the browser opens nothing beside the mall, Alipay takes its place for a while', async ({ page }) => {
  // Runs before the app's own scripts, so the app finds a window.open that returns null, as a
  // blocked one does.
  await page.addInitScript(() => (window.open = () => null))
  await enter(page, honey)
  await order(page)
  await page.getByRole('button', { name: '付款', exact: true }).click()
  await expect(page.getByText('请回到商城')).toBeVisible()
  // Alipay's pages now lie in this tab's history, so two steps back are needed to reach the mall.
  await page.goBack()
  await page.goBack()
  await expect(top(page)).toHaveAttribute('data-route', 'pages/paySuc/paySuc')
})

test('a payment turns out paid during the next purchase, which goes on', async ({ page }) => {
  await enter(page, honey)
  const alipay = await openAlipay(page)
  await comeBack(page)
  await expect(top(page).getByText('订单已生成，尚未支付')).toBeVisible()
  await page.goBack()
  await top(page).getByText('秦岭土蜂蜜').first().click()
  await top(page).getByRole('button', { name: '立即购买' }).click()
  await top(page).locator('.purchase-panel').getByRole('button', { name: '立即购买' }).click()
  await top(page).getByRole('radio', { name: '余额支付' }).click()
  // The first order is paid while the second stands at its checkout, and nobody tells the app with
  // comeBack.
  await pay(alipay)
  const isTold = () => document.querySelector('.van-toast')?.textContent.includes('上一笔订单已支付成功')
  const news = page.waitForFunction(isTold) // looks at each frame: it doesn't stand there for long
  await top(page).getByRole('button', { name: '余额支付' }).click()
  await news
  await expect(top(page)).toHaveAttribute('data-route', 'pages/paySuc/paySuc')
  await page.goBack()
  await expect(top(page)).toHaveAttribute('data-route', 'pages/goods/goods')
})

test('the session ends while the member pays', async ({ page }) => {
  await enter(page, honey)
  const alipay = await openAlipay(page)
  const userSid = await page.evaluate(() => JSON.parse(localStorage.getItem('sid1')!) as string)
  // Ends the session on the server alone: the browser still holds the old id and finds out with a
  // later request.
  await page.request.post('/common/brand/logout', { form: { userSid } })
  await pay(alipay)
  await comeBack(page)
  await signIn(page)
  await expect(top(page)).toHaveAttribute('data-route', 'pages/paySuc/paySuc')
  await page.goBack()
  await expect(top(page)).toHaveAttribute('data-route', 'pages/mall/mall')
})
