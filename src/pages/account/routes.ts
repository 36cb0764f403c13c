/*
 * Lists the account screens by name, with the titles of those that declare one. The satisfies
 * clause checks the table against Routes, while as const keeps the exact names and titles for
 * types derived from it.
 */
import type { Routes } from '@/kit/routes'

export const routes = {
  mine: {},
  login: { title: '登录' },
  inviteCodeCheck: {}, // asks who recommended the member
  modifyNick: {},
  agreementForUser: { title: '用户协议' },
  agreementForPrivacy: { title: '隐私协议' },
  install: { title: '设置' },
  myTutor: { title: '我的导师' },
  aboutus: { title: '关于' },
  kefu: {},
  bindUserInfo: {},
  notice: { title: '通知' },
  loginByAccount: { title: '账号（安置码）登录' },
  loginByNoPwd: { title: '登录' },
  loginByRegister: { title: '注册' },
  loginByForget: { title: '重置密码' },
  setPayPwd: { title: '设置支付密码' },
  loginByPhone: { title: '' },
  pingtai: { title: '关于平台' },
  importantNotice: { title: '重要通知' },
  loginByNoPhone: { title: '绑定手机号' },
  logoff: { title: '注销账户' },
} as const satisfies Routes
