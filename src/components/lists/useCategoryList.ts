import { reactive, ref } from 'vue'
import type { Code } from '@/App'
import type { Refuse } from '@/components/screen/useStartUp'
import { usePages } from './usePages'

interface Category {
  id: Code
  name?: string
  cate_name?: string
}
type GetPage<Row> = (
  question: { page: number; category: Code },
  /** Without categories the known ones stay. */
  done: (rows?: Row[], categories?: Category[]) => boolean,
  fail: Refuse,
) => unknown

interface Options {
  full?: number
  first?: Code
  /** The entry for all categories, where it isn't "0". */
  all?: { id: string; name: string }
}

/** Rows of one category at a time; each answer may name the categories anew. `CategoryList` draws it. */
export function useCategoryList<Row>(
  getPage: GetPage<Row>,
  { full, first, all = { id: '0', name: '全部' } }: Options = {},
) {
  const categories = ref([all])
  const category = ref<Code>(first || all.id)

  const pages = usePages<Row>(
    (page, done, fail) =>
      getPage(
        { page, category: category.value },
        (rows, named) => {
          const isNewest = done(rows)
          if (isNewest && page === 1 && named)
            categories.value = [
              all,
              ...named.map(({ id, name, cate_name }) => ({ id: String(id), name: name ?? cate_name ?? '' })),
            ]
          return isNewest
        },
        fail,
      ),
    { full },
  )
  function switchCate(id: Code) {
    category.value = id
    pages.flush()
  }
  return reactive({ categories, category, pages, switchCate })
}
