export interface Identity {
  real_name: string
  id_card: string
  cellphone: string
}

/** Labels and hints of the form. */
export type IdentityTexts = Record<'name' | 'nameHint' | 'idCard' | 'idCardHint' | 'phone' | 'phoneHint', string>

export const identityTexts: IdentityTexts = {
  name: '姓名',
  nameHint: '请输入真实姓名',
  idCard: '身份证号',
  idCardHint: '请输入对应身份证号',
  phone: '手机号',
  phoneHint: '请输入您的手机号码',
}

/** Of what is typed or pasted, the first piece that can be a number. */
export const toIdCard = (text: string) => /[\dxX]{1,18}/.exec(text)?.[0] ?? ''

export const mistakes = {
  notAgreed: '请同意提现协议',
  noName: '请输入真实姓名',
  noIdCard: '请输入对应身份证号',
  wrongIdCard: '对不起,你输入的身份证号码不符合要求!',
  noPhone: '请输入您的手机号码',
  noFront: '请上传您的身份证正面照',
  noBack: '请上传您的身份证反面照',
}
export type Mistake = keyof typeof mistakes

/** What keeps the form from being sent, if anything. */
export function findMistake({ real_name, id_card, cellphone }: Identity, isAgreed: boolean): Mistake | undefined {
  if (!isAgreed) return 'notAgreed'
  if (!real_name) return 'noName'
  if (!id_card) return 'noIdCard'
  if (id_card.length !== 15 && id_card.length !== 18) return 'wrongIdCard'
  return cellphone ? undefined : 'noPhone'
}
export const findMissingPhoto = (front: string, back: string): Mistake | undefined =>
  front ? (back ? undefined : 'noBack') : 'noFront'
