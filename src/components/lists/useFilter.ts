import { reactive } from 'vue'
import type { Code } from '@/App'
import { same } from '@/common/utils/util'
import type { Filter } from './FilterMenu.vue'

type Option = Filter['options'][number]

/**
 * A filter whose options come with the rows, behind a first one of our own, if there is one. What was chosen keeps its
 * words when a later answer doesn't know it any more.
 */
export function useFilter(label: string, value: Code, first?: Option) {
  const known = first ? [first] : []
  const filter = reactive<Filter>({ label, value, options: known })

  function choose(chosen: Code) {
    filter.value = chosen
    filter.label = filter.options.filter((option) => same(option.value, chosen)).at(-1)?.text ?? filter.label
  }
  function learn(options: Option[] | undefined) {
    if (options) filter.options = known.concat(options)
    choose(filter.value!)
  }
  return { filter, choose, learn }
}
