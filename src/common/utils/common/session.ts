import { clearMember, globalData, type Code } from '@/App'
import { emitEvent } from '@/kit/events'
import { layers, onTopChange, startAfresh, top, type Layer } from '@/kit/stack'
import { getStored, removeStored, setStored } from '@/kit/storage'
import { same } from '../util'
import { isLoginRoute, jumpToLogin } from './navigation'
import { initApp } from './startUp'

/** An empty text signs the member out on this phone. */
export function setSessionSid(sid: string) {
  globalData.userSid = sid
  setStored(`sid${globalData.alias}`, sid)
}

/** The key without a tenant code is an older build's. */
export const getSessionSid = (): string => getStored(`sid${globalData.alias}`) || getStored('sid') || ''

// The member whose rows and texts the living screens may still hold.
let formerMember: Code = 0

/** The one way in which a login ends: refused by the server, or given up by the member. */
export function endLogin() {
  if (!same(globalData.user_id, 0)) formerMember = globalData.user_id
  clearMember()
  setSessionSid('')
  if (getStored('sid')) removeStored('sid')
  emitEvent('loginEnded')
}

/** The member leaves by their own will: nothing of theirs stays on any screen. */
export function signOut() {
  endLogin()
  removeStored('sys_lang')
  globalData.sys_lang = 0
  forgetMember()
}

function forgetMember() {
  if (!same(formerMember, 0)) makeRoom()
  formerMember = 0
}

/** Somebody else is there, or nobody. */
function makeRoom() {
  emitEvent('memberChanged')
  refreshAll()
}

/** What a member saw and wrote is for nobody else: living screens start afresh, but for the login itself. */
function refreshAll(isKept: (layer: Layer) => boolean = () => false) {
  for (const layer of [...layers]) if (!isLoginRoute(layer.route) && !isKept(layer)) startAfresh(layer)
}

/**
 * The session has run out, but guests may go on. Nothing of the member stays in view: what they typed waits behind the
 * login, for them alone.
 */
export function goOnAsGuest() {
  refreshAll(({ isFilledIn }) => isFilledIn === true)
  askForMember(top.value)
}
/** Only whoever has written here may go on with it. */
const askForMember = (layer: Layer | undefined) =>
  layer?.isFilledIn && !same(formerMember, 0) && !globalData.userSid && void jumpToLogin()

/** Screens keep their state when the same member comes back, and start afresh for another one. */
export function welcomeMember(member: Code) {
  const isOther = (id: Code) => !same(id, 0) && !same(id, member)
  const isReplaced = isOther(globalData.user_id) // signed in over another member, who never signed out
  if (isReplaced) emitEvent('loginEnded')
  if (isReplaced || isOther(formerMember)) makeRoom()
  formerMember = 0
  isDeclined = false
}

/** Somebody has signed in, but the record that tells who never came. */
export function welcomeStranger(sid: string) {
  endLogin()
  setSessionSid(sid)
  makeRoom()
  formerMember = 0
}

// Back from the login without signing in, the member isn't led there again until they do something.
let isDeclined = false
export const isLoginDeclined = () => isDeclined
document.addEventListener('click', () => (isDeclined = false), { capture: true })

let wasSigningIn = false
onTopChange((to) => {
  // An agreement read on top of the login doesn't end it.
  const isSigningIn = layers.some(({ route }) => isLoginRoute(route))
  const isLeft = wasSigningIn && !isSigningIn
  wasSigningIn = isSigningIn
  if (isLeft) isDeclined = !globalData.userSid
  if (isLeft && isDeclined) forgetMember()
  if (!isSigningIn) askForMember(to)
})

/** The server doesn't know this session. However many requests are refused, one login screen opens. */
export function refuseSession(sid: string) {
  const stored = getSessionSid()
  if (sid !== globalData.userSid && sid !== stored) return
  // Signed in anew in another window: that session serves here, too, if it still holds.
  if (stored && sid !== stored) return initApp({ loginSuc: () => globalData.userSid || refuseSession('') })
  if (sid) endLogin()
  if (!isDeclined) void jumpToLogin()
}
