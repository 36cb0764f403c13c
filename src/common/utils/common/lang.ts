import { globalData } from '@/App'
import { getStored, setStored } from '@/kit/storage'
import { P, type Fail, type Settled } from '../ajax'

export type LangPack = Record<string, string>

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
  const fields = { page_name: page, sys_lang: language }
  return P<LangPack>(
    '/openapi/language/getLanguage',
    fields,
    ({ result }) => {
      setStored(`lang/${language}/${page}`, result)
      callback(result)
    },
    fail,
  )
}
