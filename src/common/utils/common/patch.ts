import { globalData } from '@/App'
import { canInstallPatch, getShell } from '@/kit/host'
import { showMask } from '@/kit/mask'
import { download } from '@/kit/request'

/** Brings the app's next patch, if this phone can install one and its maker has signed it. */
export async function installPatch(version: string) {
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
