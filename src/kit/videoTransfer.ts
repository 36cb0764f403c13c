/** What the operator's server hands out for one film, in the words of its cloud service. */
export interface UploadCredential {
  VideoId: string
  UploadAddress: string
  UploadAuth: string
}

export interface TransferSettings {
  /** The operator's account with the cloud service. */
  account: string
  retries: number
  /** Seconds before a retry. */
  interval: number
  /** JSON text that names the service's product. */
  params: string
}

const pieceSize = 512 * 1024
const timeout = 60_000

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
const comeOnline = () =>
  navigator.onLine ? undefined : new Promise((resolve) => addEventListener('online', resolve, { once: true }))

/**
 * Brings a film to where films are kept; rejects when that fails for good. This is the way of the stand-in's service:
 * an operator puts the client of their own in its place.
 *
 * A piece that got lost is sent again. The service answers how much it has, whatever it received, and each progress gives
 * the retries back.
 */
export async function transferVideo(
  file: File,
  { UploadAddress, UploadAuth }: UploadCredential,
  { account, retries, interval, params }: TransferSettings,
): Promise<void> {
  let arrived = 0
  for (let left = retries; arrived < file.size;) {
    const end = new AbortController()
    const timer = setTimeout(() => end.abort(), timeout)
    try {
      const response = await fetch(UploadAddress, {
        method: 'PUT',
        headers: {
          authorization: UploadAuth,
          'content-type': file.type,
          'x-account': account,
          'x-params': params,
          'x-from': String(arrived),
          'x-size': String(file.size),
        },
        body: file.slice(arrived, arrived + pieceSize),
        signal: end.signal,
      })
      const now = response.ok ? Number(await response.text()) : NaN
      if (!(now > arrived)) throw new Error(`stands at ${arrived}`)
      arrived = now
      left = retries
    } catch (error) {
      const wasOnline = navigator.onLine
      await comeOnline()
      if (wasOnline && !left--) throw error
      if (wasOnline) await wait(interval * 1000)
    } finally {
      clearTimeout(timer)
    }
  }
}
