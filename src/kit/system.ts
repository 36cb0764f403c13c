export type Platform = 'ios' | 'android'

/** Tablets of the one maker call themselves desktop computers, but have a touch screen. */
export function getPlatform(): Platform {
  const { userAgent, maxTouchPoints } = navigator
  return /iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1) ? 'ios' : 'android'
}

/** The stage stands centred in wider windows. */
export const getStageWidth = () => Math.min(innerWidth, 480)

export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copyBySelection(text) // older web views, and pages without an encrypted connection
  }
}

function copyBySelection(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  field.style.position = 'fixed'
  field.style.opacity = '0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

export function callPhone(number: string) {
  location.href = `tel:${number.replace(/[^\d+*#-]/g, '')}`
}

/**
 * Hands an address to the phone: web pages open beside the app, the named apps' own schemes start them.
 * Anything else (a script, a file) is refused.
 */
export function openOutside(address: string): boolean {
  const isPage = /^https?:\/\//i.test(address)
  if (!isPage && !/^(alipays|weixin):\/\//i.test(address)) return false
  // Too long after the tap, browsers open nothing beside the app: then the page takes its place for a while.
  // iPhones tell only by the window that doesn't come, and with "noopener" none ever does.
  const isLate = navigator.userActivation?.isActive === false
  const page = isPage && !isLate && open(address, '_blank')
  if (page) page.opener = null
  else location.href = address
  return true
}
