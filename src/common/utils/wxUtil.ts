import { globalData } from '@/App'
import { getShell, type ShellFailure } from '@/kit/host'
import { alert } from './util'

export interface WxPayParams {
  noncestr: string
  prepayid: string
  timestamp: string
  paySign: string
}

/** The app's own WeChat payment: true when the member paid. */
export async function wxPay({ noncestr, prepayid, timestamp, paySign }: WxPayParams): Promise<boolean> {
  const { kfAppId, kfAppMchid } = globalData.appGlobalConfig
  const order = {
    appid: kfAppId,
    partnerid: kfAppMchid,
    noncestr,
    package: 'Sign=WXPay',
    prepayid,
    timestamp,
    sign: paySign,
  }
  try {
    await getShell().payWx(JSON.stringify(order))
    return true
  } catch (failure) {
    explainWxFailure(failure as ShellFailure)
    return false
  }
}

export const isWxInstalled = () =>
  getShell()
    .isInstalled('weixin')
    .catch(() => false)

/** Asked before something begins that only WeChat can end; without it the member is told. */
export async function checkWx(): Promise<boolean> {
  const isThere = await isWxInstalled()
  if (!isThere) explainWxFailure({ code: -8, errMsg: '' })
  return isThere
}

const reasons: Record<number, string> = { [-8]: '请检查是否安装微信应用', [-3]: '获取服务失败', [-2]: '' }

/** A member who changed their mind needs no explanation. */
export function explainWxFailure({ code, errMsg }: ShellFailure) {
  const reason = reasons[code] ?? errMsg
  if (reason) void alert(reason)
}
