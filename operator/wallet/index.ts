import type { Area } from '../core'
import { cashHub } from './cashHub'
import { couponMarket } from './couponMarket'
import { recharges } from './recharges'
import { signing } from './signing'
import { transfers } from './transfers'
import { withdrawals } from './withdrawals'

/** All that moves money: to other members, in, out, and against coupons. */
export const wallet: Area = (desk, shop) => {
  cashHub(desk, shop)
  transfers(desk, shop)
  recharges(desk, shop)
  withdrawals(desk, shop, signing(desk, shop))
  couponMarket(desk, shop)
}
