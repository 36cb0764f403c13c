import type { Ref } from 'vue'
import type { Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { same, showOk } from '@/common/utils/util'
import { useSafeAction } from '@/components/actions/useSafeAction'
import { usePages } from '@/components/lists/usePages'

export interface Favourite {
  id: Code
  /** The goods or activity that it points to. */
  connect_id: Code
  /** 0 goods, 1 flash sale, 2 group buy. */
  type: Code
  /** 0: taken off the shelf. */
  state: Code
  image_url: string
  goodsname: string
  sale_price: Code
  market_price: Code
}

/** The member's favourites of one type. */
export function useFavourites(type: Ref<number>) {
  // A page that is read while a row goes would miss one: they take turns.
  let line: Promise<unknown> = Promise.resolve()
  const inTurn = (step: () => unknown) => (line = line.then(step))

  const list = usePages<Favourite>(
    (page, done, fail) => {
      const fields = { type: type.value, page }
      const ask = () => G('/openapi/user/myCollections', fields, ({ result }) => done(result.collectList), fail)
      return page === 1 ? ask() : inTurn(ask)
    },
    { keyOf: ({ id }) => id },
  )

  const remove = useSafeAction(
    (safe, { id }: Favourite) =>
      inTurn(() =>
        safe.P('/openapi/user/delCollections', { idStr: String(id) }, () => {
          list.rows = list.rows.filter((row) => !same(row.id, id))
          void showOk('已取消收藏')
        }),
      ),
    { renew: list.renew, keyOf: ({ id }) => id },
  )
  return { list, remove }
}
