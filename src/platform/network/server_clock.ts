import type { Answer } from '../host'

/** In ms: a phone's clock that is wrong by less is taken for right. */
const EXACT = 30_000

/** How far the phone's clock is behind the server's, read off the dates of its answers. */
export function serverClock() {
  let behind: number | undefined
  return {
    /** In ms; nothing until an answer has told. */
    get behind() {
      return behind
    },
    async readFrom(call: Promise<Answer>) {
      const began = Date.now()
      const answer = await call
      const now = Date.now()
      // One that the phone has slept over came long ago.
      if (!answer.date || now - began > EXACT) return answer
      const found = Math.abs(answer.date - now) > EXACT ? answer.date - now : 0
      if (behind === undefined || Math.abs(found - behind) > EXACT) behind = found
      return answer
    },
  }
}
