import type { Code } from '@/App'

export interface Method {
  type: Code
  title: string
}

interface Field {
  name: 'bank_name' | 'account' | 'name' | 'money'
  label: string
  /** Also what the member is told when it is missing. */
  hint: string
  type?: 'digit' | 'number'
}

const money: Field = { name: 'money', label: '提现金额', hint: '请输入提现金额', type: 'number' }
const ofBank: Field[] = [
  { name: 'bank_name', label: '银行名称', hint: '请输入银行名称' },
  { name: 'account', label: '银行卡帐号', hint: '请输入银行卡帐号', type: 'digit' },
  { name: 'name', label: '开户人姓名', hint: '请输入开户人姓名' },
  money,
]

/** What each way of withdrawing asks for: 0 Alipay, 1 a code for WeChat, 2 and 3 bank cards. */
export const fieldsOf: Record<string, Field[]> = {
  0: [
    { name: 'account', label: '提现支付宝账号', hint: '请输入提现支付宝账号' },
    { name: 'name', label: '支付宝实名', hint: '请输入支付宝实名' },
    money,
  ],
  1: [],
  2: ofBank,
  3: ofBank,
}
