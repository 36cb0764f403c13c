import type { Component } from 'vue'

/** What the app knows of a screen before it opens it. */
export interface RouteRecord {
  /** The title bar's text; left out, the app's own name. */
  title?: string
  isTabBar?: true
  /** The phone's back button leaves the app here. */
  isQuit?: true
  /** Runs in the phone's own views where a shell offers them. */
  isNative?: true
  /** The screen draws its own title bar. */
  navigationStyle?: 'custom'
}

/** An area's screens by name: the screen `goods` has the route `pages/goods/goods`. */
export type Routes = Record<string, RouteRecord>

export interface FoundRoute {
  record: RouteRecord
  load: () => Promise<{ default: Component }>
}

export interface RouteTable {
  find(route: string): FoundRoute | undefined
}
