import { jump } from '@/common/utils/common'
import { buildAddress, type QueryValue } from '@/kit/address'
import type { ScreenName } from '@/pages/table'

/** Everything in the member centre belongs to a member: a guest is led to the login screen. */
export const open = (screen: ScreenName, query?: Record<string, QueryValue>) =>
  jump({ url: buildAddress(`pages/${screen}/${screen}`, query), mustLogin: true })
