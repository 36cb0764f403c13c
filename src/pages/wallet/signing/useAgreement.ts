import { reactive, ref, watch } from 'vue'
import type { Code } from '@/App'
import { P, type Fail } from '@/common/utils/ajax'
import type { Identity } from './identity'

/** What the first provider of payouts knows of the member, who signs an agreement with it. */
export interface Agreement {
  /** 0 signed, 1 not signed, 2 failed, 3 under way; nothing before the first answer. */
  status?: Code
  remark?: string
  /** What was handed in last, or an empty text. */
  info?: (Partial<Identity> & { front_image?: string; back_image?: string }) | ''
  /** 0 once the photos are approved. */
  idcard_status?: Code
  idcard_remark?: string
}

export function useAgreement() {
  const agreement = reactive<Agreement>({})

  /** True when an answer has come. Quiet, it says nothing of a failure. */
  async function ask({ fail, isQuiet }: { fail?: Fail; isQuiet?: boolean } = {}): Promise<boolean> {
    let isAnswered = false
    const take = ({ result }: { result: { data?: Agreement } }) => {
      Object.assign(agreement, result.data)
      isAnswered = true
    }
    await P<{ data?: Agreement }>('/openapi/user/zhicunSignUpStatus', {}, take, fail, isQuiet && 'quiet')
    return isAnswered
  }
  return Object.assign(agreement, { ask })
}

/** What the member types of themselves; it begins with what was handed in last. */
export function useIdentity(agreement: Agreement) {
  const identity = ref<Identity>({ real_name: '', id_card: '', cellphone: '' })
  watch(
    () => agreement.info,
    (info) => {
      if (!info) return
      for (const name of ['real_name', 'id_card', 'cellphone'] as const) identity.value[name] ||= info[name] ?? ''
    },
    { once: true },
  )
  return identity
}
