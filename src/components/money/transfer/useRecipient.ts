import { reactive, ref, watch } from 'vue'
import type { Code } from '@/App'
import type { Fail, Settled } from '@/common/utils/ajax'

export interface Recipient {
  id?: Code
  headimgurl?: string
  nickname?: string
}

/** Asks who has a phone. Where there is nobody, the member is told why. */
type LookUp = (phone: string, found: (recipient: Recipient) => void, fail: Fail) => Settled

/** Whoever has the typed phone. Any change of the phone voids what was found for the former one. */
export function useRecipient(lookUp: LookUp) {
  const phone = ref('')
  const found = ref<Recipient>()
  /** The server has said that nobody has this phone. */
  const isRefused = ref(false)
  let asking: Settled | undefined

  watch(
    phone,
    () => {
      found.value = undefined
      isRefused.value = false
      asking = undefined
    },
    { flush: 'sync' },
  )

  /** Ends with the newest answer, asked for at most once. */
  async function find() {
    const asked = phone.value
    if (!asked || found.value || isRefused.value) return
    const isNewest = () => phone.value === asked
    asking ??= lookUp(
      asked,
      (recipient) => isNewest() && (found.value = recipient),
      ({ code, needsLogin }) => isNewest() && (isRefused.value = code !== undefined && !needsLogin),
    ).finally(() => isNewest() && (asking = undefined))
    await asking
  }

  return reactive({ phone, found, isRefused, find })
}
