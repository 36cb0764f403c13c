import { globalData, type Code } from '@/App'
import { canInstallPatch, getShell } from '@/kit/host'
import { showMask } from '@/kit/mask'
import { download } from '@/kit/request'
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
    if (difference.at === 2) return installPatch(published)
    const { downloadH5Url } = globalData.appGlobalConfig
    const question = '新版本已经准备好，是否立即去下载更新？'
    return confirm(question, () => openOutside(downloadH5Url), undefined, { title: '更新提示' })
  })
}

async function installPatch(version: string) {
  const { downloadHotPrefix } = globalData.appGlobalConfig
  const publicKey = import.meta.env.VITE_PATCH_PUBLIC_KEY
  if (!canInstallPatch() || !publicKey || !downloadHotPrefix.startsWith('https://')) return
  const address = `${downloadHotPrefix}${encodeURIComponent(version)}/${getShell().getAppId()}.wgt`
  const close = showMask('更新中')
  try {
    const [patch, signature] = await Promise.all([download(address), download(`${address}.sig`)])
    if (patch.status !== 200 || signature.status !== 200) return
    if (await isSigned(patch.file, signature.file, publicKey)) await getShell().installPatch(patch.file)
  } catch {
    // the app stays as it is; the next show of the home tab tries again
  } finally {
    close()
  }
}

export async function isSigned(file: Blob, signature: Blob, publicKey: string): Promise<boolean> {
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }
  const bytes = Uint8Array.from(atob(publicKey), (letter) => letter.charCodeAt(0))
  const key = await crypto.subtle.importKey('spki', bytes, algorithm, false, ['verify'])
  return crypto.subtle.verify(algorithm, key, await signature.arrayBuffer(), await file.arrayBuffer())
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
