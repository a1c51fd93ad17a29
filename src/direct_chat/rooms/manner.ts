/** How the rooms of the direct chat talk: what differs from the service chat, and between friends and groups. */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { getStorage } from '../../common/shared/storage'
import { withUnit } from '../../common/text/amounts'
import { phone } from '../../platform/current'
import { TALK_KIND } from '../../service/chat/kinds'
import type { Manner } from '../../service/chat/manner'
import {
  changeRow,
  type DirectRecord,
  type DirectRow,
  FRIEND,
  LIST_PAGE,
  messagesWith,
  readRows,
  type Side,
  type Whom,
  writeRow,
} from '../store'
import { timeBefore } from './times'

/** How long after a lost connection a new one is made, in ms. */
const AGAIN = 1000
/** Among how many of the newest messages the latest time is looked for. */
const NEAR = 500

const FIELDS = 'id content content_type create_time source_id'
/** How messages with friends and in groups are kept: their fields, and the one that says whose a message is. */
const KEPT_AS = {
  friends_client_id: {
    fields: FIELDS,
    marks: { own: { is_self: 1 }, received: { is_self: 0 }, notice: { is_self: 2 } },
  },
  group_id: {
    fields: `${FIELDS} avatar_img mark_name send_client_id`,
    marks: { own: { self: 1 }, received: { self: 0 }, notice: { self: 2 } },
  },
}

/** The row that a conversation has in the list, but for its last message. */
const rowFields = (side: Side, whom: Whom): DirectRow =>
  side === FRIEND
    ? {
        mark_name: whom.mark_name,
        id: whom.friends_client_id,
        friends_client_id: whom.friends_client_id,
        avatar_img: whom.avatar_img,
      }
    : {
        group_img: whom.group_img,
        group_id: whom.group_id,
        gtk: whom.gtk,
        group_name: whom.group_name,
        is_need_verify: 1,
      }

/** `whom` may change while the room is open: a friend gets another name. */
export function directManner(page: Page, side: Side, whom: Whom): Manner<DirectRecord> {
  const id = whom[side.key]
  const stored = messagesWith(side, id)
  const member = getStorage('client_id')
  changeRow(side, id, (row) => ({ ...row, un_read: 0 }))
  /**
   * Whether the member sees this conversation. When an answer comes late they may have left, or opened the room again.
   */
  function isSeen() {
    const { data } = (phone.pages.find(page.view.id)?.extras ?? {}) as { data?: Whom }
    return `${data?.[side.key]}` === `${id}`
  }

  return {
    address: settings.ws0,
    hello: { socket_type: side.socket_type, socket_id: id },
    again: AGAIN,
    stored,
    ...KEPT_AS[side.key],
    message: (kind, content) =>
      kind === TALK_KIND.text
        ? { content_type: kind, content }
        : { content_type: `${kind}`, content, [side.key]: id, socket_type: side.socket_type },
    changeRow({ content, content_type, create_time }, from) {
      // When an answer comes late, somebody else may have signed in.
      if (getStorage('client_id') !== member) return
      const old = readRows(side).find((row) => `${row[side.key]}` === `${id}`)
      // What the room fetches may be older than what the list knows.
      if (old?.create_time && `${create_time}` < old.create_time) return
      const un_read = isSeen() ? 0 : Number(old?.un_read ?? 0) + Number(from === 'received')
      writeRow(side, { ...rowFields(side, whom), content, content_type, create_time, un_read })
    },
    contentOf({ act, coin, content }: DirectRecord & { act?: string; coin?: number | string }) {
      const coins = `沐辰币${withUnit(coin, '枚')}`
      if (act === 'send_account') return `转账给${whom.mark_name ?? ''},${coins}`
      return act === 'recv_send_account' ? `转账给你${coins}` : content
    },
    timeBefore: (message, first) =>
      timeBefore(stored.slice(Math.max(first, stored.length - NEAR)).filter(Boolean), message),
    left() {
      if (side !== FRIEND) page.fire('opener', 'refreshed')
      page.fire(LIST_PAGE, 'reload')
    },
    tellsAll: true,
  }
}
