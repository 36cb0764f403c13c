/*
 * Serves the families: groups with a head, admins, members and posts, built once in memory when
 * the area is set up and changed in place by the handlers. A request names a family or post by id;
 * find and findPost turn that into the live object or refuse, mayLead and check decide on rights,
 * and the handler then alters it. Paid entry and paid posts go through askForPayment, whose paid
 * callback opens the access. Likes and comments also pass through tell, which files news for the
 * post's author.
 */
import { payWays } from '../../src/common/utils/payment/ways'
import { timeText } from '../book'
import { pageOf, Refusal, type Area } from '../core'
import { askForPayment } from '../payments'
import { newId, type Member, type Shop } from '../shop'
import { materials } from './materials'
import { commentOn, toComment, type Discussed } from './posts'

interface Post extends Discussed {
  by: Member
  title: string
  content: string
  imageurls: string[]
  /**
   * Doubles as the film switch: 'sample' picks one of two built-in films by the post's id, another
   * non-empty value is the last part of a path under /uploads/films/.
   */
  video_id: string
  price: string
  isTop: boolean
  create_time: string
  /** Who has paid for it. */
  readers: Set<Member>
}
/**
 * The head also stands in members, put first wherever a family is made, but need not be in admins;
 * ask mayLead instead of looking into admins alone. Admins are picked from members.
 */
interface Family {
  id: number
  head: Member
  admins: Set<Member>
  members: Member[]
  title: string
  image_url: string
  notice: string
  price: string
  posts: Post[]
}

const texts = [
  [
    '今年的第一锅新茶',
    '凌晨四点起来杀青，锅温两百二十度，手心全是香气。\n想看全过程的留言，我周末再拍一次。',
    'cover-tea',
  ],
  ['十分钟早餐表', '周一到周日各一份，照着做不用动脑子。孩子最爱周三的小米南瓜。', 'cover-breakfast'],
  ['挑水果的三句口诀', '一听二看三掂量。图里左边这几个是最甜的，右边的再放两天。', 'cover-fruit'],
  ['浴室收纳前后对比', '只买了两样东西，花了不到五十块。', 'cover-bath'],
] as const
const remarks = ['学到了', '请问在哪里可以买到？', '照着做了，全家都说好', '收藏了慢慢看', '下次聚会可以试试']

/**
 * The index settles the shape of each sample. Index 3 gives the fourth text, no pictures but the
 * sample film, price 0.50, likes from the first three others and 15 % 13 = 2 comments.
 */
function createPost(by: Member, index: number, others: Member[]): Post {
  const [title, content, cover] = texts[index % texts.length]!
  return {
    ...{ id: newId(), by, title, content, isTop: false, create_time: timeText(-90 * (index + 1)) },
    ...{ imageurls: index % 4 === 3 ? [] : [`/shop/${cover}.webp`, '/shop/cover-gift.webp'].slice(0, 1 + (index % 2)) },
    ...{ video_id: index % 4 === 3 ? 'sample' : '', price: index % 3 ? '2.00' : '0.50' },
    ...{ readers: new Set(), likedBy: new Set(others.slice(0, index % 4)) },
    comments: Array.from({ length: (index * 5) % 13 }, (_, place) =>
      toComment(others[place % others.length]!, remarks[place % remarks.length]!),
    ),
  }
}

function createFamilies(shop: Shop): Family[] {
  const all = shop.members.filter(({ nickname }) => nickname !== '微信用户')
  // Taken by position, so the shop must have at least five members in a fixed order; the cast
  // hides a shorter list from the type checker.
  const [lin, he, , , bater] = shop.members as [Member, Member, Member, Member, Member]
  const names = [
    ['山里人家', he, '18.00', 'cover-tea', 46],
    ['早餐研究所', all[5] ?? he, '0', 'cover-breakfast', 24],
    ['草原来信', bater, '9.90', 'live-home', 9],
    ['收纳互助会', all[6] ?? he, '0', 'cover-bath', 6],
    ['春茶采访团，走到哪里喝到哪里写到哪里', all[7] ?? he, '66.00', 'live-tea', 3],
    ['读书角', all[4] ?? he, '0', 'cover-reading', 0],
  ] as const
  // Ids run from 301 to 306. At odd places bater is kept out of the member list and at even ones
  // lin, unless heading the family; the list stops at seven. Every third post, from index 0 on, is
  // by someone from all, so its author may be no member of the family.
  return names.map(([title, head, price, cover, count], place) => ({
    ...{ id: 301 + place, head, admins: new Set<Member>(), title, price, image_url: `/shop/${cover}.webp` },
    members: [head, ...all.filter((member) => member !== head && member !== (place % 2 ? bater : lin))].slice(0, 7),
    notice: '只发自己拍的、自己做的。转载请注明出处，广告一律删除。每月最后一个周六线上碰头，时间另行通知。',
    posts: Array.from({ length: count }, (_, index) =>
      createPost(index % 3 ? head : all[index % all.length]!, index, all),
    ),
  }))
}

/** Families that members found, join and write for; the material centre stands beside them. */
export const community: Area = (desk, shop) => {
  const { get, post } = desk
  materials(desk, shop)
  const families = createFamilies(shop)

  const find = (id: string | undefined) => {
    const family = families.find((one) => String(one.id) === id)
    if (!family) throw new Refusal('家族不存在')
    return family
  }
  // Searches across families, so a post's id is enough to reach it. The family comes back too,
  // because rights and deletion depend on it.
  const findPost = (id: string | undefined) => {
    for (const family of families) {
      const found = family.posts.find((one) => String(one.id) === id)
      if (found) return { family, found }
    }
    throw new Refusal('帖子不存在或已删除')
  }
  const mayLead = (family: Family, member?: Member) =>
    Boolean(member && (family.head === member || family.admins.has(member)))
  // One member may head several sample families through the fallbacks in createFamilies; the first
  // in the list then counts.
  const ledBy = (member: Member) => families.find(({ head }) => head === member)
  // Looked up on each call, so a family founded later shows without registering anything again. 0
  // stands for no family.
  shop.homeFields.push((member) => {
    const own = ledBy(member)
    return { hasFamily: own ? 1 : 0, familyId: own?.id ?? 0 }
  })

  const toMember = (family: Family, member: Member) => ({
    ...{ user_id: member.id, nickname: member.nickname, headimgurl: member.headimgurl },
    ...{ is_creator: family.head === member ? 1 : 0, is_leader: mayLead(family, member) ? 1 : 0 },
  })
  const toFamily = (family: Family) => ({
    ...{ title: family.title, image_url: family.image_url, notice: family.notice, price: family.price },
    ...{ total_member: family.members.length, author: family.head.nickname, user_id: family.head.id },
    userList: family.members.slice(0, 5).map((member) => toMember(family, member)),
  })
  const toRow = (family: Family) => ({ ...toFamily(family), id: family.id, total_tieba: family.posts.length })

  // Finding and joining one.
  get('/openapi/family/bannerList', () => ({ bannerList: [{ image_url: '/shop/banner-home.webp' }] }))
  get('/openapi/family/listpage', ({ fields, page }) => {
    const rank = (family: Family) => (fields.orderBy === '1' ? family.posts.length : family.members.length)
    // Sorts a copy, because sort works in place and new families are put at the front of the
    // original. Equal ranks retain that order, as the sort is stable.
    const sorted = [...families].sort((a, b) => rank(b) - rank(a))
    return { list: pageOf(sorted, page).map(toRow) }
  })
  get('/openapi/family/myJoinFamily', ({ member, page }) => ({
    dataList: pageOf(
      families.filter(({ members }) => members.includes(member)),
      page,
      20,
    ).map((family) => ({ ...toFamily(family), family_id: family.id, tieba_count: family.posts.length })),
  }))
  get('/openapi/family/myFamily', ({ member }) => ({ myFamily: ledBy(member) ? { id: ledBy(member)!.id } : {} }))
  get('/openapi/family/familyCenter', ({ visitor, fields }) => {
    const family = find(fields.family_id)
    return {
      family: toRow(family),
      isJoin: visitor && family.members.includes(visitor) ? 1 : 0,
      canEdit: mayLead(family, visitor) ? 1 : 0,
      needPay: Number(family.price) ? 1 : 0,
    }
  })
  post('/openapi/family/joinFamily', ({ member, fields }) => {
    const family = find(fields.family_id)
    if (Number(family.price)) throw new Refusal('加入该家族需要付费')
    // members is a list, not a set, so this test is what keeps a second call from adding the
    // member twice.
    if (!family.members.includes(member)) family.members.push(member)
  })
  post('/openapi/family/quickOrder', (call) => {
    const { member, fields } = call
    const family = find(fields.family_id)
    // Type 2 buys a single post, anything else entry to the family. Either way family_id must be
    // valid, as find runs first.
    const wanted = fields.type === '2' ? findPost(fields.tieba_id).found : undefined
    if (wanted ? wanted.readers.has(member) : family.members.includes(member)) throw new Refusal('已经支付过了')
    const amount = Number(wanted?.price ?? family.price).toFixed(2)
    return askForPayment(shop, call, {
      ...{ orderId: `J${newId()}`, orderType: 4, amount, payType: payWays.wechat },
      // Access is granted only here, when askForPayment calls back; asking for the payment changes
      // neither readers nor members.
      paid: () => void (wanted ? wanted.readers.add(member) : family.members.push(member)),
    })
  })

  // Posts.
  const films = ['/shop/live-tea.mp4', '/shop/live-kitchen.mp4']
  get('/openapi/family/tiebaList', ({ visitor, fields, page }) => {
    const family = find(fields.family_id)
    const isMember = visitor && family.members.includes(visitor)
    // Pinned posts come first; within both groups the stable sort keeps the stored order, new
    // posts in front.
    const sorted = [...family.posts].sort((a, b) => Number(b.isTop) - Number(a.isTop))
    return {
      dataList: pageOf(sorted, page, 20).map((one) => {
        const canRead = isMember || one.by === visitor || (visitor && one.readers.has(visitor))
        const film = one.video_id === 'sample' ? films[one.id % 2] : `/uploads/films/${one.video_id}`
        return {
          ...{ id: one.id, title: one.title, price: one.price, create_time: one.create_time },
          ...{ user_id: one.by.id, nickname: one.by.nickname, headimgurl: one.by.headimgurl },
          ...{ content: one.content, imageurls: one.imageurls },
          ...{ type: one.video_id ? 1 : 0, video_url: one.video_id ? film : '' },
          ...{ can_read: canRead ? 1 : 0, is_top: one.isTop ? 1 : 0 },
          ...{ is_zan: visitor && one.likedBy.has(visitor) ? 1 : 0, like_count: one.likedBy.size },
          ...{ comment_count: one.comments.length, commentList: pageOf(one.comments, 1, 5) },
        }
      }),
    }
  })
  // News by receiving author, newest first, for likes and comments together; newsPage splits them.
  const news = new Map<Member, { kind: 'comment' | 'like'; row: object }[]>()
  function tell({ family, found }: { family: Family; found: Post }, by: Member, comment_content?: string) {
    if (found.by === by) return
    const row = {
      ...{ headimgurl: by.headimgurl, nickname: by.nickname, comment_content, create_time: timeText() },
      ...{ image_url: found.imageurls[0] ?? family.image_url, family_id: family.id },
    }
    const list = news.get(found.by) ?? []
    // The kind follows from whether a comment text was given, so an empty text would be filed as a
    // like; doComment must let commentOn refuse it first.
    news.set(found.by, [{ kind: comment_content ? 'comment' : 'like', row }, ...list])
  }
  post('/openapi/family/doLikeTieba', ({ member, fields }) => {
    const post = findPost(fields.tieba_id)
    // Asked before the add below, so liking twice brings one piece of news. Unliking and liking
    // again brings another, as delLikeTieba leaves the news in place.
    if (!post.found.likedBy.has(member)) tell(post, member)
    post.found.likedBy.add(member)
  })
  post('/openapi/family/delLikeTieba', ({ member, fields }) => {
    findPost(fields.tieba_id).found.likedBy.delete(member)
  })
  post('/openapi/family/doComment', ({ member, fields }) => {
    const post = findPost(fields.tieba_id)
    commentOn(post.found, member, fields)
    tell(post, member, fields.comment)
  })
  get('/openapi/family/moreComment', ({ fields, page }) => ({
    commentList: pageOf(findPost(fields.tieba_id).found.comments, page, 5),
  }))
  const newsPage = (path: string, wanted: 'comment' | 'like') =>
    get(`/openapi/family/${path}`, ({ member, page }) => ({
      newsList: pageOf(
        (news.get(member) ?? []).filter(({ kind }) => kind === wanted),
        page,
        20,
      ).map(({ row }) => row),
    }))
  newsPage('commentNews', 'comment')
  newsPage('zanNews', 'like')

  get('/openapi/family/tiebaInfo', ({ fields }) => {
    const { title, content, price, imageurls, video_id } = findPost(fields.tieba_id).found
    return { info: { title, content, price, imageurls, video_id } }
  })
  // Gives all five fields a value, so an edit replaces each of them and what was not sent falls
  // back to its default. Pictures arrive as one text: 'a,,b' becomes a and b.
  const read = ({ title = '', price = '', content = '', imageurls = '', video_id = '' }: Record<string, string>) => ({
    ...{ title, price, content, imageurls: imageurls.split(',').filter(Boolean), video_id },
  })
  post('/openapi/family/createTieba', ({ member, fields }) => {
    const family = find(fields.family_id)
    if (!family.members.includes(member)) throw new Refusal('加入家族后才可以发布')
    // At index 0 createPost supplies id, author and empty sets of likes and readers; the later
    // spreads must follow it to replace the sample text, price and time.
    family.posts.unshift({ ...createPost(member, 0, [member]), ...read(fields), create_time: timeText(), comments: [] })
  })
  const check = (member: Member, { family, found }: ReturnType<typeof findPost>) => {
    if (found.by !== member && !mayLead(family, member)) throw new Refusal('你不能修改这个帖子')
  }
  post('/openapi/family/editTieba', ({ member, fields }) => {
    const post = findPost(fields.tieba_id)
    check(member, post)
    // Changes the object in place, so id, likes, comments and paid readers survive the edit.
    Object.assign(post.found, read(fields))
  })
  post('/openapi/family/topTieba', ({ member, fields }) => {
    const post = findPost(fields.tieba_id)
    check(member, post)
    post.found.isTop = true
  })
  post('/openapi/family/deleteTieba', ({ member, fields }) => {
    const post = findPost(fields.tieba_id)
    check(member, post)
    // Works on the family object that findPost returned, so the list is replaced in families
    // itself.
    post.family.posts = post.family.posts.filter((one) => one !== post.found)
  })

  // Leading one.
  const draft = ({ title = '', image_url = '', price = '', notice = '' }: Record<string, string>) => ({
    ...{ title, image_url, price, notice },
  })
  post('/openapi/family/storeFamily', ({ member, fields }) => {
    if (ledBy(member)) throw new Refusal('你已经有家族了')
    const id = newId()
    // The founder goes into members as well, or createTieba would refuse their posts.
    families.unshift({ ...draft(fields), id, head: member, admins: new Set(), members: [member], posts: [] })
    return { family_id: id }
  })
  post('/openapi/family/editFamily', ({ member, fields }) => {
    const family = find(fields.family_id)
    if (!mayLead(family, member)) throw new Refusal('你不能修改这个家族')
    Object.assign(family, draft(fields))
    return { family_id: family.id }
  })
  get('/openapi/family/familyInfo', ({ fields }) => {
    const family = find(fields.family_id)
    const { userList, ...record } = toFamily(family)
    return { family: record, userList, zhanglaoNum: family.admins.size }
  })
  get('/openapi/family/memberList', ({ fields, page }) => {
    const family = find(fields.family_id)
    return { dataList: pageOf(family.members, page).map((member) => toMember(family, member)) }
  })
  // Builds both endpoints for admins. Only the head may call them, admins may not; a user_id
  // outside the family changes nothing and still succeeds.
  const appoint = (path: string, change: (admins: Set<Member>, member: Member) => void) =>
    post(`/openapi/family/${path}`, ({ member, fields }) => {
      const family = find(fields.family_id)
      if (family.head !== member) throw new Refusal('只有族长可以设置')
      const other = family.members.find(({ id }) => String(id) === fields.user_id)
      if (other) change(family.admins, other)
    })
  appoint('setLeader', (admins, member) => admins.add(member))
  appoint('delLeader', (admins, member) => admins.delete(member))

  // Each pair is Chinese, then Korean, and getLanguage picks by place. mFamily and jiazu share
  // words but not spellings, such as huoyudu and huoyuedu, so keys cannot be copied from one to
  // the other.
  desk.pack('family', { is_leader: ['族长', '족장'], is_admin: ['长老', '장로'] })
  desk.pack('mFamily', {
    ...{ mine: ['我的', '내 '], renshu: ['人数', '인원'], huoyudu: ['活跃度', '활동'], member: ['成员', '멤버'] },
    ...{
      tiezi: ['帖子', '게시물'],
      faqizhe: ['发起人', '개설자'],
      gonggao: ['公告：', '공지: '],
      view: ['查看', '보기'],
    },
  })
  desk.pack('jiazu', {
    ...{ people_num: ['人数', '인원'], huoyuedu: ['活跃程度', '활동'], member: ['成员', '멤버'] },
    ...{ tiezi: ['帖子', '게시물'], chakan: ['查看', '보기'] },
  })
}
