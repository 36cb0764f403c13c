import { computed, reactive } from 'vue'
import { globalData, type Code } from '@/App'
import { address, jump } from '@/common/utils/common'
import { alert } from '@/common/utils/util'
import { useRecord } from '@/components/screen/useRecord'
import { emitEvent } from '@/kit/events'
import { useScreen } from '@/kit/screen'
import { getOrderExtras, type CurrencyAmounts, type OrderCurrency } from '../priceParts'
import type { OrderLine, OrderRecord, ShippedPackage } from './records'
import { getScene, type LineRules, type OrderRules } from './rules'
import type { fixedWords } from './words'

interface OrderSettings {
  /** Pages without a language pack show `fixedWords`: a text that isn't there doesn't compile. */
  words: Partial<Record<keyof typeof fixedWords | 'jianZhuanChang', string>>
  rules: OrderRules & LineRules
  path?: string
  /** What it tells of beside cash; left out, every currency. */
  currencies?: OrderCurrency[]
  /** Takes the page's place once the order is paid; left out, the order's own page. */
  landing?: string
  /** Where a seller sends it. */
  shipPage?: string
  /** Goods on their way out of the cloud stock. */
  isTihuo?: 1
}

/** An order with what its page shows of it and offers. The views in this folder draw it. */
export function useOrder({ words, rules, path = '/openapi/home/orderDetail', ...settings }: OrderSettings) {
  const { orderId, actType } = useScreen().query
  const ownPage = address('pages/orderDetail/orderDetail', { orderId, actType })
  const [record, load] = useRecord<OrderRecord>(
    path,
    { orderId, actType },
    {
      isPost: true,
      eachShow: true,
      taken() {
        emitEvent('orderRead', { orderId: String(orderId), currentState: order.value.currentState })
      },
    },
  )

  const scene = computed(() => getScene(record.value!, globalData.module_list))
  const order = computed(() => scene.value.order)
  const holds = (rule: keyof OrderRules) => rules[rule]?.(scene.value) ?? false

  /** A whole order, or one line of it. */
  function openRefund(line?: OrderLine) {
    if (holds('askService')) return void alert('退款请联系客服')
    void jump(address('pages/orderRefund/orderRefund', { orderId, ...(line && { goodsId: line.id }) }))
  }

  function openLogistics({ express_num, order_id }: ShippedPackage) {
    const { expressNum, order_type: orderType, delivery_id: deliveryId } = order.value
    const shipment: Record<string, Code | undefined> = express_num
      ? { expressNumber: express_num, orderId: order_id }
      : { expressNumber: expressNum, orderId }
    const { isTihuo } = settings
    const query = { ...shipment, orderType, deliveryId, ...(isTihuo && { isTihuo }) }
    void jump(address('pages/orderExpressInfo/orderExpressInfo', query))
  }

  return reactive({
    words,
    orderId,
    actType,
    ownPage,
    landing: settings.landing ?? ownPage,
    shipPage: settings.shipPage ?? '',
    order,
    load,
    /** Stands in place of the prices when so many goods were bought for one. */
    setText: computed(() => {
      const { spInfo } = record.value!
      if (!spInfo || !('price' in spInfo)) return ''
      const { yuanBao = '', jianZhuanChang = '', jianZhuangChang } = words // one pack spells it so; what a pack lacks reads ''
      return `${spInfo.price}${yuanBao}${spInfo.goods_count}${jianZhuangChang || jianZhuanChang}`
    }),
    baodiTitle: computed(() => scene.value.baodiTitle),
    holds,
    holdsFor: (rule: keyof LineRules, line: OrderLine, isPacked: boolean) =>
      rules[rule]?.(scene.value, line, isPacked) ?? false,
    getExtras: (amounts: CurrencyAmounts) => getOrderExtras(amounts, globalData.balanceName, settings.currencies),
    openRefund,
    openLogistics,
  })
}

export type OrderCore = ReturnType<typeof useOrder>
