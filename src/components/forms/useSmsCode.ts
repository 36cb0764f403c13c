import { computed, ref, watch, type Ref } from 'vue'
import { globalData } from '@/App'
import { P, type Settled } from '@/common/utils/ajax'
import { showOk, showWarn } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import { useCountdown } from '@/components/screen/useCountdown'
import { useWorldCodes } from './useWorldCodes'

type Word = string | undefined

/** Each screen's language pack has its own keys for these. */
export interface SmsTexts {
  country: Word
  phone: Word
  phonePlaceholder: Word
  phoneMissing: Word
  picture: Word
  picturePlaceholder: Word
  pictureMissing: Word
  code: Word
  codePlaceholder: Word
  getCode: Word
  /** Stands after the seconds until another code may be asked for. */
  getAgain?: Word
  sent: Word
}

export type SmsCode = ReturnType<typeof useSmsCode>

type Request = (proof: { phone: string; captcha: string }, sent: () => void) => Settled

const sendMsg: Request = (proof, sent) => P('/common/brand/sendMsg', proof, sent)

/** Proof that a phone is in the member's hand: a code from a picture is exchanged for one by SMS. */
export function useSmsCode(texts: Ref<SmsTexts>, request = sendMsg) {
  const phone = ref('')
  const txyzm = ref('')
  const code = ref('')
  const now = ref(Date.now())
  const worldCodes = useWorldCodes()
  const { seconds: time, start } = useCountdown()

  const account = computed(() => worldCodes.toAccount(phone.value))
  const captcha = computed(() => {
    const { apiUrl, alias } = globalData
    return `${apiUrl}/common/brand/captcha?phone=${encodeURIComponent(account.value)}&v=${now.value}&alias=${encodeURIComponent(alias)}`
  })
  watch(account, () => (txyzm.value = code.value = '')) // both belong to the former phone

  const flushTxYzm = () => (now.value = Date.now())

  const getCode = useAction(() => {
    const { phoneMissing = '', pictureMissing = '', sent = '' } = texts.value
    if (time.value > 0) return undefined
    if (!phone.value) return showWarn(phoneMissing)
    if (!txyzm.value) return showWarn(pictureMissing)
    return request({ phone: account.value, captcha: txyzm.value }, () => {
      start(59)
      void showOk(sent)
    })
  })

  return { ...worldCodes, texts, phone, txyzm, code, time, account, captcha, flushTxYzm, getCode }
}
