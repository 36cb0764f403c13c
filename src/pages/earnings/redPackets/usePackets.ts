import { ref } from 'vue'
import { globalData, type Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { alert } from '@/common/utils/util'
import { usePages } from '@/components/lists/usePages'
import { serverRecord } from '@/components/screen/useRecord'
import { useStartUp, type Ok } from '@/components/screen/useStartUp'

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

/** Lets the member see the packet open before its answer counts. */
export const showOpening = () => new Promise((resolve) => setTimeout(resolve, 500))

export const tellClaimed = (money: Code) =>
  void alert(`恭喜你，一共领取到 ${money} ${globalData.balanceName.lang_cash ?? ''}`)
