/** The rooms of the main chat: how they stand on the chat hub, and what is different between friends and groups. */
import { ref, shallowRef } from 'vue'
import { usePage } from '../../common/page'
import { member } from '../../common/server/session'
import { isKept } from '../../common/shared/unanswered'
import { phone } from '../../platform/current'
import { HUB } from '../events'
import { UNTIL_TOLD, useHub } from '../hub_link'
import { UNSURE } from '../lost'
import { type ChatRecord, type Friend, type Group, isKind, KIND, type Outgoing, pick } from '../records'
import { FRIEND, GROUP, keyOf, sideOf } from '../sides'
import { putBack, useDraft } from './draft'
import { useMessages } from './messages'
import { expectReceipt, takeBackTexts, tellLosses, textsOnTheirWay } from './unanswered'

/** What a message carries of whom it is for; a text to a friend carries the number too. */
const FOR = {
  ftk: 'ftk avatar_img mark_name true_name nick_name area platform_id',
  gtk: 'gtk group_name group_notice group_img',
}
const TELLS = {
  ftk: { opened: 'open_fchat', closed: 'close_fchat' },
  gtk: { opened: 'open_gchat', closed: 'close_gchat' },
} as const

/** Packets and transfers have a page that tells what became of them. */
const RECORDS: Record<number, string> = {
  [KIND.packet]: 'html/common/chat/red_envelope/currency_record',
  [KIND.transfer]: 'html/common/chat/red_envelope/user_currency',
}

/** After so many ms the member is shown that a text is still on its way. */
const UNNOTICED = 1000

export type HubRoom = ReturnType<typeof useHubRoom>

/** `whom` is the friend or group that the room was opened for. */
export function useHubRoom(whom: (Friend | Group) & { un_read?: number }) {
  const page = usePage()
  const { answered, hear, tell, wait } = useHub()
  const side = sideOf(whom)
  const key = keyOf(whom)
  const me = member()
  const stored = phone.store.list<ChatRecord>(key + side.messages + me?.friends_tk)
  const messages = useMessages(stored, {
    soon: page.soon,
    size: 21,
    isHidden: (record) => !record || Number(record.is_ddel) === 1,
    // A message that arrives now needs no time above it. The time is there when the room is opened again.
    isLater: (record) => isKind(record, KIND.time),
  })
  const draft = useDraft(stored)
  tellLosses(page, stored, draft)

  /** How many texts the server doesn't have yet, and whether that is shown. */
  let texts = 0
  const isSlow = ref(false)
  function count(change: number) {
    texts = Math.max(0, texts + change)
    if (!texts) isSlow.value = false
    else page.after(UNNOTICED, () => (isSlow.value = texts > 0))
  }
  // The room may have been left and opened again meanwhile.
  count(textsOnTheirWay(stored))
  /** The packet or transfer that is on its way: nobody may pay twice because nothing is seen. */
  const paying = shallowRef<Pick<Outgoing, 'content' | 'content_type'>>()
  const isPaid = (message: Pick<Outgoing, 'content_type'>) => isKind(message, KIND.packet, KIND.transfer)
  hear('coins_sent', ({ d }) => {
    paying.value = d
  })

  const isHere = (record: { ftk?: string; gtk?: string }) => record[side.key] === key

  function open() {
    const last = messages.parts.value.at(-1)?.at(-1)?.record
    const common = { ...pick(whom, FOR[side.key]), un_read: 0 }
    const shown = last ? pick(last, side.last) : { content: '', content_type: 0, create_time: '' }
    const old_read = whom.un_read ?? (side === GROUP ? 0 : undefined)
    if (last || side === FRIEND) tell(TELLS[side.key].opened, { datas: { ...common, ...shown, old_read } })
    else page.fire(HUB.id, 'coins_asked', { datas: common })
  }
  open()
  // However the room closes.
  page.ended.addEventListener('abort', () => page.fire(HUB.id, TELLS[side.key].closed))

  hear('get_one_msg', ({ change_data }) => {
    if (isHere(change_data)) messages.newer()
    else tell('change_data', { change_data })
  })
  hear('send_msg', ({ content_type, d }) => {
    if (!isHere(d)) return
    if (isPaid(d)) paying.value = undefined
    answered()
    if (isKind(d, KIND.text)) count(-1)
    if (`${content_type}` === '1') return messages.newer()
    if (d.grant_id) markTaken(d)
    openRecord(Number(content_type), d)
  })
  hear('send_over', page.stopWaiting)
  hear('is_not_send', ({ msg, d }) => {
    page.stopWaiting()
    if (!d || (isHere(d) && isPaid(d))) paying.value = undefined
    if (!d || !isHere(d) || !isKind(d, KIND.text)) return
    count(-1)
    if (msg === UNSURE) takeBackTexts(stored, draft)
    else putBack(draft, d.content)
  })

  const isSame = (one: ChatRecord) => (other: ChatRecord) => `${other.grant_id}` === `${one.grant_id}`
  const markTaken = (grant: ChatRecord) => messages.change(isSame(grant), (record) => ({ ...record, is_get: 1 }))

  function openRecord(kind: number, datas: ChatRecord) {
    if (RECORDS[kind]) page.openPage(RECORDS[kind], { datas })
  }
  /** The page of a packet or transfer. An own one to a friend counts as opened from then on. */
  function openGrant(record: ChatRecord) {
    const isOwn = (other: ChatRecord) => Number(other.is_self) === 1
    if (side === FRIEND && isOwn(record)) {
      const isIt = isSame(record)
      // The line that the friend took it is newer, and has its number too.
      const places = [isIt, (other: ChatRecord) => isIt(other) && isOwn(other)].map(stored.findLastIndex)
      for (const place of new Set(places)) if (place >= 0) store(place, { is_get: 1 })
      markTaken(record)
    }
    // The line that somebody took a packet goes to the member who sent the packet.
    const own = isKind(record, KIND.takePacket) ? { ...record, is_self: 1 } : record
    openRecord(isKind(record, KIND.transfer) ? KIND.transfer : KIND.packet, own)
  }
  /** Changes a stored message, read anew at once: the hub writes there too. */
  function store(place: number, change: Partial<ChatRecord>) {
    const record = stored.at(place)
    if (record) stored.replace(place, { ...record, ...change })
  }

  return {
    side,
    whom,
    me,
    messages,
    stored,
    draft,
    paying,
    isSlow,
    isHere,
    hear,
    tell,
    wait,
    answered,
    store,
    openGrant,
    /** Hands a message to the hub. Nothing shows before the server has it. */
    send(message: Omit<Outgoing, 'content'> & { content: unknown }) {
      const isText = isKind(message, KIND.text)
      if (isText) count(1)
      if (isPaid(message)) paying.value = message
      // Stored before the hub has the message: the hub may still have to open.
      const unanswered = expectReceipt(stored, message as Outgoing)
      // Its page opens with the answer, over whatever the member would be doing.
      if (isKind(message, KIND.takePacket, KIND.takeTransfer)) wait(UNTIL_TOLD)
      const number = isText && side === FRIEND && pick(whom as Friend, 'mobile')
      const d = {
        ...(!isText && { act: 'send_msg' }),
        ...pick(whom, FOR[side.key]),
        ...number,
        is_self: 1,
        ...message,
        ...(unanswered && { unanswered }),
      }
      if (unanswered) void isKept().then(() => tell('send_msg', { d }))
      else tell('send_msg', { d })
    },
  }
}
