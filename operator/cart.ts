/*
 * Lists a member's cart, changes amounts and removes lines. A cart line stores just ids and an
 * amount, so name, price and stock are read afresh from the catalogue at each request. The first
 * member's cart is filled during setup.
 */
import { Refusal, type Area } from './core'
import { toDetail } from './goods/details'
import { toLine } from './orderBook'
import { newId } from './shop'

/** The cart tab. What the goods pages put into the cart, they do with their own endpoints. */
export const cart: Area = ({ post, pack }, shop) => {
  const findGoods = (id: number) => shop.goods.find((goods) => goods.id === id)

  post('/openapi/cart/cart', ({ member }) => ({
    cartList: member.cart.flatMap(({ id, goodsId, skuId, amount }) => {
      const goods = findGoods(goodsId)
      // Lines whose goods are gone are left out of the answer but stay in the member's cart.
      if (!goods) return []
      const { img, goods_name, sku, price } = toLine(
        goods,
        amount,
        goods.skus.find((sku) => sku.skuId === skuId),
      )
      const { minBuy: limit_min_num } = toDetail(goods) as { minBuy?: number }
      return { id, goodsId, skuId, amount, salePrice: price, name: goods_name, sku, imageUrl: img, limit_min_num }
    }),
  }))

  post('/openapi/cart/modifyAmount', ({ member, fields }) => {
    const line = member.cart.find(({ id }) => id === Number(fields.id))
    if (!line) throw new Refusal('该商品已不在购物车中')
    // Goods or a specification that can't be found count as no stock, so each amount from 1 up is
    // refused below.
    const stock = findGoods(line.goodsId)?.skus.find(({ skuId }) => skuId === line.skuId)?.amount ?? 0
    const number = Number(fields.number)
    // Written as a negation so that NaN, from a missing or non-numeric field, is refused too.
    if (!(number >= 1)) throw new Refusal('商品数量有误')
    if (number > stock) throw new Refusal(`库存不足，最多可买 ${stock} 件`)
    line.amount = number
  })

  post('/openapi/cart/del', ({ member, fields }) => {
    member.cart = member.cart.filter(({ id }) => id !== Number(fields.id))
  })

  // Goods id, position in its list of specifications, and amount. The position must exist: 101
  // with 1 means its second specification, skuId 10101.
  const lines = [
    [101, 1, 1],
    [105, 1, 1],
    [125, 0, 2],
  ] as const
  for (const [goodsId, sku, amount] of lines) {
    const skuId = findGoods(goodsId)!.skus[sku]!.skuId
    shop.members[0]!.cart.push({ id: newId(), goodsId, skuId, amount })
  }

  pack('cart', {
    title: ['购物车', '장바구니'],
    goodstips: ['登录后可以看到购物车里的商品', '로그인하면 장바구니를 볼 수 있습니다'],
    logon: ['去登录', '로그인'],
    kongkongruye: ['购物车还是空的，去挑几件喜欢的吧', '장바구니가 비어 있습니다'],
    selectAll: ['全选', '전체 선택'],
    paidIn: ['合计', '합계'],
    jiesuan: ['结算', '결제하기'],
    querendal: ['确定从购物车中删除这件商品吗？', '이 상품을 장바구니에서 삭제할까요?'],
    cancel: ['取消', '취소'],
    confirm: ['确定', '확인'],
    tishi: ['提示', '알림'],
    noChoosegoods: ['请选择要结算的商品', '결제할 상품을 선택하세요'],
  })
}
