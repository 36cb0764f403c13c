/*
 * Plays a broadcast from both sides: one member goes on air and another watches, writes and is
 * told of the end. Both pages stay open throughout, and what happens in one is checked in the
 * other. This needs a camera the browser may use and a server that passes on picture and messages.
 */
import { expect, test, type Page } from '@playwright/test'
import { signIn } from './member'

const topOf = (page: Page) => page.locator('.screen:not(.covered)')
const placeOf = (page: Page) =>
  topOf(page)
    .locator('video')
    .evaluate((video: HTMLVideoElement) => video.currentTime)

test('a host goes on air, a viewer watches and talks with them, and learns of the end', async ({ browser }) => {
  const open = async (phone: string, address: string) => {
    // A context of its own gives each member separate storage, so the two can be signed in at
    // once.
    const page = await (await browser.newContext()).newPage()
    await page.goto('/#/pages/login/login')
    await signIn(page, phone)
    await expect(topOf(page)).toHaveAttribute('data-route', 'pages/mall/mall')
    await page.goto(`/#/${address}`)
    return page
  }
  const host = await open('15988123047', 'pages/zhiboPlan/zhiboPlan')
  await topOf(host).getByRole('button', { name: '创建' }).click()
  await topOf(host).getByPlaceholder('一次开心奇妙的旅行~').fill('带你去挖笋')
  // The wait must stand before the click that opens the file chooser.
  const choosing = host.waitForEvent('filechooser')
  await topOf(host).getByRole('button', { name: '设置封面' }).click()
  await (await choosing).setFiles('operator/pictures/cover-tea.webp')
  // An address with uploads in it shows that the server took the picture, before the broadcast
  // starts.
  await expect(topOf(host).locator('.picture-slot img[src*=uploads]')).toBeVisible()
  await topOf(host).getByRole('button', { name: '开始直播' }).click()
  await topOf(host).getByRole('button', { name: '确认开始' }).click()
  await expect(topOf(host).getByRole('button', { name: '结束' })).toBeVisible()

  const viewer = await open('13805716620', 'pages/zhiboList/zhiboList')
  await topOf(viewer).getByText('带你去挖笋').click()
  // A position beyond one second means that the video really plays, not merely that its element is
  // there.
  await expect.poll(() => placeOf(viewer), { timeout: 20_000 }).toBeGreaterThan(1)
  await topOf(viewer).getByText('说点什么…').click()
  await topOf(viewer).getByPlaceholder('说点什么').fill('多少钱一斤？')
  await viewer.keyboard.press('Enter')
  await expect(topOf(host).getByText('多少钱一斤？')).toBeVisible()

  await topOf(host).getByRole('button', { name: '结束' }).click()
  await host.getByRole('button', { name: '确定' }).click()
  await viewer.getByText('直播已结束').waitFor()
  await viewer.getByRole('button', { name: '确定' }).click()
  await expect(topOf(viewer)).toHaveAttribute('data-route', 'pages/zhiboList/zhiboList')
})
