/*
 * Registers the ways into a session: name and password, WeChat, phone with a code, registration
 * and password reset. Successful paths end in signIn, whose result goes back as userSid, mostly
 * through welcome. New members come from register alone, which also rewards the referrer. Where a
 * code is required, it is checked before members are looked up or changed.
 */
import { book } from '../book'
import { Refusal, type Call, type Desk } from '../core'
import { addMember, signIn, type Member, type Shop } from '../shop'
import type { openCodes } from './codes'

const wxUser = { nickname: '晚风里的阿宁', headimgurl: '/shop/member-6.webp', openid: 'wx-0001' }

/** Every way to become or be a member. */
export function signIns({ get, post }: Desk, shop: Shop, checkCode: ReturnType<typeof openCodes>) {
  // The test for an empty phone matters: members who have left keep a phone of '', and a blank
  // input would otherwise find one of them.
  const findByPhone = (phone: string | undefined) =>
    phone ? shop.members.find((member) => member.phone === phone) : undefined
  const welcome = (member: Member, regsucc_poster = '') => ({ userSid: signIn(shop, member), regsucc_poster })

  function checkPassword({ passwd = '' }: Call['fields']) {
    if (passwd.length < 6) throw new Refusal('登录密码至少 6 位')
    return passwd
  }
  // Details are spread last, so they win over the phone and referrer set here. An unknown
  // recommend value gives no reward and a recommend_id of 0.
  function register(fields: Call['fields'], details: Partial<Member>) {
    const referrer = shop.members.find(({ id }) => String(id) === fields.recommend)
    if (referrer) book(referrer, 'angelKey', 1, '邀请好友奖励')
    return welcome(
      addMember(shop, { phone: fields.phone, recommend_id: referrer?.id ?? 0, ...details }),
      '/shop/showcase-1.webp',
    )
  }

  get('/openapi/address/internationalMobilePrefix', () => ({
    data: [
      { name: '中国', value: '+86' },
      { name: '韩国', value: '+82' },
      { name: '新加坡', value: '+65' },
    ],
  }))

  post('/common/login/entry', ({ fields }) => {
    const member = shop.members.find(({ phone, userCode }) => fields.username === phone || fields.username === userCode)
    // Members without a password, such as those who joined by phone alone, are refused here
    // whatever they enter.
    if (!member?.password || member.password !== fields.passwd) throw new Refusal('账号或密码不正确')
    return welcome(member)
  })

  post('/common/login/appWxLogin', ({ fields: { jscode } }) => {
    const member = shop.members.find(({ nickname }) => nickname === '微信用户')
    return jscode === 'wx-member' && member ? { userSid: signIn(shop, member) } : { wxUser }
  })

  /** Signs in by phone, with a new member where there is none, or gives a phone to a member without one. */
  post('/common/brand/bandPhone', ({ fields, visitor }) => {
    checkCode(fields.phone, fields.code)
    const owner = findByPhone(fields.phone)
    // A visitor signed in without a phone gets this one added to the existing record, unless
    // another member holds it.
    if (visitor && !visitor.phone) {
      if (owner) throw new Refusal('该手机号已绑定其他账号')
      visitor.phone = fields.phone!
      return welcome(visitor)
    }
    // Without an openId this is undefined or '', and spreading either adds nothing to the new
    // member.
    const fromWx = fields.openId && { nickname: fields.nickName, headimgurl: fields.avatarUrl }
    return owner ? welcome(owner) : register(fields, { ...fromWx })
  })

  post('/common/login/register', ({ fields }) => {
    checkCode(fields.phone, fields.code)
    const password = checkPassword(fields)
    if (findByPhone(fields.phone)) throw new Refusal('该手机号已注册，请直接登录')
    return register(fields, { password })
  })

  post('/common/login/resetPasswd', ({ fields }) => {
    checkCode(fields.phone, fields.code)
    const member = findByPhone(fields.phone)
    if (!member) throw new Refusal('该手机号还没有注册')
    member.password = checkPassword(fields)
    return welcome(member)
  })

  post('/common/brand/logout', ({ fields }) => void shop.sessions.delete(fields.userSid ?? ''))
}
