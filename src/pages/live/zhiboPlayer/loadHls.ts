/** Weighs more than the room itself: asked for side by side with the room's record. */
export const loadHls = async () => (await import('hls.js/light')).default
