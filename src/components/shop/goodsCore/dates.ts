import { formatTime } from '@/common/utils/util'
import type { GoodsDetail } from './records'

const dayLong = 24 * 60 * 60 * 1000

/** Until when the deposit of a presale is taken, and until when the rest can be paid. */
export function getPresaleDates(presaleInfo: GoodsDetail['presaleInfo']) {
  const text = presaleInfo?.presale_endtime ?? ''
  const end = Date.parse(text.replaceAll('-', '/')) // with dashes, some phones read nothing
  const format = (time: number) => (time ? formatTime(new Date(time), '.', ':', true) : text)
  return { end: format(end), payEnd: format(end + (Number(presaleInfo?.order_exp) || 0) * dayLong) }
}
