/**
 * What only the phone's shell can do. A shell that carries the app offers these under
 * `window.phoneShell`; without one each call fails with a code, and the member reads the message for that case.
 */
export interface PhoneShell {
  isInstalled(app: 'weixin'): Promise<boolean>
  /** The WeChat authorisation code. */
  signInWx(options: { appid: string; scope: 'snsapi_userinfo'; state: string }): Promise<string>
  payWx(orderInfo: string): Promise<unknown>
  shareWx(share: WxShare): Promise<void>
  launchMiniProgram(program: MiniProgram): Promise<void>
  /** The id under which patch packages are published for this shell. */
  getAppId(): string
  /** Takes a verified package and starts the app again; refuses one that isn't newer. */
  installPatch(file: Blob): Promise<void>
  saveToAlbum(file: Blob): Promise<void>
  /** True when the video was watched to its end. The unit names the place for which adverts are booked. */
  showRewardedVideo(unit: string): Promise<boolean>
}

/** How the phone's camera films a show. */
export interface PusherSettings {
  mode: 'SD' | 'HD'
  isMuted: boolean
  aspect: string
  beauty?: number
  whiteness?: number
}

/**
 * Films a show and sends it to a stream server. The shell draws the camera's picture beneath the page, which is
 * see-through there (`useSeeThrough`).
 */
export interface LivePusher {
  set(settings: PusherSettings): void
  startPreview(): Promise<void>
  stopPreview(): Promise<void>
  start(address: string): Promise<void>
  stop(): Promise<void>
  pause(): Promise<void>
  resume(): Promise<void>
  snapshot(): Promise<unknown>
  switchCamera(): Promise<void>
}

export interface WxShare {
  scene: 'timeline' | 'chat'
  title: string
  summary?: string
  imageUrl: string
  /** The web page, or the fallback of a mini-program card. */
  href: string
  miniProgram?: { id: string; path: string }
}

export interface MiniProgram {
  id: string
  path?: string
  type?: number
}

export interface ShellFailure {
  /** -8: the other app isn't installed; -3: the phone offers no such service; -2: the member said no. */
  code: number
  errMsg: string
}

declare global {
  interface Window {
    phoneShell?: Partial<PhoneShell> & { livePusher?: LivePusher }
  }
}

export const notOffered: ShellFailure = { code: -3, errMsg: '' }
const refuse = () => Promise.reject(notOffered)

const absent: PhoneShell = {
  isInstalled: () => Promise.resolve(false),
  signInWx: refuse,
  payWx: refuse,
  shareWx: refuse,
  launchMiniProgram: refuse,
  getAppId: () => '',
  installPatch: refuse,
  saveToAlbum: refuse,
  showRewardedVideo: refuse,
}

/** Asked anew at each call: a shell may arrive after the app's script. */
export const getShell = (): PhoneShell => ({ ...absent, ...window.phoneShell })
export const canInstallPatch = () => Boolean(window.phoneShell?.installPatch)
/** Nothing where the shell can't publish: no browser can. */
export const getLivePusher = () => window.phoneShell?.livePusher
