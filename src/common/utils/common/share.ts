import { until } from '@vueuse/core'
import { globalData, type Code } from '@/App'
import { getErrand, runAs } from '@/kit/errand'
import { getShell, type WxShare } from '@/kit/host'
import { appShown } from '@/kit/life'
import { same } from '../util'

interface ShareOptions {
  scene?: 'timeline'
  title?: string
  /** Route of the shared screen without its query. */
  path?: string
  query?: Record<string, Code>
  imageUrl?: string
  desc?: string
  success?: () => void
  fail?: () => void
}

/** The receiver's side reads these values as they stand. */
const joinQuery = (query: Record<string, Code>) =>
  Object.entries(query)
    .map(([name, value]) => `${name}=${value}`)
    .join('&')

/** The web address behind every share. It always names the member as referrer. */
function getShareLink(webPath?: string): string {
  const { apiUrl, alias, user_id, userCode } = globalData
  const link = `${apiUrl}/mall/home/index?alias=${alias}&recommend=${user_id || 0}`
  if (webPath === undefined) return `${link}&rcode=${userCode}`
  return `${link}&_f=1&rcode=${userCode}${webPath && `&h5path=${encodeURIComponent(webPath)}`}`
}

function getWebPath(path: string, query: Record<string, Code>): string {
  if (!path) return ''
  const { recommend, ...own } = query
  // Receivers have always met an "&" where the referrer was taken out of the first place.
  const gap = recommend !== undefined && Object.keys(query)[0] === 'recommend' && Object.keys(own).length ? '&' : ''
  return `${path}?${gap}${joinQuery(own)}`
}

function getCardPath(path: string, query: Record<string, Code>): string {
  const { user_id, userCode } = globalData
  if (!path) return `pages/mall/mall?recommend=${user_id || 0}&rcode=${userCode}`
  return `${path === 'pages/repay/repay' ? 'pages/repay/index' : path}?${joinQuery(query)}`
}

/**
 * Hands a screen to WeChat, as a web link or as a mini-program card, by the tenant's choice. Not every share is answered:
 * at the latest this ends when the member is back in the app.
 */
export async function share(options: ShareOptions): Promise<void> {
  const { appName, appShareType, defaultAppShareImg, shareMiniId } = globalData.appGlobalConfig
  const { scene, path = '', query = {}, success, fail } = options
  const isCard = scene !== 'timeline' && same(appShareType, 1)
  if (scene !== 'timeline' && !isCard && !same(appShareType, 2)) return

  const common = { title: options.title || appName, imageUrl: options.imageUrl || defaultAppShareImg }
  const message: WxShare = isCard
    ? {
        ...common,
        scene: 'chat',
        href: getShareLink(),
        miniProgram: { id: shareMiniId, path: getCardPath(path, query) },
      }
    : { ...common, scene: scene ?? 'chat', summary: options.desc ?? '', href: getShareLink(getWebPath(path, query)) }
  const { screen } = getErrand()
  const answered = getShell()
    .shareWx(message)
    .then(
      () => runAs({ screen }, () => success?.()),
      () => runAs({ screen }, () => fail?.()),
    )
  await Promise.race([answered, until(appShown).changedTimes(2)]) // away and back
}
