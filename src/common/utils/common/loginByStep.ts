import { globalData } from '@/App'
import { jumpToLogin } from './navigation'

/** Asked before an action that needs a member. */
export const loginByStep = {
  hasLogin: () => globalData.userSid !== '',
  /** Sends a guest to the login screen; the member repeats the action after it. */
  check(): boolean {
    const isMember = loginByStep.hasLogin()
    if (!isMember) void jumpToLogin()
    return isMember
  },
}
