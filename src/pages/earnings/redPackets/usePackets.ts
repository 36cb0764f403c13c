import { ref, type Ref } from 'vue'
import { globalData, type Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { alert } from '@/common/utils/util'
import { usePages, type Pages } from '@/components/lists/usePages'
import { useStartUp, type Ok } from '@/components/screen/useStartUp'

interface Packets<Totals, Row> {
  totals: Ref<Totals | undefined>
  /** The chosen tab, as the list is asked for it. */
  type: Ref<number>
  rows: Pages<Row>
  openTab(type: number): void
  renewTotals(): unknown
  /** Asks for all of it again, after something was claimed. */
  renew(known: Ok): void
}

/** Red packets that the member claims: what there is in all, and the packets of one state. Both are new at each show. */
export function usePackets<Totals, Row>(paths: { totals: string; list: string }): Packets<Totals, Row> {
  const totals = ref() as Ref<Totals | undefined>
  const type = ref(1)
  const rows = usePages<Row>((page, done, fail) =>
    G<Row[]>(paths.list, { page, type: type.value }, ({ result }) => done(result), fail),
  )
  const renewTotals = (ok?: Ok, fail?: Parameters<typeof rows.start>[1]) =>
    G<Totals>(
      paths.totals,
      {},
      ({ result }) => {
        totals.value = result
        ok?.()
      },
      fail,
    )
  useStartUp(
    (ok, fail) => {
      void renewTotals(ok, fail)
      rows.renew()
    },
    { eachShow: true },
  )
  return {
    totals,
    type,
    rows,
    openTab(tab) {
      type.value = tab
      rows.flush()
    },
    renewTotals: () => renewTotals(),
    renew(known) {
      void renewTotals()
      rows.start(known)
    },
  }
}

/** Lets the member see the packet open before its answer counts. */
export const showOpening = () => new Promise((resolve) => setTimeout(resolve, 500))

export const tellClaimed = (money: Code) =>
  void alert(`恭喜你，一共领取到 ${money} ${globalData.balanceName.lang_cash ?? ''}`)
