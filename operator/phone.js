// Stands in for the phone's shell: asks the person at the screen what WeChat would ask the member.
const ask = (title, answers) =>
  new Promise((resolve) => {
    const sheet = document.createElement('dialog')
    sheet.style.cssText = 'border:0;border-radius:12px;padding:20px;min-width:260px;font:14px/20px sans-serif'
    sheet.append(Object.assign(document.createElement('p'), { textContent: title, style: 'margin:0 0 16px' }))
    for (const [text, value] of Object.entries(answers)) {
      const button = document.createElement('button')
      button.textContent = text
      button.style.cssText = 'display:block;width:100%;height:40px;margin-top:8px;border:0;border-radius:20px'
      button.onclick = () => {
        sheet.remove()
        resolve(value)
      }
      sheet.append(button)
    }
    document.body.append(sheet)
    sheet.showModal()
  })

const refused = { code: -2, errMsg: '' }
const missing = { code: -8, errMsg: '未安装微信' }

async function decide(title, answers) {
  const answer = await ask(title, answers)
  if (typeof answer === 'object') throw answer
  return answer
}

/** The app goes behind another one, and comes back when the person there is done. */
async function leave(visit) {
  const hide = (hidden) => {
    Object.defineProperty(document, 'hidden', { configurable: true, value: hidden })
    document.dispatchEvent(new Event('visibilitychange'))
  }
  hide(true)
  await visit()
  hide(false)
}

const openProgram = (id, path) =>
  leave(async () => {
    const isPayment = path.startsWith('pages/appWxPay/appWxPay')
    const answers = isPayment ? { 付款: 'paid', 取消付款: 'refused', 直接返回商城: '' } : { 返回商城: '' }
    const answer = await ask(`打开小程序 ${id} ${path}`, answers)
    if (answer) await fetch(`/stand-in/pay${path.slice(path.indexOf('?'))}&answer=${answer}`, { method: 'POST' })
  })

window.phoneShell = {
  isInstalled: async () => true,
  signInWx: () =>
    decide('微信：禾川良选申请使用你的昵称和头像', {
      '同意（已有会员）': 'wx-member',
      '同意（新用户）': 'wx-new',
      拒绝: refused,
      未安装微信: missing,
    }),
  payWx: async (orderInfo) => {
    const { prepayid } = JSON.parse(orderInfo)
    await decide('微信支付', { 付款: '', 取消: refused, 付款失败: { code: -1, errMsg: '银行卡余额不足' } })
    await fetch(`/stand-in/pay?payment=${prepayid}`, { method: 'POST' })
  },
  shareWx: (share) =>
    decide(`微信分享：${share.title}\n${share.miniProgram?.path ?? share.href}`, { 发送: '', 取消: refused }),
  launchMiniProgram: async ({ id, path = '' }) => void openProgram(id, path),
  getAppId: () => 'mall',
  saveToAlbum: async () => undefined,
  showRewardedVideo: () => decide('激励视频', { 看完: true, 中途关闭: false }),
}
