import { formatTime } from '@/common/utils/util'
import type { GoodsDetail } from './records'

const dayLong = 24 * 60 * 60 * 1000

/** Until when the deposit of a presale is taken, and until when the rest can be paid. */
export function getPresaleDates({ presale_endtime = '', order_exp }: GoodsDetail['presaleInfo'] = {}) {
  const end = Date.parse(presale_endtime.replaceAll('-', '/')) // with dashes, some phones read nothing
  const format = (time: number) => (time ? formatTime(new Date(time), '.', ':', true) : presale_endtime)
  return { end: format(end), payEnd: format(end + (Number(order_exp) || 0) * dayLong) }
}
