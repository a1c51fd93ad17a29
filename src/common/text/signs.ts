/** What a reader takes for one sign may be several characters: many emoji are. None is ever cut in half. */
const reader = new Intl.Segmenter('zh')

export const signsOf = (text: string) => Array.from(reader.segment(text), ({ segment }) => segment)

export function firstSign(text: string) {
  for (const { segment } of reader.segment(text)) return segment
  return ''
}

/** A text of at most so many signs as it is, a longer one cut there. */
export function shorten(text: string, most: number, end = '...') {
  const signs = signsOf(text)
  return signs.length > most ? signs.slice(0, most).join('') + end : text
}
