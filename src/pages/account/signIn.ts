import { globalData } from '@/App'
import { P, type Fields } from '@/common/utils/ajax'
import { goBackForLogin, initApp, setSessionSid } from '@/common/utils/common'
import { showOk } from '@/common/utils/util'

/** What every way to sign in answers. */
export interface LoginAnswer {
  userSid: string
  /** A picture to show once after registering. */
  regsucc_poster?: string
}

/** Signed in: the member's own start-up record first, then back to where they were asked to sign in. */
export async function finishLogin(answer: LoginAnswer, notice: string | undefined, redirect?: string): Promise<void> {
  globalData.regsucc_poster = answer.regsucc_poster ?? ''
  setSessionSid(answer.userSid)
  void showOk(notice ?? '')
  // The session holds even where its first record doesn't come: the next screen asks again.
  await new Promise<void>((done) => initApp({ isCheckLogin: 0, loginSuc: done, loginErr: () => done() }))
  await goBackForLogin(redirect)
}

/** Sends what proves the member, and signs them in with the answer. */
export const signIn = (path: string, proof: Fields, notice: string | undefined, redirect?: string) =>
  P<LoginAnswer>(path, { recommend: globalData.recommend, ...proof }, ({ result }) =>
    finishLogin(result, notice, redirect),
  )
