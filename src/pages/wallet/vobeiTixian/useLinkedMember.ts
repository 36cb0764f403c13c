import { globalData } from '@/App'
import { P } from '@/common/utils/ajax'
import { jumpToLogin, loginByStep, signOut } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import { useScreen } from '@/kit/screen'

/** A scanned link is made for one member. Somebody else who is signed in makes way, once in a run of the app. */
export function useLinkedMember() {
  const { fromqr, code } = useScreen().query

  function check() {
    if (!loginByStep.hasLogin()) globalData._hasExit = true
    else if (fromqr && code)
      void P<{ code: string }>('/openapi/user/userHome', {}, ({ result }) => {
        if (same(result.code, code) || globalData._hasExit) return undefined
        return P('/common/brand/logout', {}, () => {
          globalData._hasExit = true
          signOut()
          return jumpToLogin()
        })
      })
  }
  return { isLinked: Boolean(fromqr), check }
}
