/** The member's conversations on the phone: their rows in the list, and the messages of each. */
import { timeOf } from '../../../common/text/server_time'
import { phone } from '../../../platform/current'
import type { LongList } from '../../../platform/host'
import { type ChatRecord, type Conversation, isKind, KIND, pick } from '../../records'
import { FRIEND, type Side } from '../../sides'

/** Messages that are so far apart have a time between them. */
const APART = 180_000

/** `tk` is the member's chat key. */
export function conversationsOf(tk: string) {
  const rows = (side: Side) => phone.store.list<Conversation>(side.rows + tk)
  const messages = (side: Side, key: string) => phone.store.list<ChatRecord>(key + side.messages + tk)

  function row(side: Side, key?: string) {
    const list = rows(side)
    return { list, ...findLast(list, (row) => !!key && row[side.key] === key) }
  }

  function timeBefore(side: Side, key: string, message: Partial<ChatRecord>) {
    const list = messages(side, key)
    const { found: last } = findLast(list, (record) => !isKind(record, KIND.line))
    return (last ? isApart(last, message) : !list.length) ? timeFor(side, message) : undefined
  }

  function changeRow(side: Side, key: string | undefined, change: (row: Conversation) => Conversation) {
    const { list, place, found: old } = row(side, key)
    if (old) list.replace(place, change(old))
  }

  return {
    rows: (side: Side) => rows(side).slice(0),
    messages,

    /** Puts a row in place of the one with the same key. `count` says how many messages are unseen now, of how many before. */
    writeRow(side: Side, from: Partial<Conversation>, count: (unread: number) => number = () => 0) {
      const { list, place, found: old } = row(side, from[side.key])
      const fields = `content content_type create_time is_self msg_id is_frozen ${side.key} ${side.row}`
      // Not every page that writes a row knows the friend's number.
      const known = side === FRIEND && old ? pick(old, 'mobile') : {}
      const next = { ...known, ...pick(from, fields), un_read: count(Number(old?.un_read) || 0) }
      if (place < 0) list.push(next)
      else list.replace(place, next)
    },
    /** Changes a row, if there is one. */
    changeRow,
    /** Once the member has deleted the last message, the row says what was written before it. False when nothing changes. */
    forgetDeleted(side: Side, key: string) {
      const list = messages(side, key)
      const isWritten = (record: ChatRecord) => !isKind(record, KIND.line, KIND.time)
      if (!findLast(list, isWritten).found?.is_ddel) return false
      const { found: last } = findLast(list, (record) => isWritten(record) && !record.is_ddel)
      const said: Conversation = last ? pick(last, side.last) : { content: '', content_type: KIND.text }
      changeRow(side, key, (row) => ({ ...row, ...said }))
      return true
    },

    /** Puts the time before a message that is about to be stored, if one is due. */
    addTime(side: Side, key: string, message: Partial<ChatRecord>) {
      const time = timeBefore(side, key, message)
      if (time) messages(side, key).push(time)
    },
    /** A packet or transfer that was taken, in place of how it was stored. Whose it is in a group stays known. */
    replaceGrant(side: Side, key: string, record: ChatRecord) {
      if (!record.grant_id) return // as texts have none, either
      const list = messages(side, key)
      const { place, found: old } = findLast(list, ({ grant_id }) => `${grant_id}` === `${record.grant_id}`)
      if (old) list.replace(place, { ...pick(old, 'stk'), ...record })
    },
    markRated(side: Side, key: string, score_id: unknown) {
      const list = messages(side, key)
      const { place, found: request } = findLast(list, (record) => `${record.score_id}` === `${score_id}`)
      if (request) list.replace(place, { ...request, is_use: 1 })
    },

    /**
     * Those that aren't stored yet: the server repeats messages as long as it doesn't know that they have arrived.
     * Times and newer messages stand between them, so it looks further back than the batch is long.
     */
    unknown(side: Side, key: string, batch: ChatRecord[]) {
      const known = new Set(
        messages(side, key)
          .slice(-100 - 2 * batch.length)
          .map(identityOf),
      )
      return batch.filter((record) => !record.msg_id || !known.has(identityOf(record)))
    },
    /**
     * Stores what came while the member was away, the oldest first, with times where they are due. `from` has the fields
     * that those take. Gives the last one that somebody wrote.
     */
    addMissed(side: Side, key: string, missed: ChatRecord[], from: object) {
      const list = messages(side, key)
      const written = missed.filter((record) => !isKind(record, KIND.line))
      const [first] = written
      const time = first && timeBefore(side, key, { ...from, create_time: first.create_time })
      const times = new Map(time && [[first, time]])
      written.reduce((last, record) => {
        if (isApart(last, record)) times.set(record, timeFor(side, { ...from, create_time: record.create_time }))
        return record
      }, first)
      // In an empty conversation the time stands before everything, even before lines of the server.
      if (time && !list.length && times.delete(first)) list.push(time)
      list.push(...missed.flatMap((record) => [times.get(record) ?? [], record].flat()))
      return written.at(-1)
    },
  }
}

/** The last record that fits, and its place: -1 when there is none. Reads no more than it has to. */
function findLast<T>(list: LongList<T>, fits: (record: T) => boolean) {
  let found: T | undefined
  const place = list.findLastIndex((record) => {
    if (!record || !fits(record)) return false
    found = record
    return true
  })
  return { place, found }
}

const isApart = (last: Partial<ChatRecord> | undefined, next: Partial<ChatRecord>) =>
  timeOf(next.create_time) - timeOf(last?.create_time) >= APART

/**
 * A message that is sent again has the same number and the same content. A request for a rating has the phone's own
 * content: there the number of the request counts.
 */
const identityOf = (record?: ChatRecord) =>
  JSON.stringify([record?.msg_id, record && isKind(record, KIND.ratingRequest) ? record.score_id : record?.content])

const timeFor = (side: Side, message: Partial<ChatRecord>): ChatRecord => ({
  content_type: KIND.time,
  content: '刚刚',
  create_time: message.create_time ?? '',
  ...pick(message, side.time),
})
