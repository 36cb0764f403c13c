/*
 * Registers the routes through which members change their own record. Handlers write straight to
 * the objects held in shop.members, and the two referrer routes share one binding routine. Leaving
 * blanks the record and ends its sessions, a state the sign-in routes know how to refuse.
 */
import { Refusal, type Call, type Desk } from '../core'
import type { Shop } from '../shop'
import type { openCodes } from './codes'

/** What members look after themselves: profile, pay password, referrer, and leaving for good. */
export function memberCare({ get, post }: Desk, shop: Shop, checkCode: ReturnType<typeof openCodes>) {
  const mentorOf = (id: number | undefined) => shop.members.find((member) => member.id === id)

  get('/openapi/user1/setting', ({ visitor }) => ({ show_first_user: mentorOf(visitor?.recommend_id) ? 1 : 0 }))
  get('/openapi/user1/firstUser', ({ member }) => {
    const { headimgurl, nickname, phone } = mentorOf(member.recommend_id) ?? {}
    return { headimgurl, nickname, phone }
  })

  post('/openapi/home/updateUser', ({ member, fields }) => {
    Object.assign(member, { nickname: fields.nickName, headimgurl: fields.avatarUrl })
    return { data: { nickname: member.nickname, headimgurl: member.headimgurl } }
  })

  post('/common/user/paymentPasswd', ({ member, fields }) => {
    // A failed check throws, so the pay password is stored only after the code, the six-digit
    // format and the repetition have passed.
    checkCode(fields.phone, fields.code)
    if (!/^\d{6}$/.test(fields.passwd ?? '')) throw new Refusal('支付密码为 6 位数字')
    if (fields.passwd !== fields.re_passwd) throw new Refusal('两次输入的支付密码不一致')
    member.payPassword = fields.passwd!
  })

  get('/openapi/home/recommendPoster', () => ({
    code_poster: '/shop/banner.webp',
    link_type: 8,
    link_value: '',
  }))
  const bind = ({ member, fields }: Call) => {
    const referrer = shop.members.find(({ userCode }) => userCode === fields.code)
    if (!referrer || referrer === member) throw new Refusal('推荐码不存在，请核对后再试')
    member.recommend_id = referrer.id
    return { recommend_id: referrer.id }
  }
  post('/openapi/home/setRecommendUser', (call) => {
    // A recommend_id of 0 counts as no referrer, so such a member may still bind one.
    if (call.member.recommend_id) throw new Refusal('您已经绑定过推荐人')
    return bind(call)
  })
  post('/openapi/user/modifyRecommend', bind)
  post('/openapi/user1/sync_kovy_user', ({ member, fields }) => {
    if (!/^\d+$/.test(fields.haoma ?? '')) throw new Refusal('没有找到这个会员编号')
    member.userCode = `HC${fields.haoma}`
  })

  post('/openapi/user/cancelUser', ({ member }) => {
    // The record stays in shop.members. With a blank password the login by name refuses it, and a
    // blank phone is never matched by findByPhone.
    Object.assign(member, { phone: '', password: '', nickname: '已注销' })
    for (const [sid, owner] of shop.sessions) if (owner === member) shop.sessions.delete(sid)
  })
}
