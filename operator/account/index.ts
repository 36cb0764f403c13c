import type { Area } from '../core'
import { openCodes } from './codes'
import { memberCare } from './member'
import { notices } from './notices'
import { signIns } from './signIn'
import { words } from './words'

/** Signing in, what members look after themselves, agreements, notices. */
export const account: Area = (desk, shop) => {
  const checkCode = openCodes(desk)
  signIns(desk, shop, checkCode)
  memberCare(desk, shop, checkCode)
  notices(desk)
  words(desk)
}
