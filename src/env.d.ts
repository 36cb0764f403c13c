/// <reference types="vite/client" />

interface ImportMetaEnv {
  readonly VITE_API_URL?: string
  readonly VITE_ALIAS?: string
  readonly VITE_DOWNLOAD_H5_URL?: string
  readonly VITE_DOWNLOAD_HOT_PREFIX?: string
  readonly VITE_PATCH_PUBLIC_KEY?: string
  readonly VITE_DEFAULT_MINI_ID?: string
  readonly VITE_CONFIRM_ALIAS?: string
  readonly VITE_TALL_HEADER_ALIAS?: string
  readonly VITE_OWNER_NOTICE?: string
  readonly VITE_PAY_HOSTS?: string
  readonly VITE_REWARDED_VIDEO?: string
  readonly VITE_VIDEO_ACCOUNT?: string
  readonly VITE_SAMPLE_VIDEO?: string
}
/** Of `package.json`. */
declare const __VERSION__: string
declare const __BUILT_AT__: number

/** The build without what live shows don't need; its types are those of the whole. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
