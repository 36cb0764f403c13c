/*
 * Answers the app's requests about signing in, agreements and notices from sample data, and
 * supplies the texts of those screens. The area receives functions that tie an address to a
 * handler, and the shop whose members it looks up. A handler returns the result as a plain object
 * or throws a Refusal with the message for the member.
 */
import { pageOf, Refusal, type Area } from './core'
import { signIn } from './shop'

/** Signing in, agreements, notices. */
export const account: Area = ({ get, post, pack }, shop) => {
  get('/openapi/address/internationalMobilePrefix', () => ({
    data: [
      { name: '中国', value: '+86' },
      { name: '韩国', value: '+82' },
      { name: '新加坡', value: '+65' },
    ],
  }))

  post('/common/login/entry', ({ fields }) => {
    // The one field for the name takes either a phone number or a member's code.
    const member = shop.members.find(({ phone, userCode }) => fields.username === phone || fields.username === userCode)
    // An unknown member, one without a password and a wrong password get the same message.
    // Checking that a password exists matters: otherwise a missing one would equal a missing
    // field.
    if (!member?.password || member.password !== fields.passwd) throw new Refusal('账号或密码不正确')
    return { userSid: signIn(shop, member), regsucc_poster: '' }
  })

  // The position is the type that the app asks for: 0 for the user agreement, 1 for privacy.
  const agreements = [
    '<h3>用户协议</h3><p>欢迎来到禾川良选。注册成为会员即表示您同意按本协议使用商城的服务。</p><p>一、会员账号仅供本人使用，请妥善保管密码与支付密码。</p><p>二、商品价格、运费与优惠以下单时确认页所示为准。</p><p>三、支持七天无理由退货的商品，请保持包装完好。</p>',
    '<h3>隐私协议</h3><p>我们只收集完成交易所需要的信息：手机号、收货地址与订单记录。</p><p>您可以随时在设置中注销账号，我们会在注销后删除您的个人信息。</p>',
  ]
  // A type that is missing or out of range finds no entry and gives an empty text instead of an
  // error.
  get('/openapi/protocol/getInfo', ({ fields }) => ({ protocol: agreements[Number(fields.type)] ?? '' }))

  const titles = ['订单已发货', '端午假期发货安排', '会员日满减开始了', '佣金到账提醒', '您收藏的商品降价了']
  // Makes 23 messages, enough to try paging, with ids from 900 down to 878. The first two are
  // unread. Days run from 18 down to 2 and then start again, so index 17 has day 18 once more.
  const messages = Array.from({ length: 23 }, (_, index) => ({
    id: 900 - index,
    title: titles[index % titles.length],
    is_read: index < 2 ? 0 : 1,
    create_time: `2024-06-${String(18 - (index % 17)).padStart(2, '0')} 10:14:22`,
    content:
      index % 5 === 1
        ? '6 月 8 日至 6 月 10 日快递暂停揽收，期间的订单从 6 月 10 日起按付款顺序发出，生鲜类商品顺延一天。给您带来的不便敬请谅解。'
        : '点击“我的”可以查看详情，如有疑问请联系客服小禾。',
  }))
  // Without a signed-in member there is no list of messages, unlike the public notices below,
  // which anyone gets.
  get('/openapi/systemMsg/getMsgList', ({ page, member }) => ({ list: member && pageOf(messages, page) }))
  get('/openapi/user/getNoticeList', ({ page }) => ({
    notice_list: pageOf(
      [
        { title: '端午假期发货安排', content: '6 月 10 日起恢复发货，生鲜类商品顺延一天。' },
        { title: '新版会员等级上线', content: '黄金会员享受全场 98 折，生日当月额外赠送 100 积分。' },
      ],
      page,
    ),
  }))

  // Each key holds the Chinese text first and the Korean one second, so the order within a pair
  // matters.
  pack('notice', { title: ['通知', '알림'], Unread: ['未读', '안 읽음'], read: ['已读', '읽음'] })
  pack('pingtai', { yonghuxieyi: ['用户协议', '이용약관'], yinsi: ['隐私协议', '개인정보 처리방침'] })
  pack('login', {
    title: ['登录', '로그인'],
    password_login: ['密码登录', '비밀번호 로그인'],
    free_login: ['免密登录', '간편 로그인'],
    country_region: ['国家/地区', '국가/지역'],
    account_num: ['账号', '계정'],
    label_phone: ['请输入手机号或编号', '휴대폰 번호 또는 회원번호'],
    label_phonenum: ['请输入手机号', '휴대폰 번호를 입력하세요'],
    passwords: ['密码', '비밀번호'],
    lable_password: ['请输入密码', '비밀번호를 입력하세요'],
    logining: ['登录中...', '로그인 중...'],
    btn_login: ['登录', '로그인'],
    not_account: ['没有账号？', '계정이 없으신가요?'],
    btn_register: ['立即注册', '회원가입'],
    btn_reset: ['重置密码', '비밀번호 재설정'],
    set_password: ['忘记密码可以在这里重新设置', '비밀번호를 잊으셨다면 여기서 재설정하세요'],
    btn_know: ['知道了', '확인'],
    wx_login: ['微信登录', '위챗 로그인'],
    read_and_agree: ['我已阅读并同意', '읽고 동의합니다'],
    user_agreement: ['《用户协议》', '《이용약관》'],
    he: ['和', '및'],
    safe_agreement: ['《隐私协议》', '《개인정보 처리방침》'],
    tip_loginSuccess: ['登录成功', '로그인 성공'],
    tip_notSupport: ['当前环境不支持微信登录', '위챗 로그인을 지원하지 않습니다'],
    tip_not_installed: ['未安装微信', '위챗이 설치되어 있지 않습니다'],
    tip_shouquanFail: ['授权失败', '인증 실패'],
  })
}
