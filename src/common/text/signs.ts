/** What a reader takes for one sign may be several characters: many emoji are. None is ever cut in half. */

/** Nearly all names. The browser takes a while to learn the rules for any other. */
const PLAIN = /^[\p{Script=Han}\w]*$/u

export const signsOf = (text: string) =>
  PLAIN.test(text) ? [...text] : Array.from(new Intl.Segmenter().segment(text), ({ segment }) => segment)

/** A text of at most so many signs as it is, a longer one cut there. */
export function shorten(text: string, most: number, end = '...') {
  const signs = signsOf(text)
  return signs.length > most ? signs.slice(0, most).join('') + end : text
}
