import { globalData, type Code } from '@/App'
import { address } from '@/common/utils/common'
import { getOrderExtras, type CurrencyAmounts, type PriceParts } from '../priceParts'

/** What a list shows of an order. */
export interface OrderCard {
  id: Code
  time: string
  state: string | undefined
  tag?: string
  picture: string
  cells: [label: string | undefined, value: Code | PriceParts][]
  /** The screen that the card opens. */
  to?: string
  /** A button of its own below the card. */
  action?: { text: string; to: string }
}

/** A row of the shop's own lists. */
export interface OrderRow extends CurrencyAmounts {
  orderId: Code
  create_time: string
  /** 6: presale. */
  orderType: Code
  currentState: string
  showImageUrl: string
  showGoodsName: string
  orderAmount: Code
  goodsNumber: Code
  postage?: Code
}

/** An order in which one member stands in for another. */
export interface FriendOrderRow {
  create_time: string
  goods_img: string
  goods_name: string
  money: Code
  friend?: { nickname?: string; phone?: string }
}

/** A row of the service centre's lists. */
export interface CustomerOrderRow extends FriendOrderRow {
  order_id: Code
  currentState: string
}

export const getAmount = (row: OrderRow): PriceParts => ({
  cash: row.orderAmount,
  extras: getOrderExtras(row, globalData.balanceName, ['jifen', 'mili', 'gold', 'fuquan']),
})

const nameFriend = ({ nickname, phone = '' }: NonNullable<FriendOrderRow['friend']>) =>
  nickname && phone ? `${nickname}（${phone}）` : (nickname ?? phone)

const friendWords: Record<string, string> = { payTimes: '代付时间', goods: '商品', moneys: '金额', friend: '朋友' }

export const toFriendCard = (row: FriendOrderRow, words = friendWords): Omit<OrderCard, 'id' | 'state'> => ({
  time: `${words.payTimes ?? ''}：${row.create_time}`,
  picture: row.goods_img,
  cells: [
    [words.goods, row.goods_name],
    [words.moneys, { cash: row.money, extras: [] }],
    ...(row.friend ? [[words.friend, nameFriend(row.friend)] as [string, string]] : []),
  ],
})

export const toCustomerCard = (row: CustomerOrderRow): OrderCard => ({
  ...toFriendCard(row),
  id: row.order_id,
  state: row.currentState,
  to: address('pages/serviceDaikeOrderDetail/serviceDaikeOrderDetail', { orderId: row.order_id }),
})
