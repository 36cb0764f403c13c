import { onScopeDispose, shallowReactive } from 'vue'
import { useScreen } from './screen'
import type { Layer } from './stack'

interface Mask {
  title: string
  /** It covers this screen alone; left out, the whole app. */
  screen?: Layer
}
export const masks = shallowReactive<Mask[]>([])

/** Covers the app while something runs that mustn't be disturbed. Returns what takes the cover down. */
export function showMask(title = '', screen?: Layer): () => void {
  const mask = { title, screen }
  masks.push(mask)
  return () => {
    const at = masks.indexOf(mask)
    if (at >= 0) masks.splice(at, 1)
  }
}

/** A screen's own loading indicator: it goes when the screen goes. */
export function useMask() {
  const { layer } = useScreen()
  let close: (() => void) | undefined
  const hide = () => {
    close?.()
    close = undefined
  }
  onScopeDispose(hide)
  return {
    show(title?: string) {
      hide()
      close = showMask(title, layer)
    },
    hide,
  }
}
