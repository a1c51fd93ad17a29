import { parseJson } from '../../platform/parse_json'

type Frame = Record<string, unknown>

/** Longer than any frame: text that never becomes one isn't kept for ever. */
const MOST = 10_000_000

/**
 * Joins the pieces of text that a socket brings into JSON objects: `socket.onText = joinFrames(hear)`. A piece that is
 * an object by itself always counts at once; what was pending before it is dropped.
 */
export function joinFrames(hear: (frame: Frame) => void) {
  let pending = ''
  return (piece: string) => {
    const whole = objectIn(piece)
    pending = whole ? '' : pending + piece
    const frame = whole ?? objectIn(pending)
    if (frame || pending.length > MOST) pending = ''
    if (frame) hear(frame)
  }
}

/** Only an object is a frame: a number or a text may be the piece of one. */
function objectIn(text: string): Frame | undefined {
  if (!/^\s*\{/.test(text) || !/\}\s*$/.test(text.slice(-20))) return undefined
  try {
    return parseJson(text)
  } catch {
    return undefined
  }
}
