import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { globalData, type Code } from '@/App'

const lifetime = 1800

/** A stream opens for half an hour to whoever holds a signed address of it. These are never stored or logged. */
function sign(path: string, key: string): string {
  const expiry = Math.floor(Date.now() / 1000) + lifetime
  const digest = bytesToHex(md5(utf8ToBytes(`${path}-${expiry}-0-0-${key}`)))
  return `${path}?auth_key=${expiry}-0-0-${digest}`
}

/** Where a host's picture goes. */
export const getPushUrl = (roomid: Code) =>
  `rtmp://${globalData.zhiboPushHost}${sign(`/${globalData.alias}/${roomid}`, globalData.zbPushKey)}`

/** Where viewers get it; without a host of its own, from the server of the app. */
export function getPullUrl(roomid: Code, alias = globalData.alias): string {
  const host = globalData.zhiboPullHost
  return `${host ? `https://${host}` : location.origin}${sign(`/${alias}/${roomid}.m3u8`, globalData.zbPullKey)}`
}
