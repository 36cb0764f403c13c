import { reactive, ref } from 'vue'
import type { Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { alert, same } from '@/common/utils/util'
import { usePoll } from '@/components/screen/usePoll'

interface WriteOffCode {
  /** Of its picture. */
  url: string
  id: Code
}

/**
 * The code with which a member takes part in an activity. While it is shown it stays the same: the merchant may just be
 * confirming it. Once it was redeemed, or the server doesn't take it any more, the next one is fresh.
 */
export function useWriteOffCode(activityId: Code) {
  const code = ref<WriteOffCode>()
  const isShown = ref(false)
  const isFailed = ref(false)

  let isOver = false
  let asking: Promise<unknown> | undefined
  /** One request at a time: each makes a code of its own. */
  const renew = () => (asking ??= ask().finally(() => (asking = undefined)))
  async function ask() {
    code.value = undefined
    isFailed.value = false
    isOver = false
    await P<WriteOffCode>(
      '/openapi/blackCard/joinActivity',
      { id: activityId },
      ({ result }) => (code.value = result),
      () => (isFailed.value = true),
    )
  }
  const poll = usePoll(async () => {
    const asked = code.value
    if (!asked) return false
    const end = (news: string) => {
      if (code.value !== asked) return
      isOver = true
      if (isShown.value) void alert(news, close)
    }
    await G<{ state: Code }>(
      '/openapi/blackCard/getScanState',
      { id: asked.id },
      ({ result }) => same(result.state, 1) && end('核销成功'),
      ({ msg, needsLogin }) => msg && !needsLogin && end(msg),
      'quiet',
    )
    return isOver
  }, 2000)

  function open() {
    isShown.value = true
    if (!code.value || isOver) void renew()
    poll.start()
  }
  function close() {
    isShown.value = false
    poll.stop()
  }
  /** The screen has come back: what isn't being shown may be old. */
  const refresh = () => isShown.value || renew()

  return reactive({ code, isShown, isFailed, renew, refresh, open, close })
}
