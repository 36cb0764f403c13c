import type { Routes } from '@/kit/routes'

export const routes = {
  vobeiMine: {}, // the cash balance
  vobeiTixian: { title: '提现' },
  vobeiMoneyDetail: { title: '收支明细' },
  vobeiTxDetail: { title: '提现明细' },
  jifenFix: {},
  vojinIndex: {},
  vojinOrderList: { title: '订单' },
  vojinBillList: {},
  vomiscore: {},
  vojinZhuanqu: {}, // goods for cash and gold
  vojinForCoupon: {},
  vobeiGoodsList: {}, // goods for cash
  vomiGoodsList: {}, // goods for cash and mili
  yueIndex: {},
  yueBillList: { title: '收支明细' },
  vobeiZhuanzhang: {},
  vobeiAccounts: {},
  vomiOrder: {}, // mili awards
  vomiOrderSearch: {}, // search in mili awards
  vomiMoneyDetail: {}, // the mili ledger
  vojinAccounts: { title: '' }, // gives gold to another member
  voyouAccounts: { title: '' }, // gives commission to another member
  positiveCoupon: {},
  positiveProtocol: {},
  positiveMoneyDetail: { title: '收支明细' },
  vobeiTixianAgreement: { title: '提现协议' },
  vobeiTixianArticle: { title: '提现协议签署' },
  vodouOrder: { title: '待结算明细' },
  vodouMoneyDetail: { title: '收支明细' },
  vodouOrderSearch: { title: '待结算明细' },
  jifenXingxi: {},
  jifenMoneyDetail: {}, // the integral ledger
  vobeiRecharge: {}, // pays into the cash balance
  voxinGoodsList: {}, // goods for cash and voxin
  voxinMine: {},
  voxinOrder: {}, // voxin awards
  voxinMoneyDetail: {}, // the voxin ledger
  vomiTransfer: {},
  yueRechargeByVobei: {},
  shopGoodsList: { title: '' }, // goods for cash, another list
  withdrawDepositTask: { title: '灵活用工任务' },
  vobeiMineNew: { title: '' },
  vobeiTixianAgreementNew: { title: '' },
  vobeiHuiyonggongSign: { title: '' }, // signs the contract for flexible work
  vobeiHuiyonggongPhone: { title: '' },
  eggsMine: { title: '' },
  eggsWater: { title: '收支明细' },
} as const satisfies Routes
