import type { Routes } from '@/kit/routes'

export const routes = {
  yiwuGoods: { title: '易物中心' },
  yiwuMine: { title: '我的' },
  yiwuRelease: { title: '发布' },
  yiwuEditor: { title: '设置详情' },
  yiwuFabu: { title: '发布状态' },
  yiwuDetails: { title: '宝贝详情' },
  yiwuYike: { title: '' },
  yiwuChongzhi: { title: '充值' },
  yiwuYikeSalesRanking: { title: '' }, // ranking of buyers
  yiwuYizhu: { title: '' },
  yiwuFuwu: { title: '' },
  yiwuYunfei: { title: '选择运费模板' },
  yiwuFahuo: { title: '发货' },
  yiwuAttestation: { title: '申请认证' },
  yiwuYizhuGoods: { title: '' },
  yiwuRoleRights: { title: '开通易主' },
  yiwuYizhuOrderList: { title: '' }, // a seller's orders
  yiwuYizhuOrderDetail: { title: '' }, // one of a seller's orders
  yiwuYizhuSalesRanking: { title: '' }, // ranking of sellers
  yiwuFuwuSalesRanking: { title: '' }, // ranking of service centres
  yiwuYikeDetailed: { title: '' }, // a buyer's ledger
  yiwuYizhuDetailed: { title: '' }, // a seller's ledger
  yiwuFuwuDetailed: { title: '' }, // a service centre's ledger
  yiwuYizhuXieYi: { title: '' }, // agreement on offering goods
  gonghuoRoleRights: { title: '' },
  gonghuoOrderList: { title: '' }, // a supplier's orders
  gonghuoOrderDetail: { title: '' }, // one of a supplier's orders
  gonghuoFahuo: { title: '' }, // a supplier sends an order
  gonghuoOrder: { title: '' }, // a supplier's goods payments
  gonghuoOrderSearch: { title: '' }, // search in a supplier's goods payments
  yiwuYizhuOrder: { title: '' }, // a seller's awards
  yiwuYizhuOrderSearch: { title: '' }, // search in a seller's awards
  yiwuFuwuOrder: { title: '' }, // a service centre's awards
  yiwuFuwuOrderSearch: { title: '' }, // search in a service centre's awards
  yiwuFuwuCodeCheck: { title: '' },
} as const satisfies Routes
