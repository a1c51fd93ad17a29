/** How messages look in the service chat and in the direct chat. */

import type { RoomCoins } from '../../chat/coins/coin_form'
import { kindOf } from '../../chat/records'
import { clipLook, type Look, pictureLook, textLook, type Writer } from '../../chat/room/look'
import { pictureUrl } from '../../common/pictures/picture_address'
import { member } from '../../common/server/session'
import { written } from '../../common/text/written'
import { isTalkKind, TALK_KIND } from './kinds'
import type { Message } from './manner'

export interface Coins<R> extends RoomCoins<R> {
  /** Whether it waits for the member, if nobody has taken it yet. */
  isForMember: (packet: R) => boolean
  /** The page that tells what became of it. */
  openRecord: (packet: R) => unknown
}

export function memberAsWriter(): Writer {
  const me = member()
  return { own: true, name: me?.nick_name ?? '', picture: pictureUrl(me?.avatar_img) }
}

const TAKEN: Record<string, string> = { 1: '(已经领取)', 2: '(已抢完)' }

/** Kinds that aren't here are empty bubbles. */
export function looksWith<R extends Message>({ closed, isForMember, openRecord }: Coins<R>) {
  function coins(record: R) {
    const taken = TAKEN[`${record.is_get}`]
    const transfer = taken ? '转账(已领取)' : '转账'
    const kind = isTalkKind(record, TALK_KIND.transfer) ? transfer : `沐辰币${taken ?? ''}`
    const tap = () => {
      if (taken || !isForMember(record)) openRecord(record)
      else closed.value = record
    }
    return { card: { title: written(record.content), kind, coin: 'gold' as const, over: !!taken, tap } }
  }
  const line = ({ content }: R) => ({ line: written(content) })
  const looks: Record<number, (record: R) => Look | undefined> = {
    [TALK_KIND.text]: ({ content }) => textLook(content),
    [TALK_KIND.picture]: ({ content }) => pictureLook(content),
    [TALK_KIND.clip]: ({ content }) => clipLook(content),
    [TALK_KIND.packet]: coins,
    [TALK_KIND.takePacket]: line,
    [TALK_KIND.transfer]: coins,
    [TALK_KIND.takeTransfer]: line,
  }
  return (record: R) => looks[kindOf(record)]?.(record)
}
