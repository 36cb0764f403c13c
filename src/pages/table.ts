/*
 * Merges the route records of all areas into one list and pairs each with the loader of its screen
 * file. `find` gives both for a route such as `pages/mall/mall`, or undefined. If two areas share
 * a name, the later spread wins.
 */
import type { FoundRoute, RouteTable } from '@/kit/routes'
import { routes as account } from './account/routes'
import { routes as barter } from './barter/routes'
import { routes as community } from './community/routes'
import { routes as device } from './device/routes'
import { routes as earnings } from './earnings/routes'
import { routes as engagement } from './engagement/routes'
import { routes as first } from './firstRoutes'
import { routes as groupbuy } from './groupbuy/routes'
import { routes as live } from './live/routes'
import { routes as lucky } from './lucky/routes'
import { routes as merchant } from './merchant/routes'
import { routes as orders } from './orders/routes'
import { routes as rewards } from './rewards/routes'
import { routes as shell } from './shell/routes'
import { routes as storefront } from './storefront/routes'
import { routes as video } from './video/routes'
import { routes as wallet } from './wallet/routes'

const areas = {
  ...first,
  ...shell,
  ...account,
  ...storefront,
  ...orders,
  ...wallet,
  ...earnings,
  ...groupbuy,
  ...lucky,
  ...rewards,
  ...live,
  ...video,
  ...engagement,
  ...community,
  ...merchant,
  ...barter,
  ...device,
}

export type ScreenName = keyof typeof areas
export type Route = { [Name in ScreenName]: `pages/${Name}/${Name}` }[ScreenName]

const screens: Record<string, FoundRoute['load']> = {}
for (const [file, load] of Object.entries(import.meta.glob('./*/*/*.vue'))) {
  // './storefront/mall/mall.vue' splits into '.', 'storefront', 'mall' and 'mall.vue'. Only a file
  // named after its folder is a screen; other views beside it are skipped.
  const [, , folder, name] = file.split('/')
  if (folder && name === `${folder}.vue`) screens[folder] = load as FoundRoute['load']
}

export const table: RouteTable = {
  find(route) {
    const [pages, name = '', repeated, ...rest] = route.split('/')
    // The name must stand twice with nothing after it. `Object.hasOwn` keeps inherited names such
    // as `constructor` from passing as screens.
    if (pages !== 'pages' || name !== repeated || rest.length || !Object.hasOwn(areas, name)) return undefined
    const load = screens[name]
    return load && { record: areas[name as ScreenName], load }
  },
}
