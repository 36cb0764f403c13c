import { globalData, type Code } from '@/App'

/** What a lordship is bid for in: 1 gold, 2 points. */
export function getCurrency(type?: Code): string | undefined {
  const { lang_gold, lang_jifen } = globalData.balanceName
  return { 1: lang_gold, 2: lang_jifen }[String(type)]
}
