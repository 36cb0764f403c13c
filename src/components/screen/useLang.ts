import { onScopeDispose, reactive, ref, watch } from 'vue'
import { globalData } from '@/App'
import { getLang, getLanguage, getStoredLang, withoutGaps, type LangPack } from '@/common/utils/common/lang'
import { afterPaint, onShow, useScreen, type Screen } from '@/kit/screen'

// The first drawing waits for its words, but not longer than this after its data has come.
const patience = 400

interface Words {
  /** The answer, as long as there is nothing to show without it. */
  missing?: Promise<unknown>
  /** Asks again, if it failed or the language has changed. */
  renew(): void
}
const wordsOf = new WeakMap<Screen, Set<Words>>()

/** For the view that draws a screen. */
export function useWords() {
  const screen = useScreen()
  const areReady = ref(false)
  const getWords = () => [...(wordsOf.get(screen) ?? [])]
  const waitForWords = () => {
    const packs = getWords().flatMap(({ missing }) => missing ?? [])
    if (!packs.length) return void (areReady.value = true)
    const late = new Promise((resolve) => setTimeout(resolve, patience))
    void Promise.race([Promise.all(packs), late]).then(() => (areReady.value = true))
  }
  return { areReady, waitForWords, renewWords: () => getWords().forEach(({ renew }) => renew()) }
}

/**
 * A screen's texts: the last known ones at once, the newest when they come. A text named by
 * `titleKey` becomes the title of the screen.
 */
export function useLang(page: string, titleKey?: string): LangPack {
  const screen = useScreen()
  const pack = reactive(withoutGaps())
  let language: number | undefined

  const take = (texts: LangPack) => {
    Object.assign(pack, texts)
    if (titleKey) screen.setTitle(texts[titleKey])
  }
  function ask() {
    const asked = (language = getLanguage())
    const known = getStoredLang(page, asked)
    if (known) take(known)
    const renewal = () =>
      getLang(
        page,
        (texts) => {
          if (asked !== getLanguage()) return
          language = asked // also where another question after it has failed
          take(texts)
        },
        asked,
        () => (language = undefined),
      )
    if (known) return afterPaint(renewal) // the screen's own questions go first
    const answer = renewal()
    words.missing = answer
    void answer.then(() => words.missing === answer && (words.missing = undefined))
  }
  const renew = () => {
    if (language !== getLanguage()) ask()
  }

  // Where the start has failed, a question that is still on its way will most likely fail, too.
  const words: Words = { renew: () => (words.missing ? ask() : renew()) }
  const all = wordsOf.get(screen) ?? new Set()
  wordsOf.set(screen, all.add(words))
  onScopeDispose(() => all.delete(words))
  ask()
  onShow((first) => !first && renew())
  watch(
    () => globalData.sys_lang,
    () => screen.isShown.value && renew(),
  )
  return pack
}
