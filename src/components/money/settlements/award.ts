import type { Code } from '@/App'

/** What another member's order brings in, as the server tells it. */
export interface Award {
  id: Code
  create_time: string
  /** The server's word for its state. */
  stateMsg: string
  /** Who ordered. */
  headimgurl: string
  nickname: string
  order_id: Code
  /** What kind of award it is. */
  remark: string
  award_money: Code
}
export interface GoodsAward extends Award {
  goodsImg: string
  goodsName: string
}

/** What a list shows of an award. */
export interface AwardCard {
  time: string
  state: string
  picture: string
  isGoods?: true
  name: string
  cells: [label: string | undefined, value: Code, isAward?: true][]
}

type Text = string | undefined

/** The texts of settlement lists and their searches. */
export interface SettlementWords {
  /** Of the tabs: pending, settled, cancelled. */
  tabs: Text[]
  search: Text
  /** Stands below the search field until something was searched for. */
  hint: Text
  time: Text
  order: Text
  kind: Text
  award: Text
  loading: Text
  end: Text
  empty: Text
}

export const listWords: SettlementWords = {
  tabs: ['待结算', '已结算', '已取消'],
  search: '手机号或昵称搜索',
  hint: '请输入手机号或昵称搜索',
  time: '下单时间:',
  order: '订单编号',
  kind: '佣金类型',
  award: '订单佣金',
  loading: '正在加载',
  end: '没有更多了',
  empty: '暂无相关数据~',
}
export const searchWords: SettlementWords = { ...listWords, empty: '暂无相关内容' }

/** The card of an award, with cells of the list's own. */
export const toAwardCard = (award: Award, cells: AwardCard['cells'], time = listWords.time): AwardCard => ({
  time: `${time ?? ''}${award.create_time}`,
  state: award.stateMsg,
  picture: award.headimgurl,
  name: award.nickname,
  cells,
})

export const readAward =
  ({ order, kind, award, time }: SettlementWords) =>
  (row: Award): AwardCard =>
    toAwardCard(
      row,
      [
        [order, row.order_id],
        [kind, row.remark],
        [award, `￥${row.award_money}`, true],
      ],
      time,
    )

/** For lists that show what was ordered in the place of who did. */
export const toGoodsCard = (row: GoodsAward, label: string, award: Code): AwardCard => ({
  ...toAwardCard(row, [
    [label, award, true],
    ['订单号', row.order_id],
    ['下单用户', row.nickname],
  ]),
  picture: row.goodsImg,
  isGoods: true,
  name: row.goodsName,
})
