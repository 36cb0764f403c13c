/*
 * Takes withdrawal requests, lists them and hands each to the desk. The money leaves the cash
 * balance at the moment of the request; approving changes only the state, while refusing books the
 * amount back. The member's list and the case at the desk share one `Withdrawal` object, so a
 * decision shows in the bill without further work. `hasSigned` comes from `signing`, which
 * therefore has to run first.
 */
import { book, timeText } from '../book'
import { pageOf, Refusal, type Desk } from '../core'
import { drawCode } from '../qrCode'
import { newId, type Member, type Shop } from '../shop'
import type { signing } from './signing'
import { checkPayPassword, readAmount } from './transfers'

interface Withdrawal {
  id: number
  /** 0 under review, 1 paid out, 2 refused. */
  state: 0 | 1 | 2
  create_time: string
  money: string
  remark: string
}
/**
 * Indexed by `state`, so the order has to follow 0, 1, 2.
 */
const stateWords = ['审核中', '已打款', '已驳回']

const methods = [
  { type: 0, title: '支付宝' },
  { type: 1, title: '微信' },
  { type: 2, title: '银行卡' },
]

/** Money on its way out of the cash balance; a person at the desk decides about each. */
export function withdrawals({ get, post }: Desk, shop: Shop, { hasSigned }: ReturnType<typeof signing>) {
  // State and remark go by the same remainder: index 1 is refused, carries the remark about the
  // name and is over 237.00.
  const sample = (count: number): Withdrawal[] =>
    Array.from({ length: count }, (_, index) => ({
      id: newId(),
      state: ([1, 2, 1, 1, 0] as const)[index % 5]!,
      create_time: timeText(-1440 * (3 + index * 6)),
      money: (100 + ((index * 137) % 900)).toFixed(2),
      remark: index % 5 === 1 ? '开户人姓名与银行卡不一致，请核对后重新提交。' : '',
    }))
  const lists = new Map<Member, Withdrawal[]>(
    shop.members.map((member) => [member, sample({ 13805716620: 3, 13900000002: 23 }[member.phone] ?? 0)]),
  )
  const listOf = (member: Member) => {
    // The new list has to be stored, or the `unshift` of a first withdrawal would go to an array
    // that nothing keeps.
    if (!lists.has(member)) lists.set(member, [])
    return lists.get(member)!
  }
  const cards = new Map<Member, object>()

  get('/openapi/user/withDrawPage', ({ member, origin }) => ({
    with_draw_bank_type: member.modules ? [...methods, { type: 3, title: '企业网银' }] : methods,
    with_draw_tips: ['单笔提现金额不低于 10 元。', '提交后 1 至 3 个工作日到账，节假日顺延。'],
    withDrawBankInfo: cards.get(member) ?? '',
    h5_qrcode: `${origin}/stand-in/withdrawal?code=${member.userCode}`,
  }))
  get('/stand-in/withdrawal', async ({ fields: { code = '' }, origin }) => {
    // Encoded twice: here the code within the page's query, below the whole page, so that its own
    // ? and & stay inside `h5path`.
    const page = `pages/vobeiTixian/vobeiTixian?fromqr=1&code=${encodeURIComponent(code)}`
    const svg = await drawCode(`${origin}/mall/home/index?h5path=${encodeURIComponent(page)}`)
    return new Response(svg, { headers: { 'content-type': 'image/svg+xml' } })
  })

  post('/openapi/User/withDraw', ({ member, fields }) => {
    const { type = '', money, account = '', name = '', bank_name = '', passwd } = fields
    const title = methods.find((method) => String(method.type) === type)?.title ?? '银行卡'
    if (!hasSigned(member)) throw new Refusal('请先签署提现协议')
    if ((shop.settings.tixian_zhuanzhang_mima ?? '1') === '1') checkPayPassword(member, passwd)
    const amount = readAmount(money)
    if (amount < 10) throw new Refusal('单笔提现金额不低于 10 元')
    // The refusals stand above this line, so none of them leaves money taken. Of 200 in cash,
    // asking for 50 leaves 150, and a rejection at the desk brings back 200.
    book(member, 'cash', -amount, `提现到${title}`)
    // Remembered for withDrawPage; a request without a bank name leaves the earlier card in place.
    if (bank_name) cards.set(member, { type: 2, bank_name, account, name })

    const withdrawal: Withdrawal = {
      id: newId(),
      state: 0,
      create_time: timeText(),
      money: amount.toFixed(2),
      remark: '',
    }
    listOf(member).unshift(withdrawal)
    shop.cases.push({
      title: `提现 ￥${withdrawal.money}：${member.nickname}`,
      lines: [title, bank_name, account, name].filter(Boolean),
      approve: () => (withdrawal.state = 1),
      reject(reason) {
        Object.assign(withdrawal, { state: 2, remark: reason })
        book(member, 'cash', amount, '提现驳回，金额退回')
      },
    })
  })
  get('/openapi/user/withdrawBill', ({ member, page }) => ({
    bill: pageOf(listOf(member), page).map((row) => ({ ...row, state_msg: stateWords[row.state] })),
  }))
}
