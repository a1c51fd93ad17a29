/** Who has no picture is shown by the first character of the name, on a colour that stays with the name. */
import { signsOf } from '../../common/text/signs'

/** As the server sends it: perhaps none. */
type Name = string | null | undefined

export const initialOf = (name: Name) => signsOf(`${name ?? ''}`)[0] ?? ''

export function faceOf(name: Name) {
  const face = [...`${name ?? ''}`].reduce((sum, character) => (sum * 3 + character.codePointAt(0)!) % 5, 0) + 1
  return { background: `var(--face-${face})`, color: `var(--face-${face}-ink)` }
}
