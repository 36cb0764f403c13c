/*
 * Fills each member's balances with past movements while the shop is set up, then serves them, one
 * route per kind of bill. The routes differ in the currency they ask billsOf for and in the
 * further arguments they pass.
 */
import { billsOf, nothing, type Currency } from './book'
import type { Area } from './core'
import { writeHistory } from './history'

/** What every balance tells of its movements. */
export const ledgers: Area = ({ get, pack }, shop) => {
  for (const member of shop.members)
    for (const currency of Object.keys(nothing) as Currency[])
      writeHistory(member, currency, member.phone === '13900000002' ? 64 : 12)

  get('/openapi/user/cashBill', (call) => ({ bill: billsOf(call, 'cash') }))
  get('/openapi/user/commissionBill', (call) => ({ bill: billsOf(call, 'commiss') }))
  get('/openapi/user/miliList', (call) => ({ bill: billsOf(call, 'mili', 'mili') }))
  get('/openapi/user/voxinList', (call) => ({ bill: billsOf(call, 'voxin', 'voxin') }))
  get('/openapi/user/jifenList', (call) => ({ bill: billsOf(call, 'jifen', 'jifen') }))
  get('/openapi/user/integralList', (call) => ({ bill: billsOf(call, 'integral', 'num') }))
  get('/openapi/user/eggBill', (call) => ({ bill: billsOf(call, 'egg', 'egg') }))
  // Type 0, 1 or 2 becomes 0, 1 or -1; a missing type finds no entry and passes undefined. These
  // rows carry their remark under the name desc.
  get('/openapi/user/goldList', (call) => ({
    bill: billsOf(call, 'gold', 'gold', [0, 1, -1][Number(call.fields.type)]).map(({ remark, ...bill }) => ({
      ...bill,
      desc: remark,
    })),
  }))
  // Only type '2' selects fuquan; a missing type gives zhengquan.
  get('/openapi/zhengquan/zhengquanBill', (call) => ({
    bill: billsOf(call, call.fields.type === '2' ? 'fuquan' : 'zhengquan', 'num'),
  }))

  pack('vomiMoneyDetail', {
    meiYouJiLu: ['您还没有相关记录', '내역이 없습니다'],
    jiaZaiZhong: ['加载中...', '불러오는 중...'],
  })
}
