import { globalData } from '@/App'
import { whenInView } from '@/kit/errand'
import { layers, navigateBack, navigateTo, redirectTo, top, type Outcome } from '@/kit/stack'
import { isNavigating } from '@/kit/steps'
import type { Route } from '@/pages/table'
import { networkText } from '../ajax'
import { alert } from '../util'
import { address } from './address'

const loginPages: Route[] = [
  'pages/login/login',
  'pages/loginByAccount/loginByAccount',
  'pages/loginByForget/loginByForget',
  'pages/loginByNoPhone/loginByNoPhone',
  'pages/loginByNoPwd/loginByNoPwd',
  'pages/loginByPhone/loginByPhone',
  'pages/loginByRegister/loginByRegister',
]
export const isLoginRoute = (route: string) => (loginPages as string[]).includes(route)

/** "redirectTo" takes the place of the screen in view. A tab opens as the tab either way. */
type OpenType = 'navigate' | 'redirectTo'

export interface JumpRequest {
  url: string
  openType?: OpenType
  /** A guest is led to the login screen instead. */
  mustLogin?: boolean
}

async function open(url: string, openType?: OpenType): Promise<Outcome> {
  const outcome = await (openType === 'redirectTo' ? redirectTo(url) : navigateTo(url))
  if (outcome === 'unreachable') void alert(networkText)
  return outcome
}

/** Opens a screen after a tap, which is dropped while another navigation runs, or after an answer. */
export async function jump(request: JumpRequest | string): Promise<Outcome | undefined> {
  if (isNavigating()) return undefined
  const { url, openType, mustLogin } = typeof request === 'string' ? { url: request } : request
  return whenInView(async () => {
    if (!mustLogin || globalData.userSid) return open(url, openType)
    await jumpToLogin()
    return undefined
  })
}

/** Opens the login screen, unless the member stands on one already. One that lies further below is of no use any more. */
export async function jumpToLogin(openType?: OpenType): Promise<void> {
  if (isLoginRoute(top.value?.route ?? '') || isOpening) return
  isOpening = true
  for (const layer of layers.filter(({ route }) => isLoginRoute(route))) layers.splice(layers.indexOf(layer), 1)
  await open(address('pages/login/login'), openType)
  isOpening = false
}
let isOpening = false

/**
 * After signing in: on to `redirect`, or back to the screen below the first login screen. Whoever has left
 * those meanwhile stays where they are.
 */
export async function goBackForLogin(redirect?: string): Promise<void> {
  const above = layers.filter((layer) => layer.place > 0)
  const signIns = above.filter((layer) => isLoginRoute(layer.route))
  if (!signIns.length) return
  if (redirect && (await redirectTo(redirect, signIns.at(-1))) === 'opened') return
  await navigateBack(above.length - above.indexOf(signIns[0]!))
}
