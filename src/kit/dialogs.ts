import { watch } from 'vue'
import { comeIntoView, getErrand, isClosed, isInView, type Errand } from './errand'

interface Modal {
  title?: string
  content?: string
  confirmText: string
  /** Left out: a dialog with one button. */
  cancelText?: string
}

const load = () => import('./notices')
let open: Promise<unknown> | undefined
const pending = new Set<string>()

/**
 * Dialogs wait for one another, and for the screen that asked; one that is already open or waiting isn't shown a second
 * time. True when the member confirmed, false when not, nothing for such a second one or when its screen has been closed.
 */
export async function showModal(modal: Modal, errand = getErrand()): Promise<boolean | undefined> {
  const text = JSON.stringify([errand.screen?.key, modal])
  if (pending.has(text)) return undefined
  pending.add(text)
  try {
    while (open || !isInView(errand)) {
      await open
      if (!(await comeIntoView(errand))) return undefined
    }
    const answer = modal.cancelText === undefined ? ask(modal) : askFor(errand, modal)
    open = answer.finally(() => (open = undefined))
    return await answer
  } finally {
    pending.delete(text)
  }
}

/** A question goes with its screen, which somebody else's may have replaced: nobody answers it in their name. */
async function askFor(errand: Errand, modal: Modal): Promise<boolean | undefined> {
  let forget: () => void = () => undefined
  const isDropped = new Promise<undefined>((resolve) => {
    forget = watch(
      () => isClosed(errand),
      async () => {
        const { closeDialog } = await load()
        closeDialog()
        resolve(undefined)
      },
    )
  })
  return Promise.race([ask(modal), isDropped]).finally(forget)
}

async function ask({ title, content, confirmText, cancelText }: Modal): Promise<boolean> {
  try {
    const { showDialog } = await load()
    const action = await showDialog({
      title,
      message: content,
      confirmButtonText: confirmText,
      cancelButtonText: cancelText,
      showCancelButton: cancelText !== undefined,
      closeOnPopstate: false, // it would close without an answer
    }).catch(() => 'cancel')
    return action !== 'cancel'
  } catch {
    return cancelText === undefined ? (alert(content), true) : confirm(content) // offline before the dialogs had come
  }
}

export interface NoticeOptions {
  icon?: string
  duration?: number
}

export async function showNotice(message: string | undefined, options: NoticeOptions = {}) {
  if (!message) return // the language pack lacks it
  const notices = await load().catch(() => undefined)
  notices?.showToast({ message, duration: 1500, wordBreak: 'break-word', ...options })
}
