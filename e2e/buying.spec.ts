/*
 * Buys tea in a browser as a guest would and checks which screen is on top after each step. The
 * locator named top finds the screen that nothing covers, and its data-route attribute tells which
 * page that is. Signing in goes through the shared helper once the app shows its form. The tests
 * also step back in the browser, which has to close panels, pictures and messages before it leaves
 * a screen.
 */
import { expect, test } from '@playwright/test'
import { signIn } from './member'

test('a guest finds tea, buys it with signing in on the way, and follows the order', async ({ page }) => {
  const top = page.locator('.screen:not(.covered)')
  const onScreen = (name: string) => expect(top).toHaveAttribute('data-route', `pages/${name}/${name}`)

  await page.goto('/')
  await top.getByText('云雾绿茶').first().click()
  await onScreen('goods')
  await top.getByRole('button', { name: '立即购买' }).click()
  await signIn(page)
  // Signing in leads back to the goods but doesn't resume the purchase, so the button is pressed a
  // second time.
  await onScreen('goods')

  await top.getByRole('button', { name: '立即购买' }).click()
  const panel = top.locator('.van-popup')
  await panel.getByRole('button', { name: '250克 × 1 罐', exact: true }).click()
  await panel.getByRole('button', { name: '立即购买' }).click()
  await onScreen('confirmOrder')
  await expect(top.getByText('250克 × 1 罐')).toBeVisible()
  // The radio and the button below it share this name, so the role tells them apart.
  await top.getByRole('radio', { name: '微信支付' }).click()
  await top.getByRole('button', { name: '微信支付' }).click()
  await page.getByRole('button', { name: '付款', exact: true }).click()
  await onScreen('paySuc')

  await page.goBack()
  await onScreen('goods') // the checkout is gone: nothing can be bought twice
  await page.goto('/#/pages/orderList/orderList?ty=1')
  // Other orders may show the same amount, and a click on several matches would fail without
  // first().
  await top.locator('.order-card', { hasText: '￥320.00' }).first().click()
  await onScreen('orderDetail')
  await expect(top.getByText('250克 × 1 罐')).toBeVisible()
})

test('the back button closes what lies over a screen before it leaves the screen', async ({ page }) => {
  const top = page.locator('.screen:not(.covered)')
  const panel = top.locator('.van-popup')
  await page.goto('/#/pages/login/login')
  await signIn(page)
  await expect(top).toHaveAttribute('data-route', 'pages/mall/mall')
  await top.getByText('云雾绿茶').first().click()
  await top.getByRole('button', { name: '立即购买' }).click()
  await expect(panel).toBeVisible()
  await page.goBack()
  await expect(panel).toBeHidden()

  await top.locator('.van-swipe img').first().click()
  await expect(page.locator('.van-image-preview')).toBeVisible()
  await page.goBack()
  await expect(page.locator('.van-image-preview')).toBeHidden()
  await expect(top).toHaveAttribute('data-route', 'pages/goods/goods')
  await page.goBack()
  await expect(top).toHaveAttribute('data-route', 'pages/mall/mall')
})

test('a cancelled order says so, also when its message is closed with the back button', async ({ page }) => {
  const top = page.locator('.screen:not(.covered)')
  await page.goto('/#/pages/orderList/orderList?ty=0')
  await signIn(page)
  // Without first(), this click also demands that exactly one card shows the amount.
  await top.locator('.order-card', { hasText: '216.00' }).click()
  await top.getByRole('button', { name: '取消订单' }).click()
  await expect(page.getByText('订单已取消')).toBeVisible()
  await page.goBack()
  await expect(top.getByText('已取消')).toBeVisible()
})
