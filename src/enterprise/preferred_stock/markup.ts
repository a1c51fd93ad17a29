const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' }

/** A typed text as the markup that it is kept in: nothing but line breaks. */
export const markup = (text: string) => text.replace(/[&<>\n]/g, (sign) => SIGNS[sign])
