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

/** Opens the phone's own map at a place, which it looks for by its name where nobody knows the position. */
export function openMap(name: string, position?: Position) {
  const place = position && `${position.latitude},${position.longitude}`
  const label = encodeURIComponent(name)
  if (getPlatform() === 'ios') location.href = `https://maps.apple.com/?${place ? `ll=${place}&` : ''}q=${label}`
  else location.href = place ? `geo:${place}?q=${place}(${label})` : `geo:0,0?q=${label}`
}
