import { inject, onMounted, onScopeDispose, ref, watchEffect, type InjectionKey, type Ref } from 'vue'
import type { Query } from './address'
import type { Layer } from './stack'

type Handler = () => void
type ShowHandler = (first: boolean) => void

/** What a screen, and every view inside it, knows of the frame it stands in. */
export interface Screen {
  readonly layer: Layer
  readonly route: string
  readonly query: Query
  readonly isShown: Ref<boolean>
  /** Its content stands there, not a sign that it loads or has failed. */
  readonly isDrawn: Ref<boolean>
  /** How many signs that something loads or has failed stand on it. */
  readonly signs: Ref<number>
  setTitle(title: string | undefined): void
  scrollToTop(): void
  // After a request these wait until the screen that asked is in view, and are left out when it has been closed.
  /** Goes back from this screen. */
  close(): Promise<unknown>
  /** Goes on from this screen, which closes with all above it. */
  replaceBy(address: string): Promise<unknown>
  /** Asks for more rows if the bottom is in view already: no scrolling will tell. */
  checkBottom(): void
  handlers: { show: Set<ShowHandler>; hide: Set<Handler>; bottom: Set<Handler> }
}

export const screenKey: InjectionKey<Screen> = Symbol('screen')

export function useScreen(): Screen {
  const screen = inject(screenKey)
  if (!screen) throw new Error('useScreen outside of a screen')
  return screen
}

function listen<T>(handlers: Set<T>, handler: T) {
  handlers.add(handler)
  onScopeDispose(() => handlers.delete(handler))
}

/** For a view that stands where something is still missing: as long as it does, the screen hasn't been seen. */
export function useSign() {
  const { signs } = useScreen()
  signs.value++
  onScopeDispose(() => signs.value--)
}

/** When the screen opens, when the one above it closes and when the member returns from another app. */
export const onShow = (handler: ShowHandler) => listen(useScreen().handlers.show, handler)
export const onHide = (handler: Handler) => listen(useScreen().handlers.hide, handler)
export const onReachBottom = (handler: Handler) => listen(useScreen().handlers.bottom, handler)

/**
 * Once what was just drawn is really on the screen: nothing more may hold it up, and only then it is known how high rows
 * are that begin out of view.
 */
export const afterPaint = (act: () => void) =>
  void requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(act)))

/** Becomes true once a view has been on the screen: for what in it may come later. */
export function usePainted() {
  const isPainted = ref(false)
  onMounted(() => afterPaint(() => (isPainted.value = true)))
  return isPainted
}

/** While this screen is shown, the page lets through what the phone's shell draws beneath it. */
export function useSeeThrough(isWanted: () => boolean) {
  const { isShown } = useScreen()
  const set = (isOn: boolean) => document.documentElement.classList.toggle('see-through', isOn)
  watchEffect(() => set(isShown.value && isWanted()))
  onScopeDispose(() => set(false))
}
