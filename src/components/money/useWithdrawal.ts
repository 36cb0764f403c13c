import { computed, reactive, ref } from 'vue'
import type { Code } from '@/App'
import { P } from '@/common/utils/ajax'
import { address, jump } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import { serverRecord } from '@/components/screen/useRecord'
import { followUp } from '@/kit/errand'
import type { Route } from '@/pages/table'

type CashHub = { third_withdraw_type?: Code }

const form: Route = 'pages/vobeiTixian/vobeiTixian'

/** Where "提现" leads: to the form, or first to the contract with whoever pays out for this tenant. */
export function useWithdrawal() {
  // Not known yet, or none: a contract in another state leaves the member without a withdrawal.
  const target = ref<Route | 'none'>()
  let asking: Promise<unknown> | undefined

  const findTarget = <T>(path: string, getTarget: (record: T) => Route | 'none') =>
    serverRecord<T>(path, {}, { isPost: true, taken: (record) => (target.value = getTarget(record)) })[1]
  const askContract = findTarget<{ state?: Code }>('/openapi/user/huiYongGongSignState', ({ state }) => {
    if (Number(state) <= 0) return 'pages/vobeiHuiyonggongSign/vobeiHuiyonggongSign'
    return same(state, 2) ? form : 'none'
  })
  const askAgreement = findTarget<{ data?: { status?: Code } }>('/openapi/user/zhicunSignUpStatus', ({ data }) =>
    same(data?.status, 0) ? form : 'pages/vobeiTixianAgreement/vobeiTixianAgreement',
  )

  /** To be asked whenever a screen loads its cash record, which names the provider. */
  const renew = (provider: Code | undefined) => (asking = same(provider, 1) ? askContract() : askAgreement())

  const askAgain = () => P<CashHub>('/openapi/user/fxCommiss', {}, ({ result }) => renew(result.third_withdraw_type))

  const goOn = () => target.value && target.value !== 'none' && jump(address(target.value))
  /** A tap that comes before the answers waits for them. */
  const open = useAction(() => followUp(asking, () => (target.value ? goOn() : followUp(askAgain(), goOn))))

  return reactive({ open, renew, isOffered: computed(() => target.value !== 'none') })
}
