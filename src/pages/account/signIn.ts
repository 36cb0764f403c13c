import { globalData } from '@/App'
import { P, type Fields } from '@/common/utils/ajax'
import { goBackForLogin, initApp } from '@/common/utils/common'
import { welcomeStranger } from '@/common/utils/common/session'
import { showOk } from '@/common/utils/util'

/** What every way to sign in answers. */
export interface LoginAnswer {
  userSid: string
  /** A picture to show once after registering. */
  regsucc_poster?: string
}

// Of several sign-ins under way the last one counts: whoever began it has given up the others.
let newest = 0
/** At the tap. Returns whether this sign-in still counts. */
export function beginSignIn() {
  const turn = ++newest
  return () => turn === newest
}

/** Signed in: the member's own start-up record first, then back to where they were asked to sign in. */
export async function finishLogin(
  answer: LoginAnswer,
  isWanted: () => boolean,
  notice: string | undefined,
  redirect?: string,
): Promise<void> {
  if (!isWanted()) return
  globalData.regsucc_poster = answer.regsucc_poster ?? ''
  void showOk(notice)
  await new Promise<void>((done) =>
    initApp({
      sid: answer.userSid,
      isWanted,
      isCheckLogin: 0,
      loginSuc: done,
      loginErr({ needsLogin }) {
        if (!needsLogin && isWanted()) welcomeStranger(answer.userSid) // the next screen asks once more who it is
        done()
      },
    }),
  )
  if (isWanted()) await goBackForLogin(redirect)
}

/** Sends what proves the member, and signs them in with the answer. */
export function signIn(path: string, proof: Fields, notice: string | undefined, redirect?: string, lost?: () => void) {
  const isWanted = beginSignIn()
  const { onLine } = navigator // a phone that is offline sends nothing
  return P<LoginAnswer>(
    path,
    { recommend: globalData.recommend, ...proof },
    ({ result }) => finishLogin(result, isWanted, notice, redirect),
    ({ code }) => code === undefined && onLine && lost?.(),
  )
}
