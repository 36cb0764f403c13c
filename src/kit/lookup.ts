import type { Tab } from './appearance'
import { showMask } from './mask'
import type { FoundRoute, RouteTable } from './routes'
import { isNavigating } from './steps'

export interface KnownRoutes {
  /** Known before the route table has been loaded; the first one is where the app begins. */
  tabs: Tab[]
  /** Known as early: the likeliest first step. */
  next?: FoundRoute & { pagePath: string }
  table: () => Promise<RouteTable>
}

const patience = 15_000

let known: KnownRoutes
let table: RouteTable | undefined
export const setRoutes = (routes: KnownRoutes) => (known = routes)

/** The tab of this route; home, where it is none. */
export const findTab = (route: string): Tab => known.tabs.find(({ pagePath }) => pagePath === route) ?? known.tabs[0]!

const tooLate = () => new Promise<never>((_, reject) => setTimeout(reject, patience))

/** While a step waits for the table, the member sees that their tap was heard. */
async function loadTable(): Promise<RouteTable> {
  let close: (() => void) | undefined
  const timer = setTimeout(() => {
    if (isNavigating()) close = showMask('加载中')
  }, 300)
  try {
    return await Promise.race([known.table(), tooLate()])
  } finally {
    clearTimeout(timer)
    close?.()
  }
}

export async function find(route: string): Promise<FoundRoute | 'unknown' | 'unreachable'> {
  const early = [...known.tabs, known.next].find((one) => one?.pagePath === route)
  if (early) return early
  try {
    table ??= await loadTable()
  } catch {
    return 'unreachable'
  }
  return table.find(route) ?? 'unknown'
}

/** Fetches the table and the chunks of screens that the member is likely to open next. */
export async function prefetch(...routes: string[]) {
  for (const route of routes) {
    const found = await find(route)
    if (typeof found === 'object') await found.load().catch(() => undefined)
  }
}
