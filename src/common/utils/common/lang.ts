import { globalData } from '@/App'
import { getStored, setStored } from '@/kit/storage'
import { P, type Fail, type Settled } from '../ajax'

export type LangPack = Record<string, string>

/** Texts come late, and some never: one that isn't there reads as empty, not as "undefined". */
export const withoutGaps = (pack: LangPack = {}): LangPack =>
  new Proxy(pack, { get: (texts, name) => Reflect.get(texts, name) ?? (typeof name === 'string' ? '' : undefined) })

export const getLanguage = (): number => getStored('sys_lang') ?? globalData.sys_lang

/** The last pack that came for a screen, in the language of now. */
export const getStoredLang = (page: string, language = getLanguage()): LangPack | undefined =>
  getStored(`lang/${language}/${page}`)

/** Asks for a screen's texts. */
export function getLang(
  page: string,
  callback: (pack: LangPack) => void,
  language = getLanguage(),
  fail?: Fail,
): Settled {
  const { userSid } = globalData
  return P<LangPack>(
    '/openapi/language/getLanguage',
    { page_name: page, sys_lang: language },
    ({ result }) => {
      setStored(`lang/${language}/${page}`, result)
      callback(result)
    },
    (failure) => {
      // Words are everybody's: what a login that ended meanwhile took with it is asked for again.
      if (userSid !== globalData.userSid) void getLang(page, callback, language, fail)
      else fail?.(failure)
    },
  )
}
