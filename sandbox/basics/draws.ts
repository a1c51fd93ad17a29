/**
 * Values that look like chance, and are the same at every start: each is drawn from its record's id and its field's
 * name. So a new field, or a new record, changes no other.
 */

/** From 0 to below 1. */
export function drawn(id: number | string, field: string) {
  let hash = 0x811c9dc5
  for (const sign of `${id}/${field}`) hash = Math.imul(hash ^ (sign.codePointAt(0) ?? 0), 0x01000193)
  hash = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b)
  hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35)
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32
}

/** A whole number, both ends included. */
export const between = (from: number, to: number, id: number | string, field: string) =>
  from + Math.floor(drawn(id, field) * (to - from + 1))

export const oneOf = <T>(list: readonly T[], id: number | string, field: string) =>
  list[Math.floor(drawn(id, field) * list.length)]

/** So many different ones of a list, in its order. */
export function someOf<T>(list: readonly T[], count: number, id: number | string, field: string) {
  const places = [...list.keys()].sort((a, b) => drawn(`${id}/${a}`, field) - drawn(`${id}/${b}`, field))
  return places
    .slice(0, count)
    .sort((a, b) => a - b)
    .map((place) => list[place])
}

/** Ids of records that come while the server runs. Those that it starts with lie below, and never change. */
export const newId = () => ++last
let last = 10_000_000

/** Once the sample data are there: phones keep what they got from an earlier start, so its ids never come again. */
export function leaveOldIds() {
  last = Math.floor(Date.now() / 1000)
}
