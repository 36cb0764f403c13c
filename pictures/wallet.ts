import { empty, solid, type Picture } from './draw'

const coin = solid('star-circle', 'amber', 14)

export const wallet = {
  'mine/icon-vodou': coin,
  'mine/icon-vojin': coin,
  'mine/icon-vomi': coin,
  'states/ledger': empty('bill-list'),
} satisfies Record<string, Picture>
