/*
 * Fills in and sends the login form, which must already be on screen; callers check what follows.
 */
import type { Page } from '@playwright/test'

export async function signIn(page: Page, phone = '13805716620') {
  await page.getByPlaceholder('请输入手机号').fill(phone)
  await page.getByPlaceholder('请输入密码').fill('hechuan88')
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: '登录', exact: true }).click()
}
