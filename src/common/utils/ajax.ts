import { globalData } from '@/App'
import { request } from '@/kit/request'
import { refuseSession } from './common/session'
import { alert, same } from './util'

/** The envelope of every answer. */
export interface Reply<T = unknown> {
  code: number | string
  msg: string
  result: T
}

/** What `fail` receives: an envelope, or only `errMsg` when no answer came. */
export type Failure = Partial<Reply> & { errMsg?: string }
export type Fail = (failure: Failure) => void

export type Fields = Record<string, unknown>

/** Ends when the answer has been handled; never rejects. */
export type Settled = Promise<void> & { neverRejects?: true }

/** A failed request says so itself, but for refusals that the caller handles; "quiet", as polls want it, says nothing. */
export type Quiet = 'quietRefusals' | 'quiet' | false

/** What a success handler returns is waited for, so that an action lasts as long as its effect. */
type Success<T> = (reply: Reply<T>) => unknown

export const networkText = '网络异常，请检查网络连接是否正常'

export function commonQuery(): string {
  const { alias, appGlobalConfig, platform } = globalData
  return `?alias=${encodeURIComponent(alias)}&v=${appGlobalConfig.version}&env=${platform === 'ios' ? 1 : 2}`
}

const call =
  (method: 'GET' | 'POST') =>
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- callers that read nothing name no type
  <T = any>(path: string, data?: Fields, success?: Success<T>, fail?: Fail, quiet?: Quiet): Settled =>
    send(method, path, data, success as Success<unknown>, fail, quiet)

/** Asks the operator's server. Arguments: path, fields, success, failure, and what it doesn't say by itself. */
export const G = call('GET')
/** As `G`, with the fields in a form-encoded body. */
export const P = call('POST')

/** The server writes null where it has nothing, be it a text, a list or the whole result: it reads as absent. */
function dropNulls(record: object) {
  for (const [name, value] of Object.entries(record)) {
    if (value === null) delete record[name as never]
    else if (typeof value === 'object') dropNulls(value)
  }
}

async function send(
  method: 'GET' | 'POST',
  path: string,
  data: Fields = {},
  success?: Success<unknown>,
  fail?: Fail,
  quiet?: Quiet,
): Promise<void> {
  const { userSid, user_id, apiUrl } = globalData
  const fields = Object.assign(data, { userSid, sid: userSid })
  const address = (/^https?:/.test(path) ? '' : apiUrl) + path.split('?')[0] + commonQuery()

  let reply: Failure
  try {
    const body = await request({ url: address, method, fields })
    if (typeof body !== 'object' || body === null) throw { errMsg: String(body) }
    dropNulls(body)
    reply = body
  } catch (failure) {
    fail?.(failure as Failure)
    if (quiet !== 'quiet') void alert(networkText)
    return
  }

  // An answer counts only for the member who asked; a live room may have renewed their session meanwhile.
  const isSameMember = !same(user_id, 0) && same(user_id, globalData.user_id)
  const isLate = userSid !== '' && userSid !== globalData.userSid && !isSameMember
  if (isLate) return fail?.({ code: 107, msg: '' })
  if (same(reply.code, 0)) {
    try {
      await success?.(reply as Reply)
    } catch (error) {
      console.error(error)
      fail?.({ errMsg: String(error) }) // an answer that its caller can't read is none
    }
    return
  }

  fail?.(reply)
  if (quiet) return
  if (same(reply.code, 107)) refuseSession(userSid)
  else if (reply.msg) void alert(reply.msg)
}
