/*
 * Hands out picture codes and SMS codes and checks the latter. The steps build on each other: a
 * picture is drawn for a phone number, its digits allow a message to be sent, and the returned
 * checkCode compares what the member typed. Both kinds are kept in memory by phone number, and a
 * newer code replaces the older.
 */
import { Refusal, type Desk } from '../core'

const lifetime = 5 * 60_000
const digits = (count: number) => String(Math.random()).slice(2, 2 + count)

function drawPicture(text: string): string {
  const figures = [...text].map((digit, index) => {
    // Digit 7 at index 2 stands at x = 54 and is turned by 8 degrees; a 5 stays upright.
    const [x, turn] = [12 + index * 21, (Number(digit) - 5) * 4]
    return `<text x="${x}" y="27" transform="rotate(${turn} ${x} 20)">${digit}</text>`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="36" font-family="monospace" font-size="26" font-weight="bold">
<rect width="96" height="36" fill="#e4ede3"/><path d="M0 9Q30 34 96 12M0 28Q50 2 96 30" fill="none" stroke="#9db89b"/>
<g fill="#2e5a44">${figures.join('')}</g></svg>`
}

/** A picture code is asked for an SMS code, which proves that the phone is in the member's hand. */
export function openCodes({ get, post, say }: Desk) {
  const pictures = new Map<string, string>()
  const messages = new Map<string, { code: string; until: number }>()

  get('/common/brand/captcha', ({ fields: { phone = '' } }) => {
    const text = digits(4)
    pictures.set(phone, text)
    // The address can stay the same while the digits change, so the browser must not keep the
    // picture.
    return new Response(drawPicture(text), {
      headers: { 'content-type': 'image/svg+xml', 'cache-control': 'no-store' },
    })
  })
  post('/common/brand/sendMsg', ({ fields: { phone = '', captcha } }) => {
    // Without the first check, a phone that never asked for a picture would pass with no captcha,
    // as both sides would be undefined.
    if (!captcha || pictures.get(phone) !== captcha) throw new Refusal('图形验证码不正确，请点击图片换一张')
    const code = digits(6)
    messages.set(phone, { code, until: Date.now() + lifetime })
    say(`短信 ${phone}：【禾川良选】您的验证码是 ${code}，5 分钟内有效。`)
  })

  // Returns nothing when the code fits and throws otherwise, so callers simply go on after it.
  return function checkCode(phone = '', code?: string) {
    const message = messages.get(phone)
    if (!message || message.code !== code) throw new Refusal('短信验证码不正确')
    if (message.until < Date.now()) throw new Refusal('短信验证码已过期，请重新获取')
  }
}
