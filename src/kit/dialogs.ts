interface Modal {
  title?: string
  content: string
  confirmText: string
  /** Left out: a dialog with one button. */
  cancelText?: string
}

const load = () => import('./notices')
let line: Promise<unknown> = Promise.resolve()
const pending = new Set<string>()

/**
 * Dialogs wait for one another; one that is already open or waiting isn't shown a second time.
 * True when the member confirmed, false when not, nothing for such a second one.
 */
export function showModal(modal: Modal): Promise<boolean | undefined> {
  const text = JSON.stringify(modal)
  if (pending.has(text)) return Promise.resolve(undefined)
  pending.add(text)
  const answer = line.then(() => ask(modal)).finally(() => pending.delete(text))
  line = answer
  return answer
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

export async function showNotice(message: string, options: { icon?: string; duration?: number } = {}) {
  if (!message) return // a word of the server that hasn't come
  const notices = await load().catch(() => undefined)
  notices?.showToast({ message, duration: 1500, wordBreak: 'break-word', ...options })
}
