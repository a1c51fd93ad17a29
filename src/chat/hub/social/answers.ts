/** What the server answers about friends, requests and groups: each subject has a table that says what follows from it. */
import { isAboutSession } from '../../../common/server/reply'
import { forgetTyped } from '../../typed'
import type { Hub } from '../core/hub'
import { type Frame, isDone } from '../server/frames'

export interface Answer {
  /** Whether the member is told `msg`. Default: always. */
  tells?: 'refusals' | 'never'
  /** What a success changes. `sent` is what it answers. */
  done?: (reply: Frame, sent: Frame) => unknown
  /** After a refusal. What the member sees may be over: asks how it is now. */
  refused?: (sent: Frame) => unknown
  /** The page that waits for a success. */
  waits?: string
  /** The pages that get the reply, whatever it says, by an event named like the act. */
  to?: string[]
  /** What they get. Default: `{ d: reply }`. */
  payload?: (reply: Frame) => unknown
}

const asWhole = (reply: Frame): unknown => ({ d: reply })

/** The table is by the act that the server answers. */
export function takeAnswers({ acts, page, say, tell }: Hub, answers: Record<string, Answer>) {
  for (const [act, { tells, done, refused, waits, to = [], payload = asWhole }] of Object.entries(answers)) {
    acts[act] = (reply, sent = { act }) => {
      const isAccepted = isDone(reply)
      if (!tells || (tells === 'refusals' && !isAccepted)) say(reply.msg)
      if (isAccepted) forgetTyped(sent)
      if (isAccepted) done?.(reply, sent)
      else if (waits) tell(waits, 'send_over', undefined)
      if (!isAccepted && !isAboutSession(reply)) refused?.(sent)
      for (const id of to) page.fire(id, act, payload(reply))
    }
  }
}
