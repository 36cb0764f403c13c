import { ref, watch, type Ref } from 'vue'
import { globalData } from '@/App'
import type { Failure } from '@/common/utils/ajax'
import { goOnAsGuest, isLoginDeclined } from '@/common/utils/common/session'
import { getKnownStart, initApp } from '@/common/utils/common/startUp'
import { hasSameContent, same } from '@/common/utils/util'
import { runAs } from '@/kit/errand'
import { onShow, useScreen, type Screen } from '@/kit/screen'

/** How far a screen has come; `<Container>` draws it. */
export interface PageState {
  phase: Ref<'loading' | 'failed' | 'ready'>
  message: Ref<string>
  reload(): void
}
const states = new WeakMap<Screen, PageState>()
export const usePageState = () => states.get(useScreen())

export type Ok = () => void
export type Refuse = (failure?: Failure) => void

/** Says `ok` once so many answers are there. */
export function whenAll(count: number, ok: Ok) {
  let missing = count
  return () => --missing || ok()
}

export interface StartUpOptions {
  /** 0 on screens that sign a member in: the start-up record then comes without a login check. */
  isCheckLogin?: 0 | 1
  /** Loads again each time the screen is shown; what is on it stays meanwhile. */
  eachShow?: boolean
  /** Loads again for a guest who has signed in: some of what is shown may be the member's own. */
  eachSignIn?: boolean
}

/**
 * The start of a screen: the start-up record and `load`, which says `ok` once there is something to show. They run side
 * by side where this session's record is at hand; should the new one tell otherwise of the member or the shop's
 * features, `load` runs again, but not over a form that is being filled in. What a login interrupted is asked for again.
 */
export function useStartUp(load: (ok: Ok, fail: Refuse) => unknown, options: StartUpOptions = {}) {
  const screen = useScreen()
  const phase: PageState['phase'] = ref('loading')
  const message = ref('')
  let newest = 0
  let wasRefused = false
  let askedAs = ''

  /** Answers that belong to an earlier turn say nothing any more. */
  function takeTurn() {
    const run = ++newest
    wasRefused = false
    if (phase.value === 'failed') phase.value = 'loading'
    const fail: Refuse = (failure = {}) => {
      if (run !== newest) return
      wasRefused ||= failure.needsLogin === true
      if (phase.value === 'ready') return
      const isForGuests = options.isCheckLogin === 0
      if (failure.needsLogin && globalData.userSid !== askedAs && (globalData.userSid || isForGuests)) return start()
      phase.value = 'failed'
      message.value = failure.msg ?? ''
    }
    const ok = () => {
      if (run === newest) phase.value = 'ready'
    }
    return { run, ok, fail }
  }

  /** The session had run out, and this screen serves guests, too. */
  function leaveToGuest() {
    if (newest) goOnAsGuest()
    newest = 0
    phase.value = 'ready' // the login and a form that is being filled in stay; other screens start afresh
  }

  function start() {
    askedAs = globalData.userSid
    const known = getKnownStart()
    const { run, ok, fail } = takeTurn()
    if (known) load(ok, fail)
    initApp({
      isCheckLogin: isLoginDeclined() ? 0 : options.isCheckLogin,
      loginSuc() {
        if (run !== newest || (known && hasSameContent(known, getKnownStart()))) return
        const hasRunOut = Number(known?.[0]) > 0 && same(globalData.user_id, 0)
        if (known && !hasRunOut && isWrittenOn()) return
        const turn = known ? takeTurn() : { ok, fail }
        load(hasRunOut ? leaveToGuest : turn.ok, turn.fail)
      },
      // What the screen asks for itself tells whether there is something to show.
      loginErr: (failure) => (!known || failure.needsLogin) && fail(failure),
    })
  }
  const startAsScreen = () => runAs({ screen: screen.layer }, start)
  /** What the member writes is not loaded over. */
  const isWrittenOn = () => phase.value === 'ready' && screen.layer.isFilledIn === true

  states.set(screen, { phase, message, reload: startAsScreen })
  startAsScreen()
  const startAgain = () => {
    const isOther = options.eachSignIn && globalData.userSid !== askedAs
    if (options.eachShow || isOther || (wasRefused && !isWrittenOn())) startAsScreen()
  }
  onShow((first) => !first && startAgain())
  // Signed in after all: the answer came when the member had left the login already.
  watch(
    () => globalData.userSid,
    (sid) => sid && screen.isShown.value && startAgain(),
  )
  return { reload: startAsScreen }
}
