/** Of agents, by the level of their region: a district, a city, a province. */
export const levelTags: Record<string, string | undefined> = { 1: '区代', 2: '市代', 3: '省代' }
