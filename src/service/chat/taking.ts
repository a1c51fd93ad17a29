/** Packets that somebody has sent, until the member takes them. */
import { shallowRef } from 'vue'
import type { Page } from '../../common/page'
import { throughRenewal } from '../../common/server/unsent'
import { settings } from '../../common/shared/settings'
import { tellMoneyMoved } from '../../common/sums'
import { withUnit } from '../../common/text/amounts'
import type { Frame } from './connection'
import type { Conversation } from './conversation'
import { isTalkKind, TALK_KIND } from './kinds'
import type { Message } from './manner'

/** Which call tells what became of it, after what asks for it. */
const RECORDS: Record<string, string> = { rob_redbag: 'redBag', rob_account: 'transAccount' }
/** How often the server is asked after a lost connection, and how many ms lie between. */
const TRIES = 20
const PAUSE = 1000

/** `keepsNews`: whether the answer is a line for the conversation, too. Default: always. */
export function useTaking<R extends Message>(
  page: Page,
  talk: Conversation<R>,
  keepsNews: (frame: Frame) => boolean = () => true,
) {
  const { acts, keep, losses, messages, refusals, sendOnce, stored, toast, unknown } = talk
  /** The one that covers the room. */
  const closed = shallowRef<R>()

  /** Marks it on the screen and in the store. What the member has taken stays so. */
  function mark({ source_id }: Partial<R>, is_get: string) {
    // Lines that tell who took one may have its number as well.
    const isIt = (record?: R) =>
      !!record &&
      `${record.source_id}` === `${source_id}` &&
      !isTalkKind(record, TALK_KIND.takePacket, TALK_KIND.takeTransfer)
    const change = (record: R) => (`${record.is_get}` === '1' ? record : { ...record, is_get })
    const place = stored.findLastIndex(isIt)
    const packet = stored.at(place)
    if (place >= 0 && packet) stored.replace(place, change(packet))
    messages.change(isIt, change)
    if (isIt(closed.value)) closed.value = undefined
  }
  function taken(grant_id: unknown, coins: number | string | undefined) {
    toast(`成功领取${withUnit(coins, '枚')}沐辰币`)
    mark({ source_id: grant_id } as Partial<R>, '1')
    tellMoneyMoved()
  }

  /**
   * The coins may have come though no answer has: it was lost, or the server refuses to give them a second time. Then the
   * record of the packet says so.
   */
  async function lookFor({ act, grant_id }: Frame, tries = 1) {
    const url = `${settings.sappUrl}/chat/Index/${RECORDS[act]}`
    const reply = await throughRenewal(() => page.ask(url, { grant_id }, { texts: {} }))
    if (!reply && tries > 1) return void page.after(PAUSE, () => lookFor({ act, grant_id }, tries - 1))
    const { client_rob, grant } = reply?.ok ? (reply.data ?? {}) : {}
    const coins = act === 'rob_account' ? Number(grant?.is_end) === 1 && grant.coin_num : client_rob
    if (Number(coins) > 0) taken(grant_id, coins)
  }

  /**
   * `act` asks for it, and the server says by the same with "recv_" before it that somebody else has one of the member's.
   * `refused` is what else follows on a refusal.
   */
  function hear(act: string, refused = (_packet: Partial<R>) => {}) {
    acts[act] = (frame, asked) => {
      taken(asked?.grant_id, frame.coin)
      if (keepsNews(frame)) keep('notice', [frame as unknown as R])
    }
    refusals[act] = (_frame, asked) => {
      if (!asked) return
      refused({ source_id: asked.grant_id } as Partial<R>)
      void lookFor(asked)
    }
    losses[act] = (asked) => page.after(PAUSE, () => lookFor(asked, TRIES))
    acts[`recv_${act}`] = (frame) => keep('notice', unknown([frame as unknown as R]))
  }

  return {
    closed,
    hear,
    mark,
    take: (act = 'rob_redbag') => sendOnce({ act, grant_id: closed.value?.source_id }),
  }
}
