import { globalData, type Code } from '@/App'

/** A card that members buy with points: an account and a password. */
export interface CardKey {
  id: Code
  name: string
  jifen: Code
  image_url: string
}

export interface CardKeyDetail extends CardKey {
  image_urls?: string[]
  detail?: string
}

export const withPointsName = (jifen: Code) => `${jifen}${globalData.balanceName.lang_jifen ?? ''}`
