/*
 * Defines the words that a transfer form needs and gives one fixed set of them.
 */
import { getButtons } from '@/common/utils/util'

export interface TransferTexts {
  recipient: string
  phone: string
  phoneMissing: string
  found: string
  amount: string
  amountHint: string
  amountMissing: string
  button: string
  /** Nobody has the typed phone. */
  nobody: string
  /** In its place while no phone is typed. */
  phoneFirst?: string
  question: string
  buttons?: Partial<ReturnType<typeof getButtons>>
  passwordMissing: string
}

/**
 * Neither `phoneFirst` nor `buttons` is set here, so whoever reads them must cope with undefined.
 */
export const fixedTexts: TransferTexts = {
  recipient: '接收方',
  phone: '请输入转账接收方手机',
  phoneMissing: '请输入接收方手机号',
  found: '对方信息',
  amount: '转账额度',
  amountHint: '请输入金额',
  amountMissing: '请输入金额',
  button: '确认转账',
  nobody: '接收方用户不存在',
  question: '转账后不支持退回，是否确认转账？',
  passwordMissing: '请输入支付密码',
}
