import { P } from '@/common/utils/ajax'
import { jumpToLogin, signOut } from '@/common/utils/common'

/** Nobody is signed in any more: the login screen takes this one's place. */
export function leave() {
  signOut()
  return jumpToLogin('redirectTo')
}

/** The server ends the session first; if it refuses, the member stays signed in. */
export const exit = () => P('/common/brand/logout', {}, leave)
