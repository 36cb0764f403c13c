import type { LangPack } from '@/common/utils/common/lang'

/** Lets a goods page's own language pack be read under the names of the `goods` pack. */
export const renameWords = (pack: LangPack, ownNames: Record<string, string>, fixed: LangPack = {}): LangPack =>
  new Proxy(pack, { get: (_, name) => pack[ownNames[String(name)] ?? String(name)] || fixed[String(name)] || '' })
