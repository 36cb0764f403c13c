import { account } from './account'
import { addresses } from './addresses'
import { browse } from './browse'
import { createOperator } from './core'
import { courses } from './courses'
import { memberCentre } from './memberCentre'
import { home } from './home'
import { shell } from './shell'

const areas = [shell, account, addresses, browse, courses, memberCentre, home]

/** A fresh sample shop that forgets everything when it ends. */
export const openShop = (options?: Parameters<typeof createOperator>[1]) => createOperator(areas, options)
