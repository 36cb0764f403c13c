import { onScopeDispose, shallowReactive } from 'vue'

interface Mask {
  title: string
}
export const masks = shallowReactive<Mask[]>([])

/** Covers the app while something runs that mustn't be disturbed. Returns what takes the cover down. */
export function showMask(title = ''): () => void {
  const mask = { title }
  masks.push(mask)
  return () => {
    const at = masks.indexOf(mask)
    if (at >= 0) masks.splice(at, 1)
  }
}

/** A screen's own loading indicator: it goes when the screen goes. */
export function useMask() {
  let close: (() => void) | undefined
  const hide = () => {
    close?.()
    close = undefined
  }
  onScopeDispose(hide)
  return {
    show(title?: string) {
      hide()
      close = showMask(title)
    },
    hide,
  }
}
