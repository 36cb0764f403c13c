import { globalData } from '@/App'
import { getErrand, isInView, runAs } from '@/kit/errand'
import { emitEvent } from '@/kit/events'
import { askOnce } from '@/kit/once'
import { encodeFields, request } from '@/kit/request'
import { rest } from '@/kit/steps'
import { refuseSession } from './common/session'
import { alert, same } from './util'

/** The envelope of every answer. */
export interface Reply<T = unknown> {
  code: number | string
  msg: string
  result: T
}

/** What `fail` receives: the envelope of a refusal, or only `errMsg` when no answer came or none that counts. */
export interface Failure extends Partial<Reply> {
  errMsg?: string
  /** The session has ended: the same is worth asking again once somebody has signed in. */
  needsLogin?: boolean
  /** The answer came without what was asked for: for a list that means no rows. */
  hasNoResult?: boolean
}
export type Fail = (failure: Failure) => void

export type Fields = Record<string, unknown>

/** Ends when the answer has been handled; never rejects. */
export type Settled = Promise<void> & { neverRejects?: true }

/**
 * A failed request says so itself, but for refusals that the caller handles; "quiet", as polls want it, says nothing, and
 * leads no guest to the login.
 */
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

interface Question {
  method: 'GET' | 'POST'
  path: string
  data: Fields
  /** The session of whoever asks. */
  sid: string
  /** By which the same is known again, where it must not go out twice. */
  name?: string
}

/** Nothing comes back where the same has been sent once more since: that one hears the answer. */
async function ask({ method, path, data, sid, name }: Question): Promise<Failure | undefined> {
  const { userSid, user_id, apiUrl } = globalData
  const url = (/^https?:/.test(path) ? '' : apiUrl) + path.split('?')[0] + commonQuery()
  const sendOff = () => request({ url, method, fields: { ...data, userSid: sid, sid } })
  let reply: Failure
  try {
    const body = await (name ? askOnce(name, sendOff) : sendOff())
    if (body === undefined) return undefined
    if (typeof body !== 'object' || body === null) throw { errMsg: String(body) }
    dropNulls(body)
    reply = body
  } catch (failure) {
    reply = failure as Failure
  }
  if (!same(reply.code, 0)) delete window.earlyAnswers // failed like this one, most likely: the next try asks anew
  // An answer counts only for the member who asked; a live room may have renewed their session meanwhile.
  const isSameMember = !same(user_id, 0) && same(user_id, globalData.user_id)
  if (userSid && userSid !== globalData.userSid && !isSameMember) return { errMsg: 'signed out', needsLogin: true }
  return same(reply.code, 107) ? { ...reply, needsLogin: true } : reply
}

/** By which the same request is known again, where it must not go out twice. */
export const nameOf = (path: string, data: Fields = {}, leftOut?: readonly string[]) =>
  `${globalData.user_id} ${path} ${encodeFields(data, leftOut)}`

async function send(
  method: 'GET' | 'POST',
  path: string,
  data: Fields = {},
  success?: Success<unknown>,
  fail?: Fail,
  quiet?: Quiet,
): Promise<void> {
  const errand = getErrand()
  const name = errand.name ?? (errand.isAction && method === 'POST' ? nameOf(path, data) : undefined)
  const { userSid: sid = globalData.userSid } = data as { userSid?: string } // `initApp` asks as whoever is signing in
  const reply = await ask({ method, path, data, sid, name })
  if (!reply) return
  if (name) await rest() // a step under way may change which screen is in view

  const isElsewhere = !isInView(errand)
  const isSuccess = same(reply.code, 0)
  const isLost = reply.code === undefined
  // What an answer leads to is no action by itself: a list that loads again must not join an older load.
  const handle = <T>(act: () => T) => runAs({ screen: errand.screen }, act)
  if (isSuccess) {
    try {
      await handle(() => success?.(reply as Reply))
    } catch (error) {
      const hasNoResult = reply.result === undefined
      if (!hasNoResult) console.error(error)
      handle(() => fail?.({ errMsg: String(error), hasNoResult })) // an answer that its caller can't read is none
    }
  } else {
    handle(() => fail?.(reply))
    if (reply.needsLogin) {
      if (!isLost && (sid || quiet !== 'quiet')) refuseSession(sid)
    } else if (errand.isAction || !isElsewhere) runAs(errand, () => explain(reply, quiet))
  }
  if (name && (isLost || (isSuccess && isElsewhere))) emitEvent('sentElsewhere')
}

function explain({ code, msg }: Failure, quiet?: Quiet) {
  if (code === undefined && quiet !== 'quiet') void alert(networkText)
  if (code !== undefined && !quiet) void alert(msg)
}
