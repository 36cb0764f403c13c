/*
 * Loads one group and turns it into what its page shows and does. Each answer restarts the
 * countdown and, through `standing`, decides the one action on offer; `act` then runs the matching
 * entry of `actions`. The entries read the loaded record without checking, so they may run only
 * once it has come. Returning to the page and a refused payment ask for the group again, which
 * brings the standing up to date.
 */
import { computed, reactive } from 'vue'
import { globalData, setRecommend } from '@/App'
import type { Failure, Fields } from '@/common/utils/ajax'
import { address, jump, share } from '@/common/utils/common'
import { parseOptions } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import { useDirectPayment } from '@/components/actions/useDirectPayment'
import { useCountdown } from '@/components/screen/useCountdown'
import { useRecord } from '@/components/screen/useRecord'
import type { GroupKind } from '@/components/shop/groupKinds'
import type { Query } from '@/kit/address'
import { useScreen } from '@/kit/screen'
import { payAgain } from '../groupOrders'
import { getSecondsLeft, getStanding, type GroupAction, type GroupRecord } from './groupRecord'

/** One group: how it stands for the member, and the one thing that they can do now. */
export function useGroup(
  kind: GroupKind,
  getFields: (query: Query) => Fields,
  taken?: (record: GroupRecord) => unknown,
) {
  const { query: given } = useScreen()
  // The parsed copy serves the request and the share; `given` is kept as it came for the landing
  // address of a payment.
  const query = parseOptions(given)
  setRecommend(query.recommend)

  const time = useCountdown()
  const [record, load] = useRecord<GroupRecord>(`${kind.path}/join`, getFields(query), {
    eachShow: true,
    taken(group) {
      // `load` goes along with the seconds, because the standing on the page is out of date once
      // they have run out.
      time.start(getSecondsLeft(group, globalData.user_id, kind), load)
      taken?.(group)
    },
  })
  // Undefined until the first answer.
  const standing = computed(() => record.value && getStanding(record.value, globalData.user_id, kind))

  // `more` is spread first, so it can't replace the activity's own id and type.
  const openGoods = (openType: 'navigate' | 'redirectTo', more?: Query) =>
    jump({ url: address(kind.goods, { ...more, actId: record.value!.actInfo.id, actType: kind.actType }), openType })
  const goodsId = () => String(record.value!.goodsInfo.goods_id)
  const orderId = () => record.value!.orderInfo!.order_id

  /** The order isn't what the page says any more. */
  const refused = ({ code }: Failure) => code !== undefined && void load()
  // Handed over as a function: the order's id is read at the time of paying, since there is no
  // record yet during setup.
  const pay = useDirectPayment(() => payAgain(kind, orderId(), { landing: address(kind.group, given), refused }), {
    renew: load,
  })
  // The type demands an entry for each `GroupAction`, so a new action in `getStanding` can't be
  // forgotten here.
  const actions: Record<GroupAction, () => unknown> = {
    start: () => openGoods('redirectTo'),
    // Unlike `start`, this passes the group's id on, so that the goods page can join this group,
    // and leaves the group page underneath.
    join: () =>
      openGoods('navigate', { groupBuyId: String(record.value!.groupBuyId), groupType: '1', goodsId: goodsId() }),
    pay,
    order: () => jump(address('pages/orderDetail/orderDetail', { orderId: orderId(), actType: kind.actType })),
    draw: () => jump(address('pages/choujiangtuan/choujiangtuan', { groupBuyId: record.value!.groupBuyId })),
    // Built from the page's own query, under the key by which this kind finds a group. `actId` is
    // added just for `group_id`; otherwise the spread of `false` adds nothing. `recommend` names
    // the member who shares, and `setRecommend` above picks it up where the card is opened.
    share: () => {
      const { [kind.groupKey]: groupId = '', actId = '' } = query
      return share({
        title: `[邀你拼团]${record.value!.goodsInfo.goods_name}`,
        path: kind.group,
        query: {
          [kind.groupKey]: groupId,
          ...(kind.groupKey === 'group_id' && { actId }),
          recommend: globalData.user_id,
        },
      })
    },
  }
  const act = useAction((action: GroupAction) => actions[action]())

  // `reactive` unwraps the refs, so users read `group.record` without `.value`.
  return reactive({ kind, record, standing, time, act, openGoods: () => openGoods('navigate', { goodsId: goodsId() }) })
}

export type Group = ReturnType<typeof useGroup>
