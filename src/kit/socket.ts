interface SocketHandlers {
  open(): void
  message(text: string): void
  /** Once, whether it was closed, lost, or never opened. */
  close(): void
}

export interface Socket {
  /** False when the connection isn't open: the text was not sent. */
  send(text: string): boolean
  close(): void
}

/** `patience`: how long, in milliseconds, it may take to open. */
export function openSocket(url: string, handlers: SocketHandlers, patience = 60_000): Socket {
  let ended = false
  const end = () => {
    if (ended) return
    ended = true
    clearTimeout(timer)
    handlers.close()
  }
  const timer = setTimeout(() => close(), patience)
  let socket: WebSocket | undefined
  const close = () => {
    end()
    socket?.close()
  }
  try {
    // An address without a host is one of the server that serves the app.
    socket = new WebSocket(new URL(url, location.href.replace(/^http/, 'ws')))
    socket.onopen = () => {
      clearTimeout(timer)
      if (!ended) handlers.open()
    }
    socket.onmessage = ({ data }) => {
      if (!ended) handlers.message(String(data))
    }
    socket.onclose = end
  } catch {
    queueMicrotask(end) // not a valid address: ends like a connection that never opened
  }
  return {
    send(text) {
      if (socket?.readyState !== WebSocket.OPEN) return false
      socket.send(text)
      return true
    },
    close,
  }
}
