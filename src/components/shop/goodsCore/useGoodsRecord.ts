import { markRaw, onScopeDispose, shallowRef } from 'vue'
import { globalData } from '@/App'
import * as actTypes from '@/common/utils/actTypes'
import { G, type Fields } from '@/common/utils/ajax'
import { same } from '@/common/utils/util'
import { useCountdown } from '@/components/screen/useCountdown'
import { usePoll } from '@/components/screen/usePoll'
import type { Ok, Refuse } from '@/components/screen/useStartUp'
import type { Query } from '@/kit/address'
import { onShow, useScreen } from '@/kit/screen'
import type { GoodsDetail } from './records'

export interface Request {
  path: string
  fields: Fields
}
/** Makes a page's own request of the usual one. */
export type Redirect = (usual: Request) => Request

function getRequest({ goodsId, actId, actType, isAmountAct, spId = '0', isTihuo, zhiboId }: Query): Request {
  const fields: Fields = { goodsId, ...(zhiboId && { zhiboId }) }
  let path = '/openapi/home/goods_detail'
  if (actId) {
    fields.act_id = actId
    if (same(actType, actTypes.flashSale)) {
      path = '/openapi/activity/actInfo'
      fields.goods_id = goodsId
    } else if (same(actType, actTypes.groupBuy)) path = '/openapi/activity/groupBuyActInfo'
  }
  if (same(isAmountAct, 1)) {
    path = '/openapi/SpecialPrice/spDetail'
    fields.spId = spId
  }
  if (same(isTihuo, 1)) path = '/openapi/cloudWarehouse/goods_detail'
  return { path, fields }
}

/** Seconds until the activity begins or ends; a presale's own end goes before that. */
function getSecondsLeft({ act_info, is_presale, presaleInfo }: GoodsDetail): number {
  if (same(is_presale, 1) && presaleInfo?.lastTimeSec) return Number(presaleInfo.lastTimeSec)
  const isLucky = same(act_info?.type, actTypes.lucky)
  const isAhead = isLucky
    ? Number(act_info?.begin_left_time) > 0
    : same(act_info?.type, actTypes.flashSale) && same(act_info?.state, 0)
  if (isAhead && same(act_info?.begin_left_time, 0)) return 3 // about to begin: asked again until it has
  return Number(isAhead ? act_info?.begin_left_time : act_info?.left_time) || 0
}

/** Seconds left of the price for new members, else of the reward for sharing. */
function getOfferSeconds(goods: GoodsDetail): number {
  const left = Number(goods.experiencePrice) > 0 && Number(goods.experienceLeftTime)
  return left || (Number(goods.experienceShareMoney) > 0 && Number(goods.experienceShareTime)) || 0
}

/** The goods on a page: asked for, asked for again where a countdown ends, and known to the customer-service chat. */
export function useGoodsRecord(query: Query, redirect: Redirect) {
  const { isShown } = useScreen()
  const goods = shallowRef<GoodsDetail>()
  const lastTime = useCountdown()
  const squadTime = useCountdown()
  const restTime = useCountdown()
  let newest = 0

  function load(ok?: Ok, fail?: Refuse, isQuiet?: 'quiet') {
    const asked = ++newest
    const { path, fields } = redirect(getRequest(query))
    return G<GoodsDetail>(
      path,
      fields,
      ({ result }) => {
        if (asked !== newest && goods.value) return
        goods.value = markRaw(result)
        if (isShown.value) tellChat()
        lastTime.start(getSecondsLeft(result), renew)
        squadTime.start(Number(result.majia_team_left_time) || 0, renew)
        restTime.start(getOfferSeconds(result), renew)
        ok?.()
      },
      fail,
      isQuiet,
    )
  }

  /** Just when a sale begins the network is at its worst: what got lost is asked for again. */
  const renewal = usePoll(async () => {
    let isAnswered = true
    await load(undefined, (failure) => (isAnswered = failure?.code !== undefined), 'quiet')
    return isAnswered
  }, 5000)
  const renew = () => renewal.start(0)

  const tellChat = () => (globalData._curGoodsData = goods.value)
  onShow(tellChat)
  onScopeDispose(() => {
    if (globalData._curGoodsData === goods.value) globalData._curGoodsData = undefined
  })

  return { goods, lastTime, squadTime, restTime, load }
}
