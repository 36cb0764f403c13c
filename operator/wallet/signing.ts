/*
 * Keeps two ways of signing up for withdrawals and tells, through `hasSigned`, whether a member
 * has completed the one that applies. One is an agreement that settles after a few status
 * requests; the other is a contract that is filled in, then confirmed with a code sent to the
 * phone. `providerOf` chooses between them. Agreements change in place, because the photo cases at
 * the desk hold on to the same record. The task list has a map of its own and doesn't bear on
 * `hasSigned`.
 */
import { Refusal, type Desk } from '../core'
import type { Member, Shop } from '../shop'

/** 0 pays out by an e-signed agreement, 1 by a contract for flexible work. */
export const providerOf = (shop: Shop, member: Member) =>
  Number(shop.settings.third_withdraw_type ?? (member.phone === '13900000002' ? 1 : 0))

/**
 * `status` follows the signing and `idcard_status` the photos. They move independently, and
 * `hasSigned` reads only the first.
 */
interface Agreement {
  /** 0 signed, 1 not signed, 2 failed, 3 under way. */
  status: 0 | 1 | 2 | 3
  remark: string
  /**
   * Gathers fields from two requests, zhicunSignUp and uploadIdCardImage, in whichever order they
   * come.
   */
  info: Record<string, string> | ''
  /** The provider answers after so many asks. */
  asks: number
  /** 0 approved, 1 missing, 2 under review, 3 rejected. */
  idcard_status: 0 | 1 | 2 | 3
  idcard_remark: string
}
const unsigned = (): Agreement => ({
  ...{ status: 1, remark: '您还没有签署提现协议', info: '', asks: 0 },
  ...{ idcard_status: 1, idcard_remark: '请上传身份证正反面照片' },
})

const checkIdentity = ({ real_name, id_card, cellphone }: Record<string, string>) => {
  // Tests the shape of the number alone: 15 digits, or 17 followed by a digit or X. A missing
  // number fails too.
  if (!real_name || !cellphone || !/^(\d{15}|\d{17}[\dXx])$/.test(id_card ?? '')) throw new Refusal('签署资料不完整')
}

/**
 * The outside providers that pay members out, each after a contract of its own. By hand:
 * /stand-in/shop?third_withdraw_type=1&contract_state=2 or &agreement_status=2
 */
export function signing({ post, pack, say }: Desk, shop: Shop) {
  const agreements = new Map<Member, Agreement>()
  const agreementOf = (member: Member) => {
    if (!agreements.has(member)) agreements.set(member, unsigned())
    return agreements.get(member)!
  }

  post('/openapi/user/zhicunSignUp', ({ member, fields }) => {
    checkIdentity(fields)
    const { real_name = '', id_card = '', cellphone = '' } = fields
    const agreement = agreementOf(member)
    // Spreading the old info first keeps photos sent earlier, while new personal data replaces the
    // old.
    const info = { ...(agreement.info || {}), real_name, id_card, cellphone }
    // Signing again puts even a settled agreement back under way, with a fresh count.
    Object.assign(agreement, { status: 3, remark: '协议签署中，请稍候', info, asks: 2 })
  })
  post('/openapi/user/zhicunSignUpStatus', ({ member }) => {
    const agreement = agreementOf(member)
    // With `asks` at 2, the first request finds 2, the second 1 and the third 0, so the third
    // settles it. The status is tested first, which stops the countdown once it is no longer 3.
    if (agreement.status === 3 && !agreement.asks--) {
      const isOwn = agreement.info && agreement.info.cellphone === member.phone
      const remark = isOwn ? '已签署' : '手机号与实名信息不一致，请核对后重新签署'
      Object.assign(agreement, { status: isOwn ? 0 : 2, remark })
    }
    // The setting changes only this answer; the stored status, which `hasSigned` reads, stays as
    // it was.
    return { data: { ...agreement, status: shop.settings.agreement_status ?? agreement.status } }
  })
  post('/openapi/user/uploadIdCardImage', ({ member, fields }) => {
    const { front_image = '', back_image = '' } = fields
    if (!front_image || !back_image) throw new Refusal('请上传身份证正反面照片')
    const agreement = agreementOf(member)
    agreement.info = { ...(agreement.info || {}), front_image, back_image }
    Object.assign(agreement, { idcard_status: 2, idcard_remark: '照片审核中，请耐心等待' })
    // Both outcomes write to the record that `agreements` holds, so the decision shows at the next
    // status request.
    shop.cases.push({
      title: `身份证照片：${member.nickname}`,
      approve: () => Object.assign(agreement, { idcard_status: 0, idcard_remark: '' }),
      reject: (reason) => Object.assign(agreement, { idcard_status: 3, idcard_remark: reason }),
    })
  })

  // -1 none, 0 filled in, 2 in force.
  const contracts = new Map<Member, { state: -1 | 0 | 2; phone: string; code?: string }>()
  post('/openapi/user/huiYongGongSign', ({ member, fields }) => {
    const { worker_name = '', ident_no = '', worker_mobile = '', idcard_front, idcard_back } = fields
    checkIdentity({ real_name: worker_name, id_card: ident_no, cellphone: worker_mobile })
    if (!idcard_front || !idcard_back) throw new Refusal('请上传身份证正反面照片')
    // Replaces an earlier contract as a whole: state 2 falls back to 0, and a code already sent
    // stops working.
    contracts.set(member, { state: 0, phone: worker_mobile })
  })
  post('/openapi/user/huiYongGongSendMsg', ({ member }) => {
    const contract = contracts.get(member)
    if (!contract) throw new Refusal('请先填写签约资料')
    // Skips the leading 0 and the point: 0.4829137 gives 482913.
    contract.code = String(Math.random()).slice(2, 8)
    say(`短信 ${contract.phone}：【禾川良选】您的签约验证码是 ${contract.code}，5 分钟内有效。`)
  })
  post('/openapi/user/huiYongGongConfirm', ({ member, fields }) => {
    const contract = contracts.get(member)
    // A code that was never sent and a field left out are both undefined and would compare as
    // equal, hence the separate test for a code.
    if (!contract?.code || contract.code !== fields.msgCode) throw new Refusal('验证码不正确')
    contract.state = 2
  })
  // `??` lets state 0 through, where `||` would turn it into -1.
  post('/openapi/user/huiYongGongSignState', ({ member }) => ({
    state: shop.settings.contract_state ?? contracts.get(member)?.state ?? -1,
  }))

  post('/openapi/protocol/getInfo', () => ({
    protocol:
      '<h3>提现协议</h3><p>一、提现由合作的灵活用工服务商代为发放，首次提现前需完成实名签署。</p>' +
      '<p>二、收款账户须与签署人一致，否则打款将被退回。</p><p>三、服务商依法代扣代缴相应税费。</p>',
  }))

  const tasks = Array.from({ length: 12 }, (_, index) => ({
    task_id: 701 + index,
    task_name: ['社区团购推广员', '周末市集导购', '新品试吃记录员'][index % 3],
    task_location: ['杭州市西湖区', '线上', '宁波市鄞州区'][index % 3],
    hire_number: 20 + index * 5,
    age: '18-60 岁',
    remuneration_amount: `${120 + index * 10} 元/天`,
    task_start_time: '2026-01-05',
    task_end_time: '2026-03-31',
    acceptance_standard: '按要求完成并提交记录，由平台验收。',
    task_description: '<p>向邻里介绍当季好物，<strong>如实</strong>回答问题，每天提交一份反馈。</p>',
  }))
  const taken = new Map<Member, Set<string>>()
  // Pages hold 5, so page 3 slices from 10 to 15 and gets the last 2 of the 12. Ids are compared
  // as text, the form in which recieveTask stores them.
  post('/openapi/zhicun/getTaskList', ({ member, page }) => ({
    taskList: tasks
      .slice((page - 1) * 5, page * 5)
      .map((task) => ({ ...task, is_user_recieved: taken.get(member)?.has(String(task.task_id)) ? 1 : 0 })),
  }))
  post('/openapi/zhicun/recieveTask', ({ member, fields: { taskId = '', bankcardNo = '' } }) => {
    if (!/^\d{12,19}$/.test(bankcardNo)) throw new Refusal('请输入正确的银行卡号')
    // `add` returns the set itself, so one expression covers a first task and later ones; taking
    // the same task twice changes nothing.
    taken.set(member, (taken.get(member) ?? new Set()).add(taskId))
  })

  pack('vobeiHuiyonggongSign', {
    first_step: ['第1步：填写签约资料', '1단계: 계약 정보 입력'],
    name: ['姓名', '이름'],
    name_label: ['请输入真实姓名', '실명을 입력하세요'],
    id_card: ['身份证号', '신분증 번호'],
    id_card_label: ['请输入对应身份证号', '신분증 번호를 입력하세요'],
    phone: ['手机号', '휴대폰'],
    phone_label: ['请输入您的手机号码', '휴대폰 번호를 입력하세요'],
    bank_account: ['银行卡号', '계좌 번호'],
    bank_card_label: ['请输入银行卡号', '계좌 번호를 입력하세요'],
    step2: ['第2步：上传身份证照片', '2단계: 신분증 사진 업로드'],
    id_card_pic: ['身份证正反面', '신분증 앞뒤'],
    id_card_pic_tip: ['应法律要求需要上传清晰身份证正反面', '선명한 신분증 앞뒤 사진이 필요합니다'],
    zhengmian: ['正面', '앞면'],
    fanmian: ['反面', '뒷면'],
    tongyi_xieyi: ['同意并接受《提现协议》', '《출금 약관》에 동의합니다'],
    agree_sign: ['同意并签署', '동의하고 서명'],
    pic_xianzhi: ['上传图片大小不能超过', '사진 크기 제한 '],
    xieyi_yanzheng: ['请同意提现协议', '출금 약관에 동의해 주세요'],
    name_yanzheng: ['请输入真实姓名', '실명을 입력하세요'],
    id_card_yanzheng: ['请输入对应身份证号', '신분증 번호를 입력하세요'],
    id_card_err: ['对不起,你输入的身份证号码不符合要求!', '신분증 번호가 올바르지 않습니다'],
    phone_yanzheng: ['请输入您的手机号码', '휴대폰 번호를 입력하세요'],
    pic_yanzheng: ['请上传您的身份证正面照', '신분증 앞면 사진을 올려 주세요'],
    pic_yanzheng2: ['请上传您的身份证反面照', '신분증 뒷면 사진을 올려 주세요'],
    signing: ['签署中...', '서명 중...'],
  })

  return {
    // Worked out at each call, so a changed setting switches which record counts. A member without
    // a contract compares undefined with 2 and hasn't signed.
    hasSigned: (member: Member) =>
      providerOf(shop, member) === 1 ? contracts.get(member)?.state === 2 : agreementOf(member).status === 0,
  }
}
