import { ref } from 'vue'
import { globalData, type Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { alert, wait } from '@/common/utils/util'
import { usePages } from '@/components/lists/usePages'
import { serverRecord } from '@/components/screen/useRecord'
import { useStartUp, type Ok } from '@/components/screen/useStartUp'
import { followUp } from '@/kit/errand'

/** Red packets that the member claims: what there is in all, and the packets of one state. Both are new at each show. */
export function usePackets<Totals, Row>(paths: { totals: string; list: string }) {
  const [totals, renewTotals] = serverRecord<Totals>(paths.totals)
  /** The chosen tab, as the list is asked for it. */
  const type = ref(1)
  const rows = usePages<Row>((page, done, fail) =>
    G<Row[]>(paths.list, { page, type: type.value }, ({ result }) => done(result), fail),
  )
  useStartUp(
    (ok, fail) => {
      void rows.renew()
      return renewTotals(ok, fail)
    },
    { eachShow: true },
  )
  function openTab(tab: number) {
    type.value = tab
    void rows.flush()
  }
  /** Asks for all of it again, after something was claimed. */
  function renew(known?: Ok) {
    void renewTotals()
    return rows.start(known)
  }
  return { totals, type, rows, openTab, renewTotals, renew }
}

export interface Claimed {
  money?: Code
}

/** Lets the member see the packet open before its answer counts. */
export const showOpening = (then: () => unknown) => followUp(wait(500), then)

/** What claiming all at once brought, where the server names a sum. */
export function tellClaimed({ money }: Claimed = {}) {
  const { lang_cash = '' } = globalData.balanceName
  void alert(money === undefined ? '恭喜你，领取成功' : `恭喜你，一共领取到 ${money} ${lang_cash}`)
}
