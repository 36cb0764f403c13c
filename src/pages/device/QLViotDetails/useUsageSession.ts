import { reactive, ref } from 'vue'
import type { Code } from '@/App'
import { P, type Failure, type Quiet } from '@/common/utils/ajax'
import { address, jump } from '@/common/utils/common'
import { alert, same, showOk } from '@/common/utils/util'
import { useAction } from '@/components/actions/useAction'
import { usePoll } from '@/components/screen/usePoll'
import { serverRecord } from '@/components/screen/useRecord'
import { useStartUp, type Ok, type Refuse } from '@/components/screen/useStartUp'
import { onHide, useScreen } from '@/kit/screen'

export interface UsageOption {
  id: Code
  count: Code
  text: string
}
interface Machine {
  device?: { deviceName?: string; deviceImg?: string; deviceDesc?: string; deviceTips?: string }
  deviceInfo?: {
    /** 1 while it runs. */
    state: Code
    is_online: Code
    /** 1 by WiFi, otherwise by 4G: each has a link code of its own. */
    online_type: Code
    mac: string
    imei: string
  }
  /** 1: the member has to bind it first. */
  notDevice?: Code
  workTime?: Code
  /** 1 during a test run. */
  istest?: Code
  usageCount?: UsageOption[]
  /** Uses that are still to run. */
  usageCountNum?: Code
}

const notReported = 99999
const startFailed = '设备启动失败，请观察设备是否被占用或设备状态是否异常'

/**
 * A machine and the member's uses of it. Each answer names the next question: whether a start has worked, or how long
 * the machine still runs. One poll at a time; a start goes on under other screens, the time is asked for in view alone.
 */
export function useUsageSession(deviceId: string) {
  const screen = useScreen()
  const [machine, ask] = serverRecord<Machine>('/openapi/device/device', { deviceId }, { isPost: true, taken })
  const minutes = ref(0)
  /** The machine runs, but hasn't told yet for how long. */
  const isGettingTime = ref(false)
  const isStarting = ref(false)
  /** Why the machine can't be used before the member has bound it. */
  const bindingNotice = ref('')
  let recordId: Code = ''
  let wasBindingAsked = false
  /** The time of this use is up, though the machine may still count as working. */
  let hasEnded = false
  /** The record may no longer tell how things stand: it is asked for again before anything is started. */
  let isStale = false

  const isWorking = () => same(machine.value?.deviceInfo?.state, 1)
  const countLeft = () => Number(machine.value?.usageCountNum) || 0

  const load = (ok?: Ok, fail?: Refuse, quiet: Quiet = 'quietRefusals') =>
    ask(ok, (failure = {}) => refuse(failure, fail), quiet)
  function taken({ workTime, device, notDevice }: Machine, msg: string) {
    isStale = false
    isGettingTime.value = same(workTime, notReported)
    minutes.value = isGettingTime.value ? 0 : Number(workTime) || 0
    screen.setTitle(device?.deviceName)
    bindingNotice.value = same(notDevice, 1) ? msg || '请先绑定设备' : ''
    if (bindingNotice.value && !wasBindingAsked) askToBind()
    follow()
  }
  const openMachines = () => void jump(address('pages/qingjiMy/qingjiMy'))
  function askToBind() {
    wasBindingAsked = true
    void alert(bindingNotice.value, openMachines, { confirmText: '去绑定' })
  }
  function refuse(failure: Failure, fail?: Refuse) {
    const isFirst = !machine.value
    if (failure.code === undefined && !isFirst) {
      isStale = true
      if (!isStarting.value) watchTime()
    } else if (failure.msg && !failure.needsLogin) void alert(failure.msg, () => void (isFirst && screen.close()))
    fail?.(failure)
  }
  useStartUp(load, { eachShow: true })
  onHide(() => time.stop())

  function follow() {
    if (isStarting.value) return // a start is being confirmed: its own poll asks until then
    time.stop()
    if (isWorking()) watchTime(hasEnded ? undefined : 0)
    else if (countLeft() > 0) awaitStart('')
  }
  const watchTime = (wait?: number) => screen.isShown.value && time.start(wait)

  function awaitStart(id: Code) {
    recordId = id
    isStarting.value = true
    time.stop()
    confirmation.start()
  }
  const confirmation = usePoll(async (turn) => {
    const isLast = turn === 6
    await P(
      '/openapi/device/workState',
      { recordId, deviceId },
      ({ msg }) => confirmStart(msg || '设备启动成功'),
      (failure) => (isLast || failure.needsLogin) && giveUp(failure),
      'quiet',
    )
    return !isStarting.value
  }, 2000)
  function confirmStart(notice: string) {
    isStarting.value = hasEnded = false
    isStale = true
    if (machine.value && countLeft() > 0) machine.value.usageCountNum = countLeft() - 1
    void showOk(notice, () => load())
  }
  function giveUp({ code, msg, needsLogin }: Failure) {
    isStarting.value = false
    isStale = code === undefined
    if (!needsLogin) void alert(msg || startFailed)
  }

  const time = usePoll(async () => {
    if (isStale) return renew()
    const { online_type, mac, imei } = machine.value!.deviceInfo!
    let left: Code | undefined
    let failure: Failure | undefined
    await P<{ workTime?: Code }>(
      '/openapi/device/workTime',
      { linkCode: same(online_type, 1) ? mac : imei },
      ({ result }) => (left = result.workTime),
      (refusal) => (failure = refusal),
      'quiet',
    )
    if (!screen.isShown.value) return
    if (failure?.code !== undefined) {
      refuse(failure)
      return true
    }
    if (left === undefined || same(left, notReported)) return
    if (Number(left) > 0) {
      minutes.value = Number(left)
      isGettingTime.value = hasEnded = false
    } else if (!isGettingTime.value) return endUse()
  }, 20_000)

  function endUse() {
    if (!countLeft() && !hasEnded) {
      const records = address('pages/QLVrecord/QLVrecord')
      void alert('', () => void jump({ url: records, openType: 'redirectTo' }), { title: '使用已结束' })
    }
    hasEnded = true
    return renew()
  }
  /** In place of the poll: the record's answer starts the next one. */
  async function renew() {
    await load(undefined, undefined, 'quiet')
    return true
  }

  const toStartworkConfirm = useAction((usageCount: Code) =>
    P<{ hasCard?: Code; recordId?: Code }>(
      '/openapi/device/startWork',
      { deviceId, usageCount },
      ({ result }) => {
        if (same(result.hasCard, 0)) return jump(address('pages/QLVcardBag/QLVcardBag'))
        awaitStart(result.recordId ?? '')
      },
      ({ code }) => (isStale = code === undefined),
    ),
  )
  /** Goes on where the machine can be started now; asks first where that isn't sure. */
  function whenIdle(goOn: () => void) {
    const decide = () => {
      if (isWorking() || isStarting.value) return
      if (bindingNotice.value) askToBind()
      else goOn()
    }
    return isStale ? load(decide) : decide()
  }

  return reactive({
    machine,
    minutes,
    isGettingTime,
    isStarting,
    bindingNotice,
    openMachines,
    toStartworkConfirm,
    whenIdle,
  })
}
