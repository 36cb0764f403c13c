import type { Code } from '@/App'
import { same } from '@/common/utils/util'

/** One movement of a balance, as the server tells it. Each ledger names the amount in its own way. */
export interface Bill {
  remark: string
  /** The title where there is no `remark`. */
  desc?: string
  create_time: string
  /** 1 income, 2 expense. */
  bill_type: Code
  amount?: Code
  num?: Code
  jifen?: Code
  mili?: Code
  voxin?: Code
  gold?: Code
  egg?: Code
}
type AmountName = 'amount' | 'num' | 'jifen' | 'mili' | 'voxin' | 'gold' | 'egg'

/** What a ledger shows of a movement. */
export interface LedgerLine {
  title: string
  /** Below the title, a line each. */
  notes: string[]
  /** With its unit, if it has one; left out, the line tells no amount. */
  amount?: Code
  /** Decides the sign; left out, the amount has none. */
  isIncome?: boolean
}

/** Reads the rows of a ledger whose amounts have this name. Whatever isn't income counts as spent. */
export const readBill =
  (name: AmountName = 'amount') =>
  (bill: Bill): LedgerLine => ({
    title: bill.remark,
    notes: [bill.create_time],
    amount: bill[name],
    isIncome: same(bill.bill_type, 1),
  })

/** For ledgers that tell no amount where they don't know the kind of movement. */
export const readKnownBill =
  (name?: AmountName) =>
  (bill: Bill): LedgerLine => {
    const line = readBill(name)(bill)
    return line.isIncome || same(bill.bill_type, 2) ? line : { ...line, amount: undefined }
  }
