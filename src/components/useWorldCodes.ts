import { computed, ref } from 'vue'
import { G } from '@/common/utils/ajax'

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

  const getWorldCodes = () =>
    G<{ data?: WorldCode[] }>('/openapi/address/internationalMobilePrefix', {}, ({ result }) => {
      worldCodeList.value = result.data ?? []
    })
  const toAccount = (phone: string) => `${countryCode.value === '+86' ? '' : countryCode.value}${phone.trim()}`

  return { worldCodeList, worldCodeIndex, countryCode, getWorldCodes, toAccount }
}
