/*
 * Keeps the shop's ready-made posts in one in-memory list, newest first, and lets members read,
 * like, comment on, share and write them. The list is filled from samples when the area is set up;
 * find turns a request's tieba_id into the live record or refuses, and toRecord shapes it for the
 * list and the single view. Comments go through commentOn as for family posts, and the gold for
 * sharing is booked by a call of its own.
 */
import { book, timeText } from '../book'
import { answer, pageOf, Refusal, type Area } from '../core'
import { newId, type Member } from '../shop'
import { commentOn, toComment, type Discussed } from './posts'

interface Material extends Discussed {
  by: Member
  content: string
  imageurls: string[]
  /**
   * 0 when the post shows none of the goods; toRecord then answers a goodsInfo with id 0.
   */
  goodsId: number
  /** What sharing it costs in gold. */
  reduce_gold: number
  create_time: string
}

const samples = [
  ['明前茶开园，头采只有七天。想喝的朋友找我留一罐。', ['cover-tea', 'live-tea', 'cover-gift'], 'tea', 0],
  ['早餐不知道吃什么？这一碗小米粥，锅里咕嘟二十分钟就好。', ['cover-breakfast'], 'millet', 5],
  ['会员日全场满 199 减 30，今晚十二点结束。', [], '', 0],
  ['脐橙到货，左边是今年的新果。果农说：掂一掂，沉的才甜。', ['cover-fruit', 'cover-cooking'], 'orange', 0],
] as const

/** Posts of the shop itself, which members pass on to their friends. */
export const materials: Area = ({ get, post }, shop) => {
  // Runs through the samples in turn: index 5 takes the second one, costs 5 gold, has 15 % 9 = 6
  // comments and is dated by timeText(-1200). Comments come from members 1 and 2, so the shop
  // needs at least three.
  const all: Material[] = Array.from({ length: 43 }, (_, index) => {
    const [content, covers, goods, reduce_gold] = samples[index % samples.length]!
    const by = shop.members[0]!
    return {
      ...{ id: newId(), by, content, reduce_gold, create_time: timeText(-200 * (index + 1)), likedBy: new Set() },
      imageurls: covers.map((cover) => `/shop/${cover}.webp`),
      goodsId: shop.goods.find(({ picture }) => picture === `/shop/${goods}.webp`)?.id ?? 0,
      comments: Array.from({ length: (index * 3) % 9 }, (_, place) =>
        toComment(shop.members[1 + (place % 2)]!, place % 2 ? '已经转给同事了' : '图片真好看'),
      ),
    }
  })
  const find = (id: string | undefined) => {
    const found = all.find((one) => String(one.id) === id)
    if (!found) throw new Refusal('素材不存在')
    return found
  }
  const toRecord = (one: Material, visitor?: Member) => {
    const goods = shop.goods.find(({ id }) => id === one.goodsId)
    return {
      ...{ id: one.id, content: one.content, imageurls: one.imageurls, create_time: one.create_time },
      goodsInfo: goods
        ? { id: goods.id, image_url: goods.picture, name: goods.name, sale_price: goods.price }
        : { id: 0 },
      ...{ is_zan: visitor && one.likedBy.has(visitor) ? 1 : 0, like_count: one.likedBy.size },
      ...{ comment_count: one.comments.length, commentList: pageOf(one.comments, 1, 5) },
    }
  }
  get('/openapi/material/sucaiList', ({ member, page }) => ({
    open_reply: 1,
    dataList: pageOf(all, page, 20).map((one) => ({
      ...toRecord(one, member),
      ...{ headimgurl: one.by.headimgurl, nickname: one.by.nickname, reduce_gold: one.reduce_gold },
    })),
  }))
  // Takes visitor rather than member, so guests can open a single post, while the list above
  // refuses them.
  get('/openapi/material/sucaiInfo', ({ visitor, fields }) => {
    const one = find(fields.tieba_id)
    return { ...toRecord(one, visitor), user: { headimgurl: one.by.headimgurl, nickname: one.by.nickname } }
  })
  // void drops the Set that add returns, so the app gets an empty result.
  post('/openapi/material/doLikeTieba', ({ member, fields }) => void find(fields.tieba_id).likedBy.add(member))
  post('/openapi/material/delLikeTieba', ({ member, fields }) => void find(fields.tieba_id).likedBy.delete(member))
  post('/openapi/material/doComment', ({ member, fields }) => {
    commentOn(find(fields.tieba_id), member, fields)
    return answer('评论成功')
  })
  get('/openapi/material/moreComment', ({ fields, page }) => ({
    commentList: pageOf(find(fields.tieba_id).comments, page, 5),
  }))
  post('/openapi/material/reduceGold', ({ member, fields }) => {
    // An unknown post is refused before any gold is booked, since find runs while the arguments
    // are worked out.
    book(member, 'gold', -find(fields.tieba_id).reduce_gold, '分享素材')
  })
  post('/openapi/material/shareit', ({ fields }) => void find(fields.tieba_id))

  // Leaves out reduce_gold, so a new post costs nothing to share and an edited one keeps its cost.
  const read = ({ content = '', imageurls = '', goods_id = '' }: Record<string, string>) => ({
    ...{ content, imageurls: imageurls.split(',').filter(Boolean), goodsId: Number(goods_id) },
  })
  post('/openapi/material/createSucai', ({ member, fields }) => {
    const more = { id: newId(), by: member, reduce_gold: 0, create_time: timeText(), likedBy: new Set<Member>() }
    all.unshift({ ...more, ...read(fields), comments: [] })
    return answer('发布成功')
  })
  post('/openapi/material/editSucai', ({ fields }) => {
    Object.assign(find(fields.tieba_id), read(fields))
    return answer('修改成功')
  })
}
