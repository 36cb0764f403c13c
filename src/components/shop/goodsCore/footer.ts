/*
 * Decides which entries and buttons stand in the bar below the goods. The activity is looked at
 * first: a group buy and a flash sale have buttons of their own, and other goods go on to the
 * plain footer, where presale comes before agency packages and those before cart and purchase.
 * Both functions build plain data from the core, and the taps lead back into it or to another
 * page. The goods must have been loaded before either is called.
 */
import * as actTypes from '@/common/utils/actTypes'
import { address, hasModule, jump } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import type { PictureName } from '../../../../pictures/table'
import { getPresaleDates } from './dates'
import { panelTypes, type GoodsCore } from './useGoodsCore'

export interface FooterEntry {
  icon: PictureName
  text: string | undefined
  badge?: number
  /** More than a number to tell: it floats above the entry. */
  hint?: string
  open?: () => unknown
}

export interface FooterButton {
  text: string | undefined
  /** A smaller line above the text. */
  note?: string
  kind?: 'main' | 'second'
  isDisabled?: boolean
  /** Looks disabled, but says why when it is tapped. */
  isDimmed?: boolean
  isBusy?: boolean
  tap?: () => unknown
}

export interface Footer {
  entries: FooterEntry[]
  buttons: FooterButton[]
}

export const getHomeEntry = (text: string | undefined): FooterEntry => ({
  icon: 'icon-goods-home',
  text,
  open: () => jump(address('pages/mall/mall')),
})

/** What can be done with the goods: by their activity, else as with all others. */
export function getFooter(core: GoodsCore): Footer {
  const { words, buyText } = core
  const { goodsId, salePrice, act_info } = core.goods!
  const entries = [getHomeEntry(words.btn_index)]
  const buy = (): void => void core.open(panelTypes.buy)

  if (same(act_info?.type, actTypes.groupBuy)) {
    // Opens the same goods without their activity, in place of this page, so that going back
    // doesn't return to the group buy.
    const buyAlone = () => jump({ url: address('pages/goods/goods', { goodsId }), openType: 'redirectTo' })
    const alone: FooterButton = { text: words.btn_alonebuy, note: `￥${salePrice}`, kind: 'second', tap: buyAlone }
    return { entries, buttons: [alone, { text: buyText, tap: buy }] }
  }
  if (same(act_info?.type, actTypes.flashSale)) {
    // Keyed by the activity's state. In state 0 a missing begin time joins as an empty text, and
    // the trim removes the space left before the words.
    const faces: Record<string, FooterButton> = {
      0: { text: [act_info?.begin_time, words.btn_start_fight].join(' ').trim(), isDisabled: true },
      1: { text: words.btn_buy_snapup, tap: buy },
      2: { text: words.bnt_allgone, isDisabled: true },
      3: { text: words.btn_activityend, isDisabled: true },
    }
    // A state that is missing or not listed finds no face, and the bar then has its entries but no
    // button.
    const face = faces[act_info?.state ?? '']
    return { entries, buttons: face ? [face] : [] }
  }
  return getPlainFooter(core)
}

/** Goods are booked before their sale, applied for as an agency, put into the cart or bought at once. */
export function getPlainFooter(core: GoodsCore): Footer {
  const { words, cartAmount } = core
  const { goods_type, is_presale, presaleInfo, package_apply, addCart } = core.goods!
  const entries = [getHomeEntry(words.btn_index)]
  const buy = (): void => void core.open(panelTypes.buy)

  // Returns before the cart entry is added, so goods on presale offer booking alone.
  if (same(is_presale, 1)) {
    const note = `${getPresaleDates(presaleInfo).end} ${words.presale_end ?? ''}`
    return { entries, buttons: [{ text: words.btn_booknow, note, tap: buy }] }
  }

  // Goods without a type count as type 0 and get the cart entry, too.
  if (same(goods_type ?? 0, 0) || same(goods_type, 2)) {
    const openCart = () => jump(address('pages/cart/cart'))
    entries.push({ icon: 'tabs/cart', text: words.btn_shoppingCart, badge: cartAmount, open: openCart })
  }
  // The cart entry stays if it was added above, but applying takes the place of both purchase
  // buttons.
  if (same(package_apply, 1)) return { entries, buttons: [{ text: words.btn_agency, tap: core.applyAgent }] }
  const add: FooterButton = { text: words.btn_add_cart, kind: 'second', tap: () => core.open(panelTypes.add) }
  // Depends on the goods' own flag and the shop's modules, not on the goods type, so the button
  // and the cart entry can appear without each other.
  const hasCart = same(addCart, 1) && !hasModule('barter')
  return { entries, buttons: [...(hasCart ? [add] : []), { text: words.btn_nowbuy, tap: buy }] }
}
