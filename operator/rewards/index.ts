import type { Area } from '../core'
import { alliance } from './alliance'
import { claims } from './claims'
import { lordships } from './lordships'

/** Programmes that reward members: claims, lordships, the alliance. */
export const rewards: Area = (desk, shop) => {
  claims(desk, shop)
  lordships(desk, shop)
  alliance(desk, shop)
}
