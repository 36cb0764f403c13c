/*
 * Serves fixed agreement texts and two paged lists of messages, all built once when the area is
 * set up and the same for whoever asks.
 */
import { pageOf, type Desk } from '../core'

/** Agreements and notices. */
export function notices({ get }: Desk) {
  const agreements = [
    '<h3>用户协议</h3><p>欢迎来到禾川良选。注册成为会员即表示您同意按本协议使用商城的服务。</p><p>一、会员账号仅供本人使用，请妥善保管密码与支付密码。</p><p>二、商品价格、运费与优惠以下单时确认页所示为准。</p><p>三、支持七天无理由退货的商品，请保持包装完好。</p>',
    '<h3>隐私协议</h3><p>我们只收集完成交易所需要的信息：手机号、收货地址与订单记录。</p><p>您可以随时在设置中注销账号，我们会在注销后删除您的个人信息。</p>',
  ]
  const leaving =
    '<h3>注销须知</h3><p>注销是不可恢复的操作。提交前请确认：</p><p>一、没有进行中的订单、退款或售后。</p><p>二、余额、佣金、积分与优惠券将全部清零，且无法找回。</p><p>三、推荐关系随账号一并解除，手机号可在 30 天后重新注册。</p>'
  // Without a type the text about leaving is sent; type 1 gives the privacy agreement, and an
  // unknown type such as 7 gives an empty string.
  get('/openapi/protocol/getInfo', ({ fields: { type } }) => ({
    protocol: type === undefined ? leaving : (agreements[Number(type)] ?? ''),
  }))

  const titles = ['订单已发货', '端午假期发货安排', '会员日满减开始了', '佣金到账提醒', '您收藏的商品降价了']
  // Titles repeat every five messages, and so does the index % 5 test, which keeps the holiday
  // text under the holiday title. Adding a title would break that pairing.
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
}
