import { computed, reactive, ref, watch } from 'vue'
import { globalData, setRecommend, type Code } from '@/App'
import * as actTypes from '@/common/utils/actTypes'
import { P, type Fields } from '@/common/utils/ajax'
import { address, checkShareIds, hasModule, jump, loginByStep, type JumpRequest } from '@/common/utils/common'
import { cartAmount, getCartAmount } from '@/common/utils/common/cartAmount'
import type { LangPack } from '@/common/utils/common/lang'
import { knowMember } from '@/common/utils/common/startUp'
import { alert, parseOptions, same, showOk } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import { useSafeAction } from '@/components/actions/useSafeAction'
import type { QueryValue } from '@/kit/address'
import { useScreen } from '@/kit/screen'
import { top } from '@/kit/stack'
import { earnShareReward } from './shareReward'
import { useChoice } from './useChoice'
import { useGoodsRecord, type Redirect } from './useGoodsRecord'

/** What the purchase panel is open for. */
export const panelTypes = { buy: 1, add: 2, agency: 3 } as const
export type PanelType = (typeof panelTypes)[keyof typeof panelTypes]

export interface GoodsCoreSettings {
  /** The page's texts, under the keys of the `goods` language pack. */
  words: LangPack
  /** Tells all that is known: rewards, discount price, likes, squads; it alone heeds the switches for old price and sales. */
  isFull?: boolean
  /** Sharing earns gold beside points. */
  hasShareGold?: boolean
  /** Who buys must have bound a phone. */
  needsPhone?: boolean
  /** The checkout takes the page's place. */
  isReplaced?: boolean
  /** What the buttons that buy say, if not the usual. */
  getBuyText?: () => string | undefined
  /** The price of the goods while no SKU is chosen, if not their own. */
  getSalePrice?: () => Code | undefined
  /** How the record is asked for, if not as usual. */
  getDetail?: Redirect
  /** How the purchase is quoted, if not as usual. */
  getQuote?: Redirect
  /** How goods are added to a set, if not as usual; the record then tells what the set has come to. */
  getAddition?: Redirect
  /** What the checkout gets beside the usual values, or in their place. */
  getCheckoutQuery?: () => Record<string, QueryValue>
  /** A step before the panel opens; false keeps it shut. */
  beforePanel?: () => boolean | undefined | Promise<boolean | undefined>
  /** A step between the panel's button and the check; false ends the purchase. */
  beforeCheck?: () => boolean | Promise<boolean>
}

const keep: Redirect = (usual) => usual

interface QuoteRow {
  goodsId: Code
  skuId: Code
  amount: Code
}

/**
 * What every goods page does: it holds the record and its countdowns, the choice, the amount, and leads
 * over gate, panel, check and quote to the checkout. A page says only where it differs:
 *
 *   const core = useGoodsCore({
 *     words,                                             // its language pack, or `plainWords`
 *     getDetail: ({ fields }) => ({ path: '/openapi/Haipin/haipinActInfo', fields }),
 *     getQuote: ({ path, fields }) => ({ path, fields: { ...fields, group_id: core.goods?.groupId } }),
 *     getCheckoutQuery: () => ({ group_id: core.goods?.groupId }),
 *     isReplaced: true,
 *   })
 *   useStartUp(core.load)
 *
 * Its template is a `<GoodsFrame :core="core" :footer="…">` around the blocks of this folder that it shows. What it
 * asks for beside specifications and amount stands in the slot `panel`; buttons of its own call
 * `core.open(panelTypes.buy)`.
 */
export function useGoodsCore(settings: GoodsCoreSettings) {
  const { words } = settings
  const { layer, query: given } = useScreen()
  const query = parseOptions(given)
  const { isTihuo, spId = '0', topicId = '0', zhiboId } = query
  const isSet = same(query.isAmountAct, 1)
  setRecommend(query.recommend)

  const { goods, ...record } = useGoodsRecord(query, settings.getDetail ?? keep)
  const { curSkuItem, counter, skuList, ...choice } = useChoice(goods)
  const panel = reactive({ type: panelTypes.buy as PanelType, isShow: false })
  /** Pieces that the member has put into the set. */
  const hasGoodsCount = ref(0)
  watch(goods, (record) => (hasGoodsCount.value = Number(record?.hasGoodsCount) || 0), { flush: 'sync' })

  const earnShare = () =>
    earnShareReward('goods', query.goodsId, words, settings.hasShareGold ? goods.value?.goodsId : undefined)
  const load: typeof record.load = (ok, fail) =>
    record.load(() => {
      // Opened from a share that this phone once sent out: it counts once.
      if (query.shareid && loginByStep.hasLogin() && checkShareIds(query.shareid)) earnShare()
      ok?.()
    }, fail)

  const buyText = computed(() => {
    const type = goods.value?.act_info?.type
    const own = settings.getBuyText?.()
    if (own) return own
    if (same(type, actTypes.flashSale)) return words.btn_buy_snapup
    if (same(type, actTypes.groupBuy)) return same(query.groupType, 1) ? words.btn_myjoin : words.btn_nowgroup
    return words.btn_nowbuy
  })

  const salePrice = computed(() => settings.getSalePrice?.() ?? goods.value?.salePrice ?? '')

  /** What is bought: the page's goods in the chosen form. */
  const getOrder = () => ({
    goodsId: goods.value?.goodsId ?? '',
    skuId: curSkuItem.value?.skuId ?? '',
    amount: counter.number,
  })

  watch(goods, () => getCartAmount())
  // Favourites, prices and what is in a set are the member's own.
  watch(
    () => globalData.userSid,
    () => goods.value && load(),
  )

  /** Who buys is a member, has a referrer and, on some pages, a bound phone. */
  async function checkLogin(): Promise<boolean> {
    if (!loginByStep.check() || !(await knowMember()) || top.value !== layer) return false
    const missing =
      settings.needsPhone && !globalData.userPhone
        ? address('pages/loginByNoPhone/loginByNoPhone')
        : !Number(globalData.recommend_id) && address('pages/inviteCodeCheck/inviteCodeCheck', { isCanBack: 1 })
    if (missing) void jump(missing)
    return !missing
  }

  const closePanel = () => (panel.isShow = false)
  let openings = 0
  /** Closes the panel that is open now, and none that is opened after it. */
  function getClosing() {
    const opening = openings
    return () => void (opening === openings && closePanel())
  }
  function showPanel(type: PanelType) {
    openings++
    panel.type = type
    panel.isShow = true
  }

  /** Opens the panel for a member who may buy these goods. */
  const open = useAction(async (type: PanelType) => {
    if (!(await checkLogin())) return
    if (same(query.isGift, 1) && same(goods.value?.state, 1)) {
      return alert(type === panelTypes.buy ? words.tip_giftNobuy : words.tip_notbuy)
    }
    if ((await settings.beforePanel?.()) !== false) showPanel(type)
  })

  const applyAgent = useAction(async () => {
    if (!(await checkLogin())) return undefined
    if (hasModule('automaticAgent')) return showPanel(panelTypes.agency)
    return jump(address('pages/regionAgentApply/regionAgentApply', { type: goods.value?.package_region_type }))
  })

  function validSubmit(): boolean {
    const amount = Number(counter.number)
    const missing = skuList.value.filter(({ skuArr }) => !skuArr.some(({ selected }) => selected))
    let refusal: string | undefined
    if (!curSkuItem.value) refusal = `${words.tip_select ?? ''}${missing.map(({ text }) => `${text} `).join('')}`
    else if (amount > Number(curSkuItem.value.amount)) refusal = words.tip_stock_buzu
    else if (!(amount > 0)) refusal = words.tip_buyNum
    else return true
    void alert(refusal)
    return false
  }

  /** Back from there, nobody is invited to buy once more; the choice stays. */
  async function goOn(request: JumpRequest) {
    if ((await jump(request)) === 'opened') closePanel()
  }

  /** Quotes the purchase and hands it to the checkout, or to the application for an agency. */
  const submit = async (isApplyAgent: boolean) => {
    const { isShow } = panel
    if ((await settings.beforeCheck?.()) === false || top.value !== layer || !validSubmit()) return
    const { actId, actType, groupBuyId } = query
    const order = getOrder()
    const fields: Fields = {
      ...order,
      topicId,
      act_id: actId ?? 0,
      act_type: actType ?? 0,
      ...(zhiboId && { zhiboId }),
    }
    let path = '/openapi/home/showQuickBuy'
    if (isSet) {
      path = '/openapi/Order/spOrderReady'
      Object.assign(fields, { spId, act_id: spId, act_type: actTypes.pickSet })
    }
    if (isTihuo) path = '/openapi/cloudWarehouse/showQuickBuy'
    const quote = (settings.getQuote ?? keep)({ path, fields })

    await P<{ goodsList?: QuoteRow[] }>(quote.path, quote.fields, ({ result: { goodsList = [] } = {} }) => {
      if (top.value !== layer || panel.isShow !== isShow) return undefined // the member has turned away meanwhile
      const list = (name: keyof QuoteRow) => JSON.stringify(goodsList.map((row) => row[name]))
      const bought = isSet ? { goodsId: list('goodsId'), skuId: list('skuId'), amount: list('amount') } : order
      if (isApplyAgent) {
        const type = goods.value?.package_region_type
        return goOn({ url: address('pages/regionAgentApply/regionAgentApply', { ...bought, type }) })
      }
      const values = { ...bought, actId, actType, groupBuyId, topicId, spId: query.spId, zhiboId, isTihuo }
      return goOn({
        url: address('pages/confirmOrder/confirmOrder', { ...values, ...settings.getCheckoutQuery?.() }),
        openType: settings.isReplaced ? 'redirectTo' : 'navigate',
      })
    })
  }
  const confirmBuy = useAction(() => submit(false))
  const confirmAgency = useAction(() => submit(true))

  /** The panel covers the number that tells whether the goods were added: it closes once that has come. */
  const showBelow = (look: (known: () => void) => unknown) => (known: () => void) => {
    const close = getClosing()
    return look(() => {
      known()
      close()
    })
  }

  const getSkuId = () => curSkuItem.value?.skuId

  const confirmAddCart = useSafeAction(
    (safe) => {
      if (!validSubmit()) return undefined
      const close = getClosing()
      return safe.P('/openapi/cart/add', { ...getOrder(), zhiboId }, () => {
        close()
        void getCartAmount()
        void showOk(words.tip_addSuccess)
      })
    },
    { renew: showBelow(getCartAmount), keyOf: getSkuId },
  )

  const confirmAddSpCart = useSafeAction(
    (safe) => {
      if (!validSubmit()) return undefined
      const { path, fields } = (settings.getAddition ?? keep)({
        path: '/openapi/Cart/addSpecialPriceCart',
        fields: { ...getOrder(), spid: spId },
      })
      const close = getClosing()
      return safe.P<{ count?: Code }>(path, fields, ({ result: { count } = {} }) => {
        close()
        if (settings.getAddition) void load()
        else hasGoodsCount.value = Number(count) || 0
        void showOk(words.tip_addSelected)
      })
    },
    { renew: showBelow(load), keyOf: getSkuId },
  )

  return reactive({
    ...record,
    ...choice,
    words,
    isFull: settings.isFull,
    query,
    goods,
    load,
    earnShareReward: earnShare,
    skuList,
    curSkuItem,
    counter,
    panel,
    cartAmount,
    hasGoodsCount,
    buyText,
    salePrice,
    checkLogin,
    open,
    closePanel,
    applyAgent,
    validSubmit,
    confirmBuy,
    confirmAgency,
    confirmAddCart,
    confirmAddSpCart,
  })
}

export type GoodsCore = ReturnType<typeof useGoodsCore>
