const DIGITS = '0123456789'
/** Without the characters that are easily taken for another. "Q" stands there twice. */
const SIGNS = `ABCDEFGHIJKLMNPQRSTUVWXYZabcdefghijkmnpQrstuvwxyz${DIGITS}`

/** A whole number from 0 up to, not including, the limit, each with the same chance. */
export function randomBelow(limit: number) {
  const most = Math.floor(2 ** 32 / limit) * limit
  const drawn = new Uint32Array(1)
  do crypto.getRandomValues(drawn)
  while (drawn[0] >= most)
  return drawn[0] % limit
}

/** Random letters and digits, or digits only. */
export function random(size = 6, is_num = false) {
  const signs = is_num ? DIGITS : SIGNS
  return Array.from({ length: size }, () => signs[randomBelow(signs.length)]).join('')
}
