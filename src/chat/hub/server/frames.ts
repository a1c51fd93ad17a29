/** How messages travel over the main chat socket: JSON in Base64, in both directions. */

import { parseJson } from '../../../platform/parse_json'

/** One message of the socket. Replies have `err_code` and `msg` as those of calls do. */
export interface Frame {
  act: string
  err_code?: number | string
  msg?: string
  // biome-ignore lint/suspicious/noExplicitAny: the key of a group, in all that concerns one
  gtk?: any
  // biome-ignore lint/suspicious/noExplicitAny: each act has its own fields
  [field: string]: any
}

/** A refusal always has a code; an answer that only brings something may have none. */
export const isDone = ({ err_code }: Pick<Frame, 'err_code'>) => `${err_code ?? 0}` === '0'

export function encodeFrame(frame: object) {
  const bytes = new TextEncoder().encode(JSON.stringify(frame))
  let signs = ''
  // All at once would be too many arguments.
  for (let start = 0; start < bytes.length; start += 8192)
    signs += String.fromCharCode(...bytes.subarray(start, start + 8192))
  return btoa(signs)
}

/** The server puts two signs before the Base64 and one after it. What holds no message gives nothing. */
export function decodeFrame(text: string): Frame | undefined {
  try {
    const signs = atob(text.slice(2, -1))
    const bytes = new Uint8Array(signs.length)
    for (let i = 0; i < signs.length; i++) bytes[i] = signs.charCodeAt(i)
    const frame = parse(new TextDecoder('utf-8', { fatal: true }).decode(bytes))
    return frame && typeof frame === 'object' ? frame : undefined
  } catch {
    return undefined
  }
}

/** JSON expands its escapes by itself. Only what the server escaped in its own way is expanded before. */
function parse(text: string) {
  try {
    return parseJson(text)
  } catch {
    return parseJson(
      text.replace(/\\u(\w{4}|\w{2})/gi, (_all, code) => String.fromCharCode(Number.parseInt(code, 16) || 0)),
    )
  }
}
