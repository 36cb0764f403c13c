import { decode } from '@/kit/address'
import { scanCode } from '@/kit/scanner'
import { alert } from '../util'
import { address } from './address'
import { jump } from './navigation'

export function getScanTarget(text: string): string {
  const valueOf = (name: string) => new RegExp(`${name}=([^&]*)`).exec(text)?.[1] ?? ''
  const deviceId = valueOf('deviceid')
  if (deviceId) return address('pages/QLViotDetails/QLViotDetails', { deviceId: decode(deviceId) })
  return decode(valueOf('h5path'))
}

/** Reads a code and opens the device or the screen that it names, if the app has such a screen. */
export async function scanQingji(): Promise<void> {
  const text = await scanCode()
  if (text === undefined) return
  const target = getScanTarget(text)
  if (!target || (await jump(target)) === 'unknown') await alert('无效二维码')
}
