import type { Component } from 'vue'

/**
 * What other areas show on the home page. An area puts its view here once it has one, as
 * `defineAsyncComponent(() => import('…'))`; until then its place stays empty.
 * The views take no props and load what they show. Of the tabs' views only the family centre loads more
 * when the home page reaches its bottom (`onReachBottom`).
 */
type View = Component | undefined

/** Stand alone below their top tab, by its type. */
export const tabViews: Record<string, View> = {
  1: undefined, // family centre
  2: undefined, // claim hall
  3: undefined, // lordship hall
}

/** Stand among the showcases, by the showcase's type. */
export const showcaseViews: Record<string, View> = {
  6: undefined, // live rooms
  7: undefined, // families
}
