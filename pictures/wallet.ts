import { solid, type Picture } from './draw'

const coin = solid('star-circle', 'amber', 14)

export const wallet = {
  'mine/icon-vodou': coin,
  'mine/icon-vojin': coin,
  'mine/icon-vomi': coin,
} satisfies Record<string, Picture>
