import { getPlatform } from './system'

export interface Position {
  latitude: number
  longitude: number
}

const patience = 10_000

/** Where the phone is; nothing where it won't tell, or the member leaves its question unanswered. */
export const getPosition = () =>
  new Promise<Position | undefined>((resolve) => {
    setTimeout(resolve, patience) // the browser's own time-out begins with the answer to its question
    navigator.geolocation?.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      () => resolve(undefined),
      { timeout: patience, maximumAge: 60_000 },
    )
    if (!navigator.geolocation) resolve(undefined)
  })

/** Opens the phone's own map at a place. */
export function openMap({ latitude, longitude }: Position, name: string) {
  const place = `${Number(latitude)},${Number(longitude)}`
  const label = encodeURIComponent(name)
  location.href =
    getPlatform() === 'ios' ? `https://maps.apple.com/?ll=${place}&q=${label}` : `geo:${place}?q=${place}(${label})`
}
