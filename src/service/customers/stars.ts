/** How many stars a rating lights: 3 are three, 3.5 are four. */
export const starsFor = (score?: number | string) => Math.min(5, Math.max(0, Math.ceil(Number(score) || 0)))
