import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer } from 'ws'
import { readFrame, type Operator } from './core'

/** Paths that the operator answers; the rest is the app's own files. */
export const isOperatorPath = (path = '') =>
  /^\/(openapi|api|api,activity,\w+|common|upload|uploads|dianbo|shop|stand-in|mall\/home|\d+\/\d+\.(m3u8|mp4))(\/|$|\?)/.test(
    path,
  )

/** Lets the operator's sockets share the address with the app. */
export function attachSockets(server: NodeJS.EventEmitter, getOperator: () => Promise<Operator>) {
  const sockets = new WebSocketServer({ noServer: true })
  server.on('upgrade', async (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    const path = new URL(request.url ?? '/', 'http://localhost').pathname
    const operator = await getOperator().catch(() => undefined) // its files may be half written
    const connect = operator?.sockets.get(path)
    if (!connect) return
    sockets.handleUpgrade(request, socket, head, (peer) => {
      const handlers = connect({
        send: (frame) => peer.send(typeof frame === 'string' ? frame : JSON.stringify(frame)),
        close: () => peer.close(),
      })
      peer.on('message', (data) => handlers.message(readFrame(String(data))))
      peer.on('close', () => handlers.close?.())
    })
  })
}
