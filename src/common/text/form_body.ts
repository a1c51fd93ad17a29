export type Fields = Record<string, unknown>

/**
 * Fields as name and text, nested ones in brackets: `a[b]`, `a[0][b]`. A field without a value is sent as empty text,
 * so that the server never reads "undefined".
 */
export function flatFields(fields: Fields): [name: string, text: string][] {
  return Object.entries(fields).flatMap(([name, value]) => leaves(name, value))
}

function leaves(name: string, value: unknown): [string, string][] {
  if (value === undefined || value === null) return [[name, '']]
  if (typeof value !== 'object') return [[name, `${value}`]]
  return Object.entries(value).flatMap(([key, inner]) => leaves(`${name}[${key}]`, inner))
}
