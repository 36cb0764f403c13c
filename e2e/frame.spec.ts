/*
 * Checks what surrounds the screens: tabs, history, reloads, failing connections, dialogs and
 * stray taps. Tests open an address after the #, act on the top screen and read its data-route to
 * see where they are. Some block requests through page.route before the app asks for them. The two
 * tests on quick taps run their steps inside the page, because what they look for lasts a few
 * frames and would be over before a call from outside arrived.
 */
import { expect, test, type Page } from '@playwright/test'
import { signIn } from './member'

const top = (page: Page) => page.locator('.screen:not(.covered)')

test('tabs switch, and the browser leaves from them', async ({ page }) => {
  await page.goto('/')
  await expect(top(page)).toHaveAttribute('data-route', 'pages/mall/mall')
  for (const [name, screen] of [
    ['分类', 'goodsCate'],
    ['发现', 'courseIndex'],
    ['首页', 'mall'],
  ]) {
    // The last navigation element is the tab bar, in case the screen holds another one above it.
    await top(page).getByRole('navigation').last().getByRole('button', { name }).click()
    await expect(top(page)).toHaveAttribute('data-route', `pages/${screen}/${screen}`)
  }
  // Three switches would have added three entries. A length of 2 shows that tabs add none, so one
  // step back leaves the mall.
  expect(await page.evaluate(() => history.length)).toBe(2)
})

test('the first visit asks for everything once, though some of it is asked ahead', async ({ page }) => {
  const asked: string[] = []
  // Listening starts before the page opens, or the earliest requests would go uncounted.
  page.on('request', (request) => {
    // The body is part of the key, so two posts to one address with different fields count as
    // different questions.
    if (request.url().includes('/openapi/')) asked.push(`${request.url()} ${request.postData() ?? ''}`)
  })
  await page.goto('/')
  await expect(page.getByText('新茶现场泡')).toBeVisible()
  expect(asked.filter((question) => /getLanguage.*homeHeader/.test(question))).toHaveLength(1)
  // A set drops repeats and keeps the order, so the lists are equal only when no question was
  // asked twice.
  expect(asked).toEqual([...new Set(asked)])
})

test('a guest signs in, stands where they were, and reads to the end', async ({ page }) => {
  await page.goto('/#/pages/notice/notice')
  await signIn(page)
  await expect(top(page)).toHaveAttribute('data-route', 'pages/notice/notice')
  const scroller = top(page).locator('.scroller')
  // Reaching the end can load more rows and move the end further down. The block scrolls again
  // until the closing line shows, and the short timeout keeps each round brief.
  await expect(async () => {
    await scroller.evaluate((element) => element.scrollTo(0, element.scrollHeight))
    await expect(page.getByText('到底了')).toBeVisible({ timeout: 500 })
  }).toPass()

  // A reload opens the same screen, with the home tab below it.
  await page.reload()
  await expect(page.getByText('端午假期发货安排').first()).toBeVisible()
  await page.goBack()
  await expect(top(page)).toHaveAttribute('data-route', 'pages/mall/mall')
})

test('the keyboard alone is enough to sign in', async ({ page }) => {
  await page.goto('/#/pages/login/login')
  await page.getByPlaceholder('请输入手机号').fill('13805716620')
  await page.getByRole('checkbox').press('Space')
  await page.getByPlaceholder('请输入密码').fill('hechuan88')
  await page.getByPlaceholder('请输入密码').press('Enter')
  await expect(top(page)).toHaveAttribute('data-route', 'pages/mall/mall')
})

test('a page that is scrolled down stays there when a long text is entered, typed and left', async ({ page }) => {
  await page.goto('/#/pages/dianboFabu/dianboFabu')
  const field = page.getByPlaceholder('一次开心奇妙的旅行~')
  await field.fill('窗台上的一天\n'.repeat(80))
  await page.addStyleTag({ content: 'textarea { field-sizing: fixed !important }' }) // iPhones know no other
  const scroller = top(page).locator('.scroller')
  // The browser cuts scrollTo off at the furthest possible place, so scrollTop is read back rather
  // than taken from scrollHeight.
  const place = await scroller.evaluate((view) => {
    view.scrollTo(0, view.scrollHeight)
    return view.scrollTop
  })
  // Makes sure the page really is scrolled far, since the checks below would prove nothing on a
  // short one.
  expect(place).toBeGreaterThan(500)
  // The field still has the focus from fill, so blur comes first, then focus, then a key typed
  // into it.
  for (const act of [() => field.blur(), () => field.focus(), () => page.keyboard.press('Backspace')]) {
    await act()
    // Backspace can take a line away and shorten the page, so a shift of less than 40 pixels
    // passes. A jump to the top doesn't.
    expect(await scroller.evaluate((view) => view.scrollTop)).toBeGreaterThan(place - 40)
  }
})

test('an agreement opens from its address, fails, and recovers', async ({ page }) => {
  // With times set to 1 only the first request fails, so the retry gets its answer.
  await page.route(/protocol\/getInfo/, (route) => route.abort(), { times: 1 })
  await page.goto('/#/pages/agreementForUser/agreementForUser')
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '重新连接' }).click()
  await expect(page.getByText('注册成为会员即表示您同意')).toBeVisible()
})

test('a screen opened over a failing connection keeps its address', async ({ page }) => {
  // Here the app's own asset is cut off rather than an answer of the server, and it stays so until
  // unrouteAll.
  await page.route(/assets\/table/, (route) => route.abort())
  await page.goto('/#/pages/agreementForUser/agreementForUser')
  const retry = page.getByRole('button', { name: '重新连接' })
  await expect(retry).toBeVisible()
  await page.unrouteAll()
  await retry.click()
  await expect(page.getByText('注册成为会员即表示您同意')).toBeVisible()
})

test('the back button answers a dialog and leaves the screen where it is', async ({ page }) => {
  await page.goto('/#/pages/login/login')
  await page.getByRole('button', { name: '登录', exact: true }).click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(top(page)).toHaveAttribute('data-route', 'pages/login/login')
})

test('a quick second tap, meant for the button below, answers no question that has just come up', async ({ page }) => {
  await page.goto('/#/pages/login/login')
  const enter = page.getByRole('button', { name: '登录', exact: true })
  const answer = page.getByRole('dialog').getByRole('button')
  await enter.click()
  await answer.click({ trial: true }) // it has come to rest
  // Measured while the button is at rest. Its middle is the point where the second tap would land.
  const { x, y, width, height } = (await answer.boundingBox())!
  await answer.click()
  await expect(answer).toBeHidden()

  // The first round has closed the dialog. This one opens it again from within the page and looks
  // at that same point frame by frame.
  const met = await enter.evaluate(
    async (button, [x, y]) => {
      const isHit = () => Boolean(document.elementFromPoint(x, y)?.closest('.van-dialog'))
      const frame = () => new Promise(requestAnimationFrame)
      ;(button as HTMLElement).click()
      while (!document.querySelector('.van-dialog')?.checkVisibility()) await frame()
      // The dialog is already visible at this moment, but a tap on the point must not reach it.
      const atOnce = isHit()
      // Waits for the entering transition to end, after which the dialog has to take taps.
      while (document.querySelector('[class*=enter-active]')) await frame()
      return { atOnce, later: isHit() }
    },
    [x + width / 2, y + height / 2] as const,
  )
  expect(met).toEqual({ atOnce: false, later: true })
})

test('a reload forgets neither the tab below a screen nor the way back to it', async ({ page }) => {
  await page.goto('/')
  await top(page).getByRole('navigation').last().getByRole('button', { name: '分类' }).click()
  await expect(top(page)).toHaveAttribute('data-route', 'pages/goodsCate/goodsCate')
  // Changing the hash moves the app without loading the document, so the tab stays below the new
  // screen. void keeps evaluate from returning the string.
  await page.evaluate(() => void (location.hash = '#/pages/pingtai/pingtai'))
  await expect(top(page)).toHaveAttribute('data-route', 'pages/pingtai/pingtai')
  await page.reload()
  await expect(page.getByText('用户协议')).toBeVisible()
  await page.goBack()
  await expect(top(page)).toHaveAttribute('data-route', 'pages/goodsCate/goodsCate')
})

test('a quick second tap, meant for goods in a list, opens nothing on the page that has just come up', async ({
  page,
}) => {
  await page.goto('/#/pages/activity/activity?actId=4')
  const isShielded = await top(page)
    .getByText('￥')
    .first()
    .evaluate(async (price) => {
      const frame = () => new Promise(requestAnimationFrame)
      // True when the middle of the window hits the screen element itself and none of its
      // contents, which means that a tap there opens nothing.
      const hit = () => document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.matches('.screen')
      ;(price as HTMLElement).click()
      while (!document.querySelector('.screen[data-route="pages/goods/goods"]:not(.covered)')) await frame()
      const atOnce = hit()
      // If the shield never went away, this loop would run until the test times out, so it also
      // proves that taps work later.
      while (hit()) await frame() // later it takes taps
      return atOnce
    })
  expect(isShielded).toBe(true)
})
