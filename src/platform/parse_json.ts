/** Names that change how a record turns into a text, plain or behind an escape. */
const SUSPECT = /toString|__proto__|\\u00[4-7]/

/**
 * What a JSON text holds. Other members can send records in place of texts, and one with a `toString` of its own would
 * fail wherever it is put into a text, and take its whole page along: such fields are left out.
 */
export const parseJson = (text: string) => JSON.parse(text, SUSPECT.test(text) ? harmless : undefined)

function harmless(_name: string, value: unknown) {
  if (typeof value === 'object' && value) {
    for (const name of ['toString', '__proto__']) if (Object.hasOwn(value, name)) Reflect.deleteProperty(value, name)
  }
  return value
}
