import { empty, entry, line, solid, type Picture } from './draw'

const coin = solid('star-circle', 'amber', 14)

export const wallet = {
  'mine/icon-vodou': coin,
  'mine/icon-vojin': coin,
  'mine/icon-vomi': coin,

  'balance/bill': entry('bill-list', 24),
  'balance/pending': entry('hourglass', 24),
  'balance/help': line('question-circle', 'grey', 16),

  'states/ledger': empty('bill-list'),
} satisfies Record<string, Picture>
