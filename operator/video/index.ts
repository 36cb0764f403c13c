import { timeText } from '../book'
import { toCard, type Goods } from '../catalogue'
import { pageOf, Refusal, type Area, type Call } from '../core'
import { perMember } from '../perMember'
import { newId, type Member, type Shop } from '../shop'
import { captions, categories, remarks } from './samples'

const states = { waiting: 0, shown: 1, refused: 2, coming: 5 }

interface Remark {
  id: number
  by: Member
  comment_content: string
  create_time: string
  likedBy: Set<Member>
}
interface Video {
  id: number
  by: Member
  title: string
  cate_id: number
  image_url: string
  video_url: string
  /** Under which the cloud service has it, where a member has filmed it. */
  film?: string
  state: number
  goods: Goods[]
  likedBy: Set<Member>
  /** Likes from before the sample shop began. */
  formerLikes: number
  remarks: Remark[]
}
interface News {
  id: number
  by: Member
  video: Video
  comment_content?: string
  create_time: string
}

/** Whom a member follows, newest first. */
const follows = perMember<Member[]>(() => [])
/** Likes and comments that others left on a member's videos, newest first. */
const newsOf = perMember<News[]>(() => [])
const introOf = perMember(() => ({ text: '' }))

function createVideos(shop: Shop): Video[] {
  const creators = shop.members.filter(({ nickname }) => nickname !== '微信用户')
  const films = ['live-tea', 'live-kitchen', 'live-home', 'live-care'] // one a category, over again
  return Array.from({ length: 230 }, (_, index) => {
    const by = creators[(index + 1) % creators.length]!
    const turn = index + Math.floor(index / creators.length) // each creator goes through all of them
    const [cate_id, title, cover, ...pictures] = captions[turn % captions.length]!
    return {
      ...{ id: 71_000 - index, by, title, cate_id, state: states.shown },
      image_url: `/shop/${cover}.webp`,
      video_url: `/shop/${films[(cate_id - 1) % films.length]}.mp4?v=${index}`,
      goods: pictures.flatMap((name) => shop.goods.find(({ picture }) => picture === `/shop/${name}.webp`) ?? []),
      ...{ likedBy: new Set(), formerLikes: (index * 137 + 1285) % 2400 },
      remarks: Array.from({ length: (index * 7 + 24) % 26 }, (_, place) => ({
        id: newId(),
        by: creators[(index + place + Math.floor(index / creators.length)) % creators.length]!,
        comment_content: remarks[(index + place) % remarks.length]!,
        create_time: timeText(-60 * (place + 1) - index),
        likedBy: new Set<Member>(),
      })),
    }
  })
}

/** Short videos: watched, liked, talked about, sold from and published. */
export const video: Area = ({ get, post }, shop) => {
  const videos = createVideos(shop)
  const praise = ({ formerLikes, likedBy }: Video) => formerLikes + likedBy.size
  /** What arrives later than its record is on its way until then. */
  function stateOf({ film, state }: Video) {
    const arrived = film ? shop.films.get(film) : undefined
    return film && !(arrived?.size && arrived.bytes.length === arrived.size) ? states.coming : state
  }
  const find = (id: string | undefined) => {
    const found = videos.find((known) => String(known.id) === id)
    if (!found) throw new Refusal('视频不存在或已删除')
    return found
  }
  const findMember = (id: string | undefined) => {
    const member = shop.members.find((known) => String(known.id) === id)
    if (!member) throw new Refusal('用户不存在')
    return member
  }
  const toRecord = (row: Video, visitor?: Member) => ({
    ...{ id: row.id, video_url: row.video_url, title: row.title, user_id: row.by.id, headimgurl: row.by.headimgurl },
    is_zan: visitor && row.likedBy.has(visitor) ? 1 : 0,
    praise_count: praise(row),
    comment_num: row.remarks.length,
    has_goods: row.goods.length ? 1 : 0,
  })

  // Watching.
  get('/openapi/dianbo/cateList', ({ visitor }) => ({
    cateList: categories.map((cate_name, index) => ({ id: index + 1, cate_name })),
    can_take_goods: visitor?.commission_level ? 1 : 0,
  }))
  get('/openapi/dianbo/videoList', ({ fields: { cate_id = '0' }, page, visitor }) => {
    const shown = videos.filter((row) => stateOf(row) === states.shown)
    const found = Number(cate_id) ? shown.filter((row) => row.cate_id === Number(cate_id)) : shown
    return { videoList: pageOf(found, page, 5).map((row) => toRecord(row, visitor)) }
  })
  get('/openapi/dianbo/videoInfo', ({ fields, visitor }) => ({ videoInfo: toRecord(find(fields.video_id), visitor) }))
  get('/openapi/dianbo/videoGoodsList', ({ fields }) => ({ goodsList: find(fields.video_id).goods.map(toCard) }))

  // Likes and comments.
  const tell = (row: Video, by: Member, comment_content?: string, create_time = timeText()) =>
    row.by !== by && newsOf(row.by).unshift({ id: newId(), by, video: row, comment_content, create_time })
  function like(row: Video, by: Member, at?: string) {
    if (!row.likedBy.has(by)) tell(row, by, undefined, at)
    row.likedBy.add(by)
  }
  function discuss(row: Video, by: Member, comment_content: string) {
    row.remarks.unshift({ id: newId(), by, comment_content, create_time: timeText(), likedBy: new Set() })
    tell(row, by, comment_content)
  }
  post('/openapi/dianbo/doLikeVideo', ({ fields, member }) => like(find(fields.video_id), member))
  post('/openapi/dianbo/delLikeVideo', ({ fields, member }) => {
    find(fields.video_id).likedBy.delete(member)
  })
  get('/openapi/dianbo/moreComment', ({ fields, page, visitor }) => {
    const all = find(fields.video_id).remarks
    const commentList = pageOf(all, page).map(({ id, by, comment_content, create_time, likedBy }) => ({
      ...{ id, comment_content, create_time, headimgurl: by.headimgurl, nickname: by.nickname },
      isSupport: visitor && likedBy.has(visitor) ? 1 : 0,
      praise_count: likedBy.size,
    }))
    return { comment_num: all.length, commentList }
  })
  post('/openapi/dianbo/doComment', ({ fields: { video_id, comment = '' }, member }) => {
    if (!comment) throw new Refusal('请填写评论')
    discuss(find(video_id), member, comment)
  })
  const likeRemark = (path: string, change: (likedBy: Set<Member>, member: Member) => void) =>
    post(`/openapi/dianbo/${path}`, ({ fields, member }) => {
      const remark = videos.flatMap((row) => row.remarks).find(({ id }) => String(id) === fields.comment_id)
      if (!remark) throw new Refusal('评论不存在')
      change(remark.likedBy, member)
    })
  likeRemark('doLikeComment', (likedBy, member) => likedBy.add(member))
  likeRemark('delLikeComment', (likedBy, member) => likedBy.delete(member))

  // Publishing. The same film sent twice is one video.
  post('/openapi/dianbo/addVideo', ({ fields, member }) => {
    const { ali_video_id = '', cate_id, title = '', goods_ids = '[]' } = fields
    if (!shop.films.has(ali_video_id)) throw new Refusal('视频不存在')
    if (videos.some(({ film }) => film === ali_video_id)) return
    const ids = (JSON.parse(goods_ids) as unknown[]).map(Number)
    const row: Video = {
      ...{ id: newId(), by: member, title, cate_id: Number(cate_id), state: states.waiting, film: ali_video_id },
      ...{ image_url: '/shop/cover-breakfast.webp', video_url: `/uploads/films/${ali_video_id}` },
      goods: ids.flatMap((id) => shop.goods.find((goods) => goods.id === id) ?? []),
      ...{ likedBy: new Set(), formerLikes: 0, remarks: [] },
    }
    videos.unshift(row)
    shop.cases.push({
      title: `短视频：${title}`,
      lines: [member.nickname, categories[row.cate_id - 1] ?? ''],
      approve: () => {
        row.state = states.shown
        for (const [place, other] of shop.members.filter((other) => other !== member).entries()) {
          like(row, other)
          if (place < 3) discuss(row, other, remarks[place]!)
        }
      },
      reject: () => (row.state = states.refused),
    })
  })
  post('/openapi/dianbo/delVideo', ({ fields, member }) => {
    const row = find(fields.video_id)
    if (row.by !== member) throw new Refusal('只能删除自己的视频')
    videos.splice(videos.indexOf(row), 1)
  })

  // Creators.
  const fansOf = (member: Member) => shop.members.filter((other) => follows(other).includes(member))
  const ownOf = (member: Member) => videos.filter(({ by }) => by === member)
  const likedOf = (member: Member) => videos.filter(({ likedBy }) => likedBy.has(member))
  const toTile = (row: Video) => ({
    ...{ id: row.id, image_url: row.image_url, praise_count: praise(row), state: stateOf(row) },
  })
  const toLikedTile = (row: Video) => ({ ...toTile(row), id: row.id + 1_000_000, video_id: row.id })
  const toProfile = (member: Member) => ({
    ...{ headimgurl: member.headimgurl, nickname: member.nickname, intro: introOf(member).text },
    zan_num: ownOf(member).reduce((sum, row) => sum + praise(row), 0),
    ...{ follow_num: follows(member).length, fans_num: fansOf(member).length },
    ...{ video_num: ownOf(member).length, like_num: likedOf(member).length },
  })
  const countRooms = (member: Member) => shop.rooms.filter(({ host }) => host === member).length
  get('/openapi/dianbo/myInfo', ({ member }) => ({
    info: toProfile(member),
    level: '新秀创作者',
    liveNum: countRooms(member),
  }))
  get('/openapi/dianbo/othersInfo', ({ fields, visitor }) => {
    const other = findMember(fields.user_id)
    return {
      info: { ...toProfile(other), zhibo_num: countRooms(other) },
      videoList: publicOf(other).slice(0, 10).map(toTile),
      likeList: likedOf(other).slice(0, 10).map(toLikedTile),
      isFollow: visitor && follows(visitor).includes(other) ? 1 : 0,
    }
  })
  const publicOf = (member: Member) => ownOf(member).filter((row) => stateOf(row) === states.shown)
  const tiles = (path: string, ask: (call: Call) => object[]) =>
    get(`/openapi/dianbo/${path}`, (call) => ({ videoList: pageOf(ask(call), call.page) }))
  tiles('moreMyCreateVideo', ({ member }) => ownOf(member).map(toTile))
  tiles('moreMyLikeVideo', ({ member }) => likedOf(member).map(toLikedTile))
  tiles('moreOthersCreateVideo', ({ fields }) => publicOf(findMember(fields.user_id)).map(toTile))
  tiles('moreOthersLikeVideo', ({ fields }) => likedOf(findMember(fields.user_id)).map(toLikedTile))

  post('/openapi/dianbo/updateUser', ({ member, fields: { nickName, avatarUrl, intro = '' } }) => {
    Object.assign(member, { nickname: nickName ?? member.nickname, headimgurl: avatarUrl ?? member.headimgurl })
    introOf(member).text = intro
    return { data: { nickname: member.nickname, headimgurl: member.headimgurl, intro } }
  })
  post('/openapi/dianbo/doFollow', ({ member, fields }) => {
    const other = findMember(fields.follow_user_id)
    if (other === member) throw new Refusal('不能关注自己')
    if (!follows(member).includes(other)) follows(member).unshift(other)
    if (follows(other).includes(member)) return
    // Creators of the sample shop are polite: they follow back and look at what there is.
    follows(other).unshift(member)
    const [latest] = publicOf(member)
    if (!latest) return
    like(latest, other)
    discuss(latest, other, '谢谢关注，互相学习')
  })
  post('/openapi/dianbo/delFollow', ({ member, fields }) => {
    const list = follows(member)
    const at = list.indexOf(findMember(fields.follow_user_id))
    if (at >= 0) list.splice(at, 1)
  })
  const people = (path: string, listOf: (member: Member) => Member[]) =>
    get(`/openapi/dianbo/${path}`, ({ member, page }) => ({
      followNum: follows(member).length,
      fansNum: fansOf(member).length,
      followList: pageOf(listOf(member), page).map((other) => ({
        ...{ id: other.id, headimgurl: other.headimgurl, nickname: other.nickname, intro: introOf(other).text },
        ...{ follow_user_id: other.id, user_id: other.id },
        is_follow: follows(member).includes(other) ? 1 : 0,
      })),
    }))
  people('myFollow', follows)
  people('myFans', fansOf)

  const news = (path: string, isWanted: (row: News) => boolean) =>
    get(`/openapi/dianbo/${path}`, ({ member, page }) => ({
      newsList: pageOf(newsOf(member).filter(isWanted), page).map(({ by, video: row, ...rest }) => ({
        ...rest,
        ...{ headimgurl: by.headimgurl, nickname: by.nickname, image_url: row.image_url },
        is_follow: follows(member).includes(by) ? 1 : 0,
      })),
    }))
  news('commentNews', ({ comment_content }) => Boolean(comment_content))
  news('zanNews', ({ comment_content }) => !comment_content)

  // What others did before the shop opened.
  const [first, second, third] = shop.members as [Member, Member, Member]
  follows(second).push(first)
  follows(third).push(first)
  follows(first).push(second)
  const visitors = shop.members.slice(1)
  for (const [place, row] of ownOf(first).slice(0, 14).entries()) {
    like(row, visitors[place % visitors.length]!, timeText(-50 * place - 7))
    for (const { by, comment_content, create_time } of row.remarks) tell(row, by, comment_content, create_time)
  }
  newsOf(first).sort((a, b) => b.create_time.localeCompare(a.create_time))
  for (const row of ownOf(second).slice(0, 12)) row.likedBy.add(first)

  get('/openapi/home/user_issue_protocol', () => ({
    protocol: `<h3>内容发布协议</h3><p>发布者保证作品由本人拍摄或已取得授权，画面与商品相符，不夸大功效，不出现他人的隐私。</p>
      <p>作品须经平台审核后展示。被投诉属实的作品将下架，情节严重的停止发布权限。</p>
      <p>作品中关联的商品按下单时的价格成交，佣金按会员等级结算。</p>`,
  }))
}
