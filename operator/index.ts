import { account } from './account'
import { createOperator } from './core'
import { shell } from './shell'

const areas = [shell, account]

/** A fresh sample shop that forgets everything when it ends. */
export const openShop = (options?: Parameters<typeof createOperator>[1]) => createOperator(areas, options)
