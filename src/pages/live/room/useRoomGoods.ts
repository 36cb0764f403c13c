import { ref } from 'vue'
import type { Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { confirm, same, showOk } from '@/common/utils/util'
import { useSafeAction, type Safe } from '@/components/actions/useSafeAction'
import { usePages } from '@/components/lists/usePages'
import type { GoodsCard } from '@/components/shop/GoodsPrice.vue'

/** What a room sells. The host and the managers change it; `announce` tells the viewers' rooms of that. */
export function useRoomGoods(roomid: Code, announce: () => void) {
  const list = usePages<GoodsCard>(
    (_, done, fail) => G('/openapi/zhibo/zhiboGoodsList', { roomid }, ({ result }) => done(result.goodsList), fail),
    { full: Infinity }, // all of them come in one answer
  )
  const safeguard = {
    keyOf: ({ goodsId }: GoodsCard) => goodsId,
    renew: (known: () => void) =>
      list.renew(() => {
        known()
        announce()
      }),
  }
  const change = ({ P }: Safe, path: string, { goodsId }: GoodsCard, notice: string, apply: () => void) =>
    P(`/openapi/zhibo/${path}`, { roomid, goods_id: goodsId }, () => {
      void showOk(notice)
      apply()
      announce()
    })
  // The list may have changed meanwhile: what leaves or rises is found by its id.
  const others = (goods: GoodsCard) => list.rows.filter(({ goodsId }) => !same(goodsId, goods.goodsId))

  const setTopGoods = useSafeAction(
    (safe, goods: GoodsCard) =>
      change(safe, 'zhiboTopGoods', goods, '置顶成功', () => (list.rows = [goods, ...others(goods)])),
    safeguard,
  )
  const delLiveGoods = useSafeAction(
    (safe, goods: GoodsCard) =>
      confirm(
        '确认要移除吗?',
        () => change(safe, 'zhiboRemoveGoods', goods, '移除成功', () => (list.rows = others(goods))),
        undefined,
        { title: '提示' },
      ),
    safeguard,
  )
  /** What was tapped since the search has opened. */
  const chosen = ref<(Code | undefined)[]>([])
  const addGoods = useSafeAction((safe, goods: GoodsCard) => {
    chosen.value.push(goods.goodsId)
    return change(safe, 'zhiboAddGoods', goods, '添加成功', () => (list.rows = [...others(goods), goods]))
  }, safeguard)
  const isAdded = ({ goodsId }: GoodsCard) =>
    chosen.value.some((id) => same(id, goodsId)) && list.rows.some((row) => same(row.goodsId, goodsId))
  const forgetAdded = () => (chosen.value = [])

  return { list, setTopGoods, delLiveGoods, addGoods, isAdded, forgetAdded }
}

export type RoomGoods = ReturnType<typeof useRoomGoods>
