import { computed, ref } from 'vue'
import { G } from '@/common/utils/ajax'
import type { Ok, Refuse } from '@/components/screen/useStartUp'

interface WorldCode {
  name: string
  /** Calling code, such as "+86". */
  value: string
}

/** The country prefixes and the chosen one. Without a list the account travels as typed. */
export function useWorldCodes() {
  const worldCodeList = ref<WorldCode[]>([])
  const worldCodeIndex = ref(0)
  const countryCode = computed(() => worldCodeList.value[worldCodeIndex.value]?.value ?? '+86')

  /** Part of a form's start, so that its rows stand before the member types. */
  const getWorldCodes = (ok: Ok, fail: Refuse) =>
    G<{ data?: WorldCode[] } | undefined>(
      '/openapi/address/internationalMobilePrefix',
      {},
      ({ result }) => {
        worldCodeList.value = result?.data ?? []
        ok()
      },
      (failure) => (failure.code === undefined ? fail(failure) : ok()),
    )
  const toAccount = (phone: string) => `${countryCode.value === '+86' ? '' : countryCode.value}${phone.trim()}`

  return { worldCodeList, worldCodeIndex, countryCode, getWorldCodes, toAccount }
}
