/**
 * What lies over the screen (a dialog, a popup, a picture preview, the scanner, any `.layer`) goes first when the member
 * uses the phone's back button: this finds the way to close it.
 */
export function findOverlay(): (() => void) | undefined {
  const open = [
    ...document.querySelectorAll<HTMLElement>(
      '.screen:not(.covered) .van-popup, .screen:not(.covered) .layer, .van-image-preview, .scanner, body > .van-dialog',
    ),
  ]
    .filter(({ style, className }) => style.display !== 'none' && !className.includes('leave-active'))
    .at(-1)
  if (!open) return undefined
  // The preview closes by itself; a dialog is answered with "no", or with the one button that it has.
  const wayOut = open.querySelector<HTMLElement>(
    '.van-popup__close-icon, .layer-close, .van-dialog__cancel, .van-dialog__confirm',
  )
  const ground = open.matches('.layer') ? open : open.previousElementSibling
  return () => {
    if (wayOut) wayOut.click()
    else if (ground instanceof HTMLElement && ground.matches('.layer, .van-overlay')) ground.click()
  }
}
