import { computed, ref, shallowRef, type Ref, type ShallowRef } from 'vue'
import type { Refuse } from '@/components/screen/useStartUp'
import { usePages, type Pages } from './usePages'

interface PeriodPages<Row, Totals> {
  period: Ref<string>
  totals: ShallowRef<Totals | undefined>
  pages: Pages<Row>
}

/** A list that belongs to a day or a month. Its totals come and go with its rows: `done` takes both. */
export function usePeriodPages<Row, Totals = unknown>(
  first: string,
  getPage: (period: string, page: number, done: (rows?: Row[], totals?: Totals) => void, fail: Refuse) => unknown,
  options?: { full?: number },
): PeriodPages<Row, Totals> {
  const chosen = ref(first)
  const period = computed({
    get: () => chosen.value,
    set(value) {
      chosen.value = value
      pages.flush() // also when the period in view is chosen again
    },
  })
  const totals = shallowRef<Totals>()
  const pages = usePages<Row>((page, done, fail) => {
    const asked = period.value
    return getPage(
      asked,
      page,
      (rows, figures) => {
        if (done(rows) && figures) totals.value = figures
      },
      (failure) => {
        if (page === 1 && asked === period.value) totals.value = undefined
        fail(failure)
      },
    )
  }, options)
  return { period, totals, pages }
}
