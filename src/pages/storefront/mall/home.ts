import type { Code } from '@/App'
import type { LinkRecord } from '@/common/utils/common'
import type { GoodsCard } from '@/components/shop/GoodsPrice.vue'
import type { Banner } from '@/components/views/MSwiper.vue'

/** A top tab. Its type names what stands below it; `otherAreas.ts` tells which types there are. */
export interface IndexModule {
  id: Code
  name?: string
  title?: string
  type?: Code
}

export interface IconEntry extends LinkRecord {
  id: Code
  img_url: string
  cat_name: string
}

export interface CasePicture extends LinkRecord {
  image_url: string
  description?: string
  /** 1: the large picture of a card. */
  is_haibao?: Code
}

export interface Showcase {
  id: Code
  type: Code
  title?: string
  imgList?: CasePicture[]
}

/** All that stands below one top tab, as the operator put it together. */
export interface HomeRecord {
  indexModuleList?: IndexModule[]
  bannerList?: Banner[]
  banner_bg?: string
  HomeCat?: IconEntry[]
  adList?: CasePicture[]
  chuchuang?: Showcase[]
  goodsModuleList?: { title: string; goodsList?: GoodsCard[] }[]
}

export interface HomePoster extends LinkRecord {
  /** 1: shown over the home page. */
  show?: Code
  index_poster?: string
}

export interface ShopNotice {
  id: Code
  title: string
}
