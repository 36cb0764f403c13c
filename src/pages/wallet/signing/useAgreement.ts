import { computed, ref, watch, type Ref } from 'vue'
import type { Code } from '@/App'
import { serverRecord } from '@/components/screen/useRecord'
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
  const [record, ask] = serverRecord<{ data?: Agreement }>('/openapi/user/zhicunSignUpStatus', {}, { isPost: true })
  return [computed(() => record.value?.data ?? {}), ask] as const
}

/** What the member types of themselves; it begins with what was handed in last. */
export function useIdentity(agreement: Ref<Agreement>) {
  const identity = ref<Identity>({ real_name: '', id_card: '', cellphone: '' })
  watch(
    () => agreement.value.info,
    (info) => {
      if (!info) return
      for (const name of ['real_name', 'id_card', 'cellphone'] as const) identity.value[name] ||= info[name] ?? ''
    },
    { once: true },
  )
  return identity
}
