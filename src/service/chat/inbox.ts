/** What comes in: the phone keeps and shows each message once, after the time that is due before it. */
import { pick } from '../../chat/records'
import { useMessages } from '../../chat/room/messages'
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { random } from '../../common/text/random'
import { phone } from '../../platform/current'
import type { Frame } from './connection'
import { isTalkKind, TALK_KIND } from './kinds'
import type { Manner, Message, Side } from './manner'

/** Nobody checks what is sent: a record in place of a text is empty. */
const readable = <R extends object>(message: R) =>
  Object.fromEntries(
    Object.entries(message).map(([name, value]) => [name, value && typeof value === 'object' ? '' : value]),
  ) as R

/** `kept` hears of each message that the phone has now. */
export function createInbox<R extends Message>(page: Page, manner: Manner<R>, kept: () => void) {
  const { stored, fields, marks, contentOf, timeBefore, isHere } = manner
  const messages = useMessages(stored, { soon: page.soon, size: 31, isHidden: (record) => !record })
  const opened = stored.length
  let arrived: () => unknown = () => {}

  const isLate = (message: R) => phone.system === 'ios' && isTalkKind(message, TALK_KIND.clip)

  /** What somebody says now stands after its time, if that is due. */
  function said(side: Side) {
    return (frame: Frame) => {
      if (side === 'received' && isHere && !isHere(frame)) return
      const heard = [frame as unknown as R]
      const news = side === 'own' ? heard.map(readable) : unknown(heard)
      const [message] = news
      const first = messages.parts.value[0]?.[0]?.place ?? opened
      const time = message && !isLate(message) && timeBefore?.(message, first)
      if (time) add(time)
      keep(side, news)
      if (side === 'own') arrived()
    }
  }

  /**
   * By this a message is known again when the server repeats it. Coins count by their number and clips by their file,
   * because their content may be stored differently.
   */
  const identityOf = (message?: R) =>
    [message?.id, Number(message?.content_type), message?.source_id ?? message?.file_name ?? message?.content].join('/')

  /**
   * Those that aren't stored yet: the server repeats messages as long as it doesn't know that they have arrived. Times
   * and newer messages stand between them, so it looks further back than there are news.
   */
  function unknown(news: R[]) {
    const known = new Set(stored.slice(-100 - 2 * news.length).map(identityOf))
    return news.map(readable).filter((message) => message.id == null || !known.has(identityOf(message)))
  }

  function keep(side: Side, news: R[]) {
    const last = news.at(-1)
    if (last) manner.changeRow(last, side)
    const records = news.map((one) => {
      const record = { ...pick(one, fields), ...marks[side] } as R
      return contentOf ? { ...record, content: contentOf(one) } : record
    })
    add(...records.filter((record) => !isLate(record)))
    // Meanwhile the server may have sent it again.
    for (const clip of records.filter(isLate)) void download(clip).then((one) => add(...unknown([one])))
  }
  function add(...records: R[]) {
    if (records.length) stored.push(...records)
    messages.newer()
    kept()
  }

  return {
    messages,
    said,
    unknown,
    keep,
    /** What follows when the server has what the member sent. */
    onArrival(then: () => unknown) {
      arrived = then
    },
  }
}

/**
 * iPhones play clips from files only. What can't be fetched stays where it was. Two clips may have one name on the server,
 * each in a folder of its own.
 */
async function download<R extends Message>(clip: R): Promise<R> {
  const path = `_downloads/video/${random(12)}-${`${clip.content}`.split('/').at(-1)}`
  try {
    const answer = await phone.call({ url: pictureUrl(clip.content) })
    if (answer.status !== 200) return clip
    await phone.files.write(path, await answer.blob())
    return { ...clip, content: path, file_name: clip.content }
  } catch {
    return clip
  }
}
