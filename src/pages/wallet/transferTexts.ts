/** Gold and commission ask in fewer words, and for the phone before anything else. */
export const shortQuestion = { phoneFirst: '请输入接收方手机号', question: '转账后不支持退回，是否确认？' }
