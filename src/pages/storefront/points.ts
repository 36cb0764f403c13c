import { globalData, type Code } from '@/App'
import { same } from '@/common/utils/util'
import { hasAmount } from '@/components/shop/priceParts'

/** Points beside a cash price: only members of type 1 meet them. */
export const getPoints = (jifen: Code | undefined): string[] =>
  same(globalData.userType, 1) && hasAmount(jifen) ? [`${jifen}${globalData.balanceName.lang_jifen ?? ''}`] : []
