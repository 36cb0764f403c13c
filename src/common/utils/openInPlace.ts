import { layers, navigateTo, redirectTo, type Layer } from '@/kit/stack'

/** Leads on from a screen: closes it and all above it, unless the member has left it already. */
export const openInPlace = (url: string, screen: Layer | undefined) =>
  screen && layers.includes(screen) ? redirectTo(url, screen) : navigateTo(url)
