import { getStored, removeStored, setStored, type OpenPayment } from '@/kit/storage'
import { isSameOrder } from './purchase'

const read = (): OpenPayment[] => [getStored('payment') ?? []].flat()
const write = (book: OpenPayment[]) => (book.length ? setStored('payment', book) : removeStored('payment'))

/** The payment apps close an unpaid one by then. */
const isYoung = ({ since }: OpenPayment) => Date.now() - since < 2 * 3600_000

/** Orders that may still turn out paid, those of other windows and members among them. */
export const getOpenPayments = () => read().filter(isYoung)

/** Before the app is left: that may end the page. */
export const enter = (payment: OpenPayment) =>
  write([...getOpenPayments().filter((open) => !isSameOrder(open, payment)), payment])

/** Whoever takes a paid one off the list may tell of it: WeChat or the server, this window or another. */
export function takeOff(payment: OpenPayment): boolean {
  const book = read()
  const rest = book.filter((open) => !isSameOrder(open, payment))
  write(rest)
  return rest.length < book.length
}

export function note(payment: OpenPayment, changes: Partial<OpenPayment>) {
  Object.assign(payment, changes)
  write(read().map((open) => (isSameOrder(open, payment) ? { ...open, ...changes } : open)))
}

write(getOpenPayments())
