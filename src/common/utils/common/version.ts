import { globalData, type Code } from '@/App'
import { openOutside } from '@/kit/system'
import { G } from '../ajax'
import { confirm, same } from '../util'

interface AppVersion {
  ios_ver?: string
  android_ver?: string
  ios_audit_state?: Code
}

/** The first of three numbers in which two versions differ: its position and which side is newer. */
export function compareVersions(own: string, published: string): { at: number; isOlder: boolean } | undefined {
  const numbers = [own, published].map((version) => version.split('.').map((part) => parseInt(part)))
  for (const at of [0, 1, 2]) {
    const [ours = 0, theirs = 0] = numbers.map((parts) => parts[at])
    if (Number.isNaN(ours + theirs)) return undefined
    if (ours !== theirs) return { at, isOlder: ours < theirs }
  }
  return undefined
}

const publishedFor = (record: AppVersion) => String(record[`${globalData.platform}_ver`] ?? '0')

/** A new first or second number is a new app from the download page; a new third one a patch. */
export function checkVersion() {
  void G<AppVersion>('/openapi/home/getAppVer', {}, ({ result }) => {
    const published = publishedFor(result)
    const difference = compareVersions(globalData.appGlobalConfig.version, published)
    if (!difference?.isOlder) return undefined
    if (difference.at === 2)
      return import('./patch').then(({ installPatch }) => installPatch(published)).catch(() => undefined)
    const { downloadH5Url } = globalData.appGlobalConfig
    const question = '新版本已经准备好，是否立即去下载更新？'
    return confirm(question, () => openOutside(downloadH5Url), undefined, { title: '更新提示' })
  })
}

let lastAnswer = true

/** True on the iOS build that the store is looking at: screens then hide payments and WeChat. */
export function hasUnderReview(callback: (isUnderReview: boolean) => void) {
  if (globalData.platform !== 'ios') return callback(false)
  void G<AppVersion>(
    '/openapi/home/getAppVer',
    {},
    ({ result }) => {
      const difference = compareVersions(globalData.appGlobalConfig.version, publishedFor(result))
      lastAnswer = difference !== undefined && !difference.isOlder && same(result.ios_audit_state, 1)
      callback(lastAnswer)
    },
    () => callback(lastAnswer), // without an answer: as last known, in review if nothing is known
  )
}
