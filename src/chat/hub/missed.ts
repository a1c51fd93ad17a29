/** What came while the member was away: notices of the platform, requests, and the messages of each conversation. */
import { entriesOf } from '../../common/server/reply'
import { getStorage, setStorage } from '../../common/shared/storage'
import { phone } from '../../platform/current'
import type { Notice } from '../notices/notice'
import { type ChatRecord, isKind, KIND } from '../records'
import { findAnswer } from '../requests'
import { FRIEND, GROUP, keyOf, type Side } from '../sides'
import type { Hub } from './core/hub'
import { openRoom } from './open_room'
import { isDone } from './server/frames'

/** The key of the conversation that a room shows. */
const openIn = (side: Side) => (openRoom(side)?.extras.d as Batch | undefined)?.[side.key]

/** How many messages are stored at once. In between the member can use the phone. */
const STEP = 500

/** The messages of one conversation, oldest first, beside what its row shows. */
interface Batch {
  ftk?: string
  gtk?: string
  data: (ChatRecord & { id?: number | string })[]
}

export function catchUp(hub: Hub, ring: () => void) {
  // Notices and request counts are handled before the check for success, so they count even when
  // the reply isn't done. Messages follow one conversation at a time, friends before groups, with
  // a single ring at the end.
  hub.acts.all_msg = async (reply) => {
    const stored = phone.store.list<Notice>(`sdata_${hub.tk}`)
    // Notices are compared as JSON text with the last 100 stored, so a repeat with its fields in
    // another order would pass as new.
    const known = new Set(stored.slice(-100).map((notice) => JSON.stringify(notice)))
    const sent = entriesOf<Notice>(reply.sdata)
    const notices = sent.filter((notice) => !known.has(JSON.stringify(notice)))
    if (notices.length) stored.push(...notices)
    // Repeats are taken off the server's count: with `scount` 5, four sent and three of them new,
    // 5 - (4 - 3) gives 4. That is added to the stored count, and the result is never below zero.
    const count = Math.max(0, (Number(reply.scount) || 0) - (sent.length - notices.length))
    hub.shown.notice = notices.at(-1)?.content ?? hub.shown.notice
    hub.shown.notices = (Number(getStorage(`scount_${hub.tk}`)) || 0) + count
    setStorage(`scount_${hub.tk}`, hub.shown.notices)
    // Without either count the number of requests stays as it is. If one is present, the other
    // counts as 0.
    if (reply.fcount != null || reply.gcount != null)
      hub.setRequests((Number(reply.fcount) || 0) + (Number(reply.gcount) || 0))
    if (!isDone(reply)) return

    for (const batch of entriesOf<Batch>(reply.fdata)) await keep(FRIEND, batch)
    for (const batch of entriesOf<Batch>(reply.gdata)) await keep(GROUP, batch)
    ring()
  }

  async function keep(side: Side, { data, ...batch }: Batch) {
    const missed = entriesOf<Batch['data'][number]>(data).map((record) => ({
      ...record,
      is_self: 0,
      msg_id: record.id,
      ...(isKind(record, KIND.packet, KIND.transfer) && { is_get: 0 }),
    }))
    const early = hub.inbox.earlyIn(keyOf(batch))
    // Ids are compared as strings, since the server's `id` may be a number or a string.
    const records = hub.talks.unknown(side, keyOf(batch), missed).filter(({ msg_id }) => !early.has(`${msg_id}`))
    findAnswer(hub.tk, { [side.key]: keyOf(batch) }, records)
    // 1200 records go in as 500, 500 and 200, with a pause before the second and third step.
    for (let start = 0; start < records.length; start += STEP) {
      if (start) await hub.inbox.breathe()
      keepStep(side, batch, records.slice(start, start + STEP))
    }
  }

  function keepStep(side: Side, batch: Omit<Batch, 'data'>, records: ChatRecord[]) {
    const key = keyOf(batch)
    const last = hub.talks.addMissed(side, key, records, batch)
    if (!last) return
    const row = { ...batch, ...last, [side.key]: key }
    // Asked anew for each step, because the member may open or leave the room during a pause.
    // Unread grows by the step's length, so the steps add up to the whole.
    const isRead = openIn(side) === key
    hub.talks.writeRow(side, row, (unread) => (isRead ? 0 : unread + records.length))
    if (isRead) hub.tell(side.room.id, 'get_one_msg', { change_data: { ...row, un_read: 0 } })
  }
}
