import { watch } from 'vue'
import { showModal, showNotice, type NoticeOptions } from '@/kit/dialogs'
import { comeIntoView, getErrand, isClosed, isInView, runAs, type Errand } from '@/kit/errand'
import { getStored } from '@/kit/storage'
import { top } from '@/kit/stack'
import { copyText } from '@/kit/system'
import { decode, type Query } from '@/kit/address'
import { globalData, type Code } from '@/App'

const chineseBtn = { cancelText: '取消', confirmText: '确定' }
const koreanBtn = { cancelText: '취소', confirmText: '확인' }
export const getButtons = () => (same(getStored('sys_lang'), 2) ? koreanBtn : chineseBtn)

/** Codes and ids arrive as numbers or as numeric texts; an absent one is not 0. */
export const same = (a: Code | null | undefined, b: Code | null | undefined) =>
  a !== undefined && a !== null && a !== '' && String(a) === String(b)

export const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time))

/** For records of the server: an answer that brings nothing new needn't be drawn again. */
export const hasSameContent = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b)

/** A text that the pack lacks leaves the usual one in its place. */
const present = (texts: AlertTexts) => Object.fromEntries(Object.entries(texts).filter(([, text]) => text))

interface AlertTexts {
  title?: string
  confirmText?: string
}

/**
 * A message with one button. Ends when the member has read it and `ok` has had its effect. Where the screen that asked has
 * been closed, a notice takes its place, unless somebody else has signed in since.
 */
export async function alert(message: string | undefined, ok?: () => unknown, texts: AlertTexts = {}): Promise<void> {
  const errand = getErrand()
  const isForAnother = watchMember()
  if (!message && !texts.title) return void (await ok?.()) // the language pack lacks it
  const { confirmText } = getButtons()
  if (!isInView(errand) && !isClosed(errand)) errand.untold?.()
  const isRead = await showModal({ content: message, confirmText, ...present(texts) }, errand)
  if (!isRead && isClosed(errand) && !isForAnother()) tellInPassing(message, errand)
  if (isRead || isClosed(errand)) await runAs(errand, () => ok?.())
}

/** Whether somebody else has signed in since. */
function watchMember(): () => boolean {
  const { user_id } = globalData
  return () => [user_id, globalData.user_id].every(Number) && !same(user_id, globalData.user_id)
}

/** On a screen of the same kind it would be taken for news of what that one shows. */
function tellInPassing(message: string | undefined, errand: Errand, options?: NoticeOptions) {
  const isMistakable = () => isClosed(errand) && errand.screen!.route === top.value?.route
  if (!isMistakable()) void showNotice(message, options)
  else if (errand.isAction && message) void tellLater(message, isMistakable)
  else errand.untold?.()
}

let lateNews: Promise<unknown> = Promise.resolve()
/** Why an action has failed: once the other screen has closed, and what that one says has been read. */
async function tellLater(message: string, isMistakable: () => boolean) {
  const isForAnother = watchMember()
  while (isMistakable()) {
    await new Promise((resolve) => watch(isMistakable, resolve, { once: true }))
    await noticeRead()
  }
  lateNews = lateNews.then(() => {
    if (isForAnother()) return undefined
    void showNotice(`此前的操作：${message}`)
    return noticeRead()
  })
}

interface ConfirmTexts extends AlertTexts {
  cancelText?: string
}

/** An action that begins with a question returns this: it is under way until the answer has had its effect. */
export async function confirm(
  message: string | undefined,
  ok?: () => unknown,
  cancel?: () => unknown,
  texts: ConfirmTexts = {},
): Promise<void> {
  const errand = getErrand()
  const confirmed = await showModal({ content: message, ...getButtons(), ...present(texts) }, errand)
  if (confirmed !== undefined) await runAs(errand, () => (confirmed ? ok?.() : cancel?.()))
}

const noticeTime = 1500
const noticeRead = () => wait(noticeTime)

/** What follows the notice (a way back, a reload) waits until the screen that asked is in view. */
export async function showOk(message: string | undefined, then?: () => unknown): Promise<void> {
  const errand = getErrand()
  tellInPassing(message, errand)
  if (!then) return
  await noticeRead()
  await comeIntoView(errand)
  await runAs(errand, then)
}

export function showWarn(message: string | undefined, then?: () => void) {
  tellInPassing(message, getErrand(), { icon: '/static/imgs/common/toast-warn.png', duration: noticeTime })
  then?.()
}

/** Copies a text and tells the member so. */
export async function copy(text: string, notice = '复制成功') {
  if (await copyText(text)) await showOk(notice)
}

/** Saves a picture and tells the member where it is. A failure goes unsaid, but the caller learns of it. */
export async function saveImg(url: string): Promise<boolean> {
  const { savePicture } = await import('@/kit/pictures')
  const place = await savePicture(url)
  if (place) void showOk(place === 'album' ? '已保存到相册' : '图片已下载')
  return place !== undefined
}

const twoDigits = (part: number) => String(part).padStart(2, '0')

export function formatDate(date = new Date(), separator = '-'): string {
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()].map(twoDigits).join(separator)
}

export function formatTime(date: Date, dateSeparator = '/', timeSeparator = ':', withoutYear = false): string {
  const day = [date.getFullYear(), date.getMonth() + 1, date.getDate()].slice(withoutYear ? 1 : 0)
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()]
  return `${day.map(twoDigits).join(dateSeparator)} ${time.map(twoDigits).join(timeSeparator)}`
}

export interface TimeLeft {
  str: string
  /** Whole days, with the mode "d". */
  d: number | ''
  h: string
  m: string
  s: string
}

export function getTimeBySec(seconds: number, mode?: 'd'): TimeLeft {
  const hours = Math.floor(seconds / 3600)
  const [h, m, s] = [
    mode === 'd' ? hours % 24 : hours,
    Math.floor((seconds % 3600) / 60),
    Math.floor(seconds % 60),
  ].map(twoDigits) as [string, string, string]
  return { str: `${h}:${m}:${s}`, d: mode === 'd' ? Math.floor(hours / 24) : '', h, m, s }
}

/** Codes printed on posters carry a screen's values packed into one, `scene`. */
export function parseOptions(query: Query): Query {
  const unfolded = { ...query }
  for (const piece of decode(query.scene ?? '').split('&')) {
    const [name, value, ...rest] = piece.split('=')
    if (name && value !== undefined && !rest.length) unfolded[name] = value
  }
  return unfolded
}

/** Puts a value into a text of a language pack; nothing where there is no value. */
export function langReplace(value: Code | null | undefined, template?: string): string {
  if (!value || same(value, 0)) return ''
  return template ? template.replace('$1', () => String(value)) : String(value)
}
