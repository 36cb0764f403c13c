import { globalData, type Code } from '@/App'
import { alert, confirm, showOk } from '@/common/utils/util'
import { useSafeAction } from '@/components/actions/useSafeAction'
import { serverRecord } from '@/components/screen/useRecord'

/** What a viewer gives to the host of a running show. `given` tells the room. */
export function useTips(roomid: Code, isOpen: () => boolean, given: (amount: Code) => void) {
  const [purse, getDashangInfo] = serverRecord<{ mobanList?: Code[]; mycash?: Code }>('/openapi/zhibo/dashangmoban')

  // After a lost answer the balance tells whether the tip was taken: the next one waits for it.
  const daShangSubmit = useSafeAction(
    (safe, amount: number, done: () => void) => {
      if (!amount) return alert('打赏金额错误')
      const pay = () =>
        isOpen() && // the show may have ended over the question
        safe.P<{ amount?: Code }>('/openapi/zhibo/doDashang', { roomid, amount }, ({ result }) => {
          given(result?.amount ?? amount)
          void showOk('打赏成功')
          void getDashangInfo()
          done()
        })
      const question = `打赏金额将从您的${globalData.balanceName.lang_cash ?? ''}余额扣除`
      return confirm(question, pay, undefined, {
        title: '确定对该主播打赏吗？',
        cancelText: '取消',
        confirmText: '打赏',
      })
    },
    { renew: getDashangInfo },
  )

  return { purse, getDashangInfo, daShangSubmit }
}

export type Tips = ReturnType<typeof useTips>
