/** What the hub does with each message of the server. */
import type { Page } from '../../../common/page'
import { isAboutSession, renewsSession } from '../../../common/server/reply'
import { phone } from '../../../platform/current'
import { numbersIn } from '../../directory'
import { LOST } from '../../lost'
import { type Frame, isDone } from '../server/frames'
import type { Settling } from './settling'
import type { Shown } from './shown'
import type { Traffic } from './traffic'

export function createHandling(
  page: Page,
  kept: Shown,
  { settle }: Settling,
  { connection, errands, inbox, send }: Traffic,
) {
  const { shown } = kept
  /** What to do with a message, by its `act`, and with the answer to what was sent. */
  const acts: Record<string, (frame: Frame, answered?: Frame) => unknown> = {}
  /** What an expired session has refused, and what can go out again by itself once it is renewed. */
  const refused: (() => void)[] = []
  page.ended.addEventListener('abort', () => refused.length && phone.dialogs.toast('登录已过期，有消息没有发出'))

  async function handle(frame: Frame) {
    // The phone renews the session by itself: the member needn't read the server's words about it.
    if (renewsSession(frame)) frame.msg = LOST
    const errand = errands.answered(frame)
    const act = errand?.answered ?? (Object.hasOwn(acts, frame.act) ? acts[frame.act] : undefined)
    try {
      await act?.(frame, errand?.frame)
      if (isAboutSession(frame)) await connection.heedSession(frame)
    } catch (error) {
      console.error(`The chat could not handle ${frame.act}.`, error)
    }
    // The last answer to what is asked at first.
    if (frame.act === 'groups') {
      shown.state = 'told'
      settle()
    }
    kept.refresh()
  }

  acts.connect = (reply) => {
    if (!isDone(reply)) return renewsSession(reply) || settle()
    shown.planners = Number(reply.data?.lcs) || 0
    shown.brokers = Number(reply.data?.jjr) || 0
    inbox.holdLive()
    send({ act: 'all_msg' })
    send({ act: 'chat_friends', fids: errands.isInDoubt() ? 0 : numbersIn(shown.friends, 'fid') })
    send({ act: 'groups' })
    for (const act of refused.splice(0)) act()
  }

  return {
    acts,
    handle,
    /** Runs once the session has been renewed and the connection is back. */
    onceRenewed: (act: () => void) => void refused.push(act),
  }
}
