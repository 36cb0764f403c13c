import { ref } from 'vue'
import type { Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { confirm, same, showOk } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import { usePages } from '@/components/lists/usePages'
import type { GoodsCard } from '@/components/shop/GoodsPrice.vue'

/** What a room sells. The host and the managers change it; `announce` tells the viewers' rooms of that. */
export function useRoomGoods(roomid: Code, announce: () => void) {
  const list = usePages<GoodsCard>(
    (_, done, fail) => G('/openapi/zhibo/zhiboGoodsList', { roomid }, ({ result }) => done(result.goodsList), fail),
    { full: Infinity }, // all of them come in one answer
  )
  const keyOf = ({ goodsId }: GoodsCard) => goodsId
  const change = (path: string, { goodsId }: GoodsCard, notice: string, apply: () => void) =>
    P(`/openapi/zhibo/${path}`, { roomid, goods_id: goodsId }, () => {
      void showOk(notice)
      apply()
      announce()
    })
  // The list may have changed meanwhile: what leaves or rises is found by its id.
  const others = (goods: GoodsCard) => list.rows.filter(({ goodsId }) => !same(goodsId, goods.goodsId))

  const setTopGoods = useAction(
    (goods: GoodsCard) => change('zhiboTopGoods', goods, '置顶成功', () => (list.rows = [goods, ...others(goods)])),
    keyOf,
  )
  const delLiveGoods = useAction(
    (goods: GoodsCard) =>
      confirm(
        '确认要移除吗?',
        () => change('zhiboRemoveGoods', goods, '移除成功', () => (list.rows = others(goods))),
        undefined,
        { title: '提示' },
      ),
    keyOf,
  )
  const added = ref<Code[]>([])
  const addGoods = useAction(
    (goods: GoodsCard) => change('zhiboAddGoods', goods, '添加成功', () => added.value.push(goods.goodsId!)),
    keyOf,
  )
  const isAdded = ({ goodsId }: GoodsCard) => added.value.some((id) => same(id, goodsId))
  const forgetAdded = () => (added.value = [])

  return { list, setTopGoods, delLiveGoods, addGoods, isAdded, forgetAdded }
}

export type RoomGoods = ReturnType<typeof useRoomGoods>
