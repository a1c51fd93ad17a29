/** Answers to comments say for whom they are in markup, which is the only markup that counts in them. */

const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }
const escaped = (text: string) => text.replace(/[&<>"']/g, (sign) => SIGNS[sign])
const plain = (markup: string) =>
  markup.replace(/&(amp|lt|gt|quot|#39);/g, (code) => Object.keys(SIGNS).find((sign) => SIGNS[sign] === code)!)

/** As it is sent and stored. */
export const marked = (name: string, text: string) => `<span class='reply_man'>@${escaped(name)}</span>${escaped(text)}`

/** The name, if one is marked, and the text. */
export function unmarked(content: string): { name?: string; text: string } {
  const [, name, text] = /^<span class=['"]?reply_man['"]?>@([^<]*)<\/span>(.*)$/s.exec(content) ?? []
  return name === undefined ? { text: plain(content) } : { name: plain(name), text: plain(text) }
}
