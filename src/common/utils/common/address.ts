import { buildAddress, type QueryValue } from '@/kit/address'
import type { Route } from '@/pages/table'

/** The address of one of the app's screens. A misspelt route doesn't compile. */
export const address = (route: Route, values?: Record<string, QueryValue>): string => buildAddress(route, values)
