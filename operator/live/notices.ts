/*
 * Builds a fixed list of thirteen announcements when the area is set up, and serves it as pages
 * and as a single notice in HTML. The notices are separate from the rooms of the store.
 */
import { timeText } from '../book'
import { pageOf, type Area } from '../core'

const shows = [
  ['明前茶开园直播', 'live-tea', 1, '小叶'],
  ['春日厨房：一口铁锅做四道菜', 'live-kitchen', 2, '许师傅'],
  ['换季护肤答疑专场', 'live-care', 3, '净澈实验室'],
  ['旧屋翻新：客厅篇', 'live-home', 3, '慢慢布置'],
  ['果园现场：脐橙采收的最后一天，跟着果农从树上剪到装箱', 'cover-fruit', 3, '山里的阿禾、果农老罗'],
  ['会员专场', 'cover-gift', 0, '小禾'],
] as const

/** The operator's own announcements of shows. */
export const notices: Area = ({ get }) => {
  // Six shows fill thirteen notices: index 6 repeats the first title, but from there on the state
  // is 3 whatever the show says.
  const all = Array.from({ length: 13 }, (_, index) => {
    const [title, cover, state, zhubo] = shows[index % shows.length]!
    const [, month, day] = timeText((1 - index) * 1440)
      .slice(0, 10)
      .split('-')
    return {
      ...{ id: 301 + index, title, image_url: `/shop/${cover}.webp`, zhubo },
      ...{ state: index < shows.length ? state : 3, start_time: `${month}月${day}日 20:00` },
    }
  })
  get('/openapi/zhibo/zhiboPubList', ({ page }) => ({ list: pageOf(all, page) }))
  get('/openapi/zhibo/zhiboPubInfo', ({ fields }) => {
    const notice = all.find(({ id }) => String(id) === fields.zhibo_id)
    // An unknown id leaves content undefined instead of refusing the request.
    const content =
      notice &&
      `<p><img src="${notice.image_url}" alt=""></p><h3>${notice.title}</h3><p>主播：${notice.zhubo}</p>
      <p>开播前三十分钟可以进入直播间等候。直播中下单的商品按直播价结算，当天 24:00 前付款有效。</p>`
    return { data: { content } }
  })
}
