import { reactive, ref, watch, type Ref } from 'vue'
import { globalData } from '@/App'
import { getLang, getLanguage, getStoredLang, type LangPack } from '@/common/utils/common/lang'
import { onShow, useScreen, type Screen } from '@/kit/screen'

// The first drawing waits for its words, but not longer than this after its data has come.
const patience = 400
const missing = new WeakMap<Screen, Set<Promise<unknown>>>()

export function useWordsReady(): { areReady: Ref<boolean>; waitForWords(): void } {
  const screen = useScreen()
  const areReady = ref(false)
  const waitForWords = () => {
    const packs = [...(missing.get(screen) ?? [])]
    if (!packs.length) return void (areReady.value = true)
    const late = new Promise((resolve) => setTimeout(resolve, patience))
    void Promise.race([Promise.all(packs), late]).then(() => (areReady.value = true))
  }
  return { areReady, waitForWords }
}

/**
 * A screen's texts: the last known ones at once, the newest when they come. A text named by
 * `titleKey` becomes the title of the screen.
 */
export function useLang(page: string, titleKey?: string): LangPack {
  const screen = useScreen()
  const pack = reactive<LangPack>({})
  let language: number | undefined

  const take = (texts: LangPack) => {
    Object.assign(pack, texts)
    if (titleKey) screen.setTitle(texts[titleKey])
  }
  function ask() {
    const asked = (language = getLanguage())
    const known = getStoredLang(page, asked)
    if (known) take(known)
    const waits = missing.get(screen) ?? new Set()
    missing.set(screen, waits)
    const answer = getLang(
      page,
      (texts) => asked === language && take(texts),
      asked,
      () => (language = undefined),
    )
    if (known) return
    waits.add(answer)
    void answer.then(() => waits.delete(answer))
  }
  ask()
  const renew = () => {
    if (language !== getLanguage()) ask()
  }
  onShow((first) => !first && renew())
  watch(
    () => globalData.sys_lang,
    () => screen.isShown.value && renew(),
  )
  return pack
}
