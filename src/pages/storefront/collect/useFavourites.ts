import { nextTick, type Ref } from 'vue'
import type { Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { same, showOk } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import { usePages, type Pages } from '@/components/lists/usePages'
import { useScreen } from '@/kit/screen'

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

/**
 * The member's favourites of one type. Each removal moves the server's pages up by one row, so that the
 * next page to ask for follows from the rows in view, and brings back some that are shown already.
 */
export function useFavourites(type: Ref<number>) {
  const screen = useScreen()
  let pageSize = 1

  // A page that is read while a row goes would miss one: they take turns.
  let line: Promise<unknown> = Promise.resolve()
  const inTurn = (step: () => unknown) => (line = line.then(step))

  const list: Pages<Favourite> = usePages((page, done, fail) => {
    const asked = type.value
    const ask = (from: number, isFollowing = false): Promise<void> =>
      G<{ collectList?: Favourite[] }>(
        '/openapi/user/myCollections',
        { type: asked, page: from },
        ({ result: { collectList = [] } }) => {
          if (page === 1) pageSize = collectList.length
          const unseen = page === 1 ? collectList : collectList.filter(({ id }) => !isShown(id))
          if (collectList.length && !unseen.length && !isFollowing) return ask(from + 1, true)
          done(unseen)
        },
        fail,
      )
    return page === 1 ? ask(1) : inTurn(() => ask(Math.floor(list.rows.length / pageSize) + 1))
  })
  const isShown = (id: Code) => list.rows.some((row) => same(row.id, id))

  const remove = useAction(
    ({ id }: Favourite) =>
      inTurn(() =>
        P('/openapi/user/delCollections', { idStr: String(id) }, async () => {
          list.rows = list.rows.filter((row) => !same(row.id, id))
          void showOk('已取消收藏')
          await nextTick()
          screen.checkBottom()
        }),
      ),
    ({ id }) => id,
  )
  return { list, remove }
}
