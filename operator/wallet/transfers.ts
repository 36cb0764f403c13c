/*
 * Moves balances between members, or between two currencies of one member, and exports its amount
 * and password checks for the rest of the wallet. A transfer takes two requests: verifyPhone finds
 * the receiver and returns an id, and `transfer` looks that person up again by `to_uid`. The
 * amount is read, and for cash the password tested, before anything is booked.
 */
import { book, type Currency } from '../book'
import { Refusal, type Area, type Call, type Desk } from '../core'
import type { Member, Shop } from '../shop'
import { findPerson } from '../strangers'

/** An amount as a member types it. */
export function readAmount(text = '', isWhole = false) {
  const amount = Number(text)
  // Written as `!(amount > 0)` because text such as 'abc' becomes NaN, for which `amount <= 0`
  // would be false.
  if (!(amount > 0) || Math.round(amount * 100) !== amount * 100) throw new Refusal('请输入正确的金额')
  // Stops 12.5, for example, which passes the line above but can't be given in mili or gold.
  if (isWhole && !Number.isInteger(amount)) throw new Refusal('请输入整数')
  return amount
}

export function checkPayPassword({ payPassword }: Member, passwd = '') {
  // Comes first so that a member without a password is told to set one, whatever was typed.
  if (!payPassword) throw new Refusal('您还没有设置支付密码，请先设置')
  if (payPassword !== passwd) throw new Refusal('支付密码不正确')
}

/** Gives what one member holds to another one; both ledgers tell of it. */
export function transfer(shop: Shop, { member, fields }: Call, currency: Currency, amount: number) {
  const receiver = findPerson(shop, ({ id }) => String(id) === fields.to_uid)
  if (!receiver) throw new Refusal('接收方用户不存在')
  // Both refusals stand before the first booking, so a refused transfer leaves no trace in either
  // ledger.
  if (receiver === member) throw new Refusal('不能转账给自己')
  // The giver is charged first; if that booking throws, the receiver has been given nothing.
  book(member, currency, -amount, `转给 ${receiver.nickname}`)
  // The person found may have no `balances`; then only the giver's ledger gets an entry.
  if ('balances' in receiver) book(receiver as Member, currency, amount, `${member.nickname} 转入`)
}

export const transfers: Area = ({ post, pack }: Desk, shop) => {
  post('/openapi/user/verifyPhone', ({ member, fields }) => {
    // The test for an empty phone keeps a blank input from matching someone who has none on
    // record.
    const found = findPerson(shop, ({ phone }) => phone !== '' && phone === fields.phone?.trim())
    if (!found) throw new Refusal('该手机号还没有注册会员')
    if (found === member) throw new Refusal('不能转账给自己')
    const { id, headimgurl, nickname } = found
    return { info: { id, headimgurl, nickname } }
  })

  post('/openapi/user1/transferMoney', (call) => {
    // Without the setting the password is asked for; any value other than '1' turns that off.
    if ((shop.settings.tixian_zhuanzhang_mima ?? '1') === '1') checkPayPassword(call.member, call.fields.passwd)
    transfer(shop, call, 'cash', readAmount(call.fields.money))
  })
  post('/openapi/user1/transferMili', (call) => transfer(shop, call, 'mili', readAmount(call.fields.money, true)))
  post('/openapi/user1/transferGold', (call) => transfer(shop, call, 'gold', readAmount(call.fields.gold, true)))
  post('/openapi/user1/transferCommission', (call) => transfer(shop, call, 'commiss', readAmount(call.fields.money)))
  post('/openapi/User1/voyouTransfer', ({ member, fields }) => {
    // Stays with one member: 20 typed here means cash down by 20 and commission up by 20.
    const amount = readAmount(fields.num)
    book(member, 'cash', -amount, '转入佣金')
    book(member, 'commiss', amount, '余额转入')
  })

  pack('vobeiAccounts', {
    jiehsoufang: ['接收方', '받는 사람'],
    label_phone: ['请输入转账接收方手机', '받는 사람의 휴대폰 번호'],
    duifang_xinxi: ['对方信息', '상대방 정보'],
    zz_edu: ['转账额度', '이체 금액'],
    label_money: ['请输入金额', '금액을 입력하세요'],
    btn_n_zhuanzhang: ['确认转账', '이체하기'],
    tip_jsfPhone: ['请输入接收方手机号', '받는 사람의 휴대폰 번호를 입력하세요'],
    bucunzai: ['接收方用户不存在', '받는 사람이 존재하지 않습니다'],
    tip_srMoney: ['请输入金额', '금액을 입력하세요'],
    tip_noTuihui: ['转账后不支持退回，是否确认转账？', '이체 후에는 취소할 수 없습니다. 이체하시겠습니까?'],
    tip_zzSuccess: ['转账成功', '이체되었습니다'],
    pwd_label: ['请输入支付密码', '결제 비밀번호를 입력하세요'],
  })
  pack('vomiTransfer', {
    jieshoufang: ['接收方', '받는 사람'],
    jeishoufang_label: ['请输入转账接收方手机', '받는 사람의 휴대폰 번호'],
    duifang_info: ['对方信息', '상대방 정보'],
    edu: ['转账额度', '이체 수량'],
    edu_label: ['请输入数量', '수량을 입력하세요'],
    confirm_zhuanzhang: ['确认转账', '이체하기'],
    phone_content: ['请输入接收方手机号', '받는 사람의 휴대폰 번호를 입력하세요'],
    no_jieshoufang: ['接收方用户不存在', '받는 사람이 존재하지 않습니다'],
    money_content: ['请输入数量', '수량을 입력하세요'],
    zhunzhang_tishi: ['转账后不支持退回，是否确认转账？', '이체 후에는 취소할 수 없습니다. 이체하시겠습니까?'],
    cancel: ['取消', '취소'],
    confirm: ['确定', '확인'],
  })
}
