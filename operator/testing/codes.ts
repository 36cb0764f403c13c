import type { openApp } from './stage'

type App = Pick<Awaited<ReturnType<typeof openApp>>, 'see' | 'tap' | 'type' | 'top' | 'said'>

export async function enterPhone(app: App, phone: string) {
  await app.see('下一步')
  app.top().querySelector<HTMLElement>('.van-checkbox')?.click()
  await app.type('手机号', phone)
  await app.tap('下一步')
}

/** Reads the picture and the SMS, as a member would. */
export async function enterCodes(app: App) {
  await app.see('换一张')
  const picture = app.top().querySelector<HTMLImageElement>('img[src*=captcha]')!
  const drawing = await (await fetch(picture.src)).text()
  await app.type('图形码', drawing.replace(/<[^>]*>|\s/g, ''))
  await app.tap('获取验证码')
  await app.see('59s')
  await app.type('验证码', /验证码是 (\d+)/.exec(app.said.at(-1)!)![1]!)
}
