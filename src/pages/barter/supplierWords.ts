import { listWords } from '@/components/money/settlements/award'

/** Suppliers earn goods payments where others earn commissions. */
export const supplierWords = { kind: '货款类型', award: '订单货款' } satisfies Partial<typeof listWords>
