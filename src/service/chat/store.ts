/** What the phone keeps of the service chat: a list of conversations, and the messages of each. */
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { getRecord, getStorage, setStorage } from '../../common/shared/storage'
import { phone } from '../../platform/current'
import type { Manner, Message } from './manner'

export const OWN = 0
export const RECEIVED = 1
/** Tells that somebody took a packet. */
export const NOTICE = 2

export interface ServiceRecord extends Message {
  /** `OWN`, `RECEIVED` or `NOTICE`. */
  is_self: number
}

interface Row {
  friends_client_id: number | string
  content?: string
  content_type?: number | string
  un_read?: number
}

/** With whom the member talks: the page that opens a room hands this over. */
export interface Contact {
  friends_client_id: number | string
  true_name: string
  nick_name?: string
  mobile?: string
  avatar_img?: string
  /** 1: the member serves them; 0: they are the member's superior. */
  is_client: number | string
}

function conversationWith({ friends_client_id }: Contact) {
  const member = getStorage('client_id')
  return {
    messages: phone.store.list<ServiceRecord>(`friends_msg_${member}_${friends_client_id}`),
    /** Changes the row of this conversation, where there is one. */
    changeRow(change: Partial<Row>) {
      const key = `friends_list_${member}`
      const rows = entriesOf<Row>(getRecord(key))
      const isHere = (row: Row) => `${row.friends_client_id}` === `${friends_client_id}`
      if (rows.some(isHere))
        setStorage(key, JSON.stringify(rows.map((row) => (isHere(row) ? { ...row, ...change } : row))))
    },
  }
}

/** How the service chat talks with somebody. */
export function serviceManner(page: Page, contact: Contact, tellsAll = false): Manner<ServiceRecord> {
  const { messages, changeRow } = conversationWith(contact)
  const to = { friends_client_id: contact.friends_client_id, platform_id: 1 }
  changeRow({ un_read: 0 })
  return {
    address: settings.ws1,
    hello: { socket_type: 1, ...to },
    stored: messages,
    fields: 'id content content_type create_time source_id',
    marks: { own: { is_self: OWN }, received: { is_self: RECEIVED }, notice: { is_self: NOTICE } },
    to,
    message: (kind, content) => ({ content_type: `${kind}`, content, ...to, socket_type: 1 }),
    changeRow: ({ content, content_type }) => changeRow({ content, content_type }),
    left: () => page.fire('opener', 'reload'),
    isHere: ({ client_id }) => `${client_id}` === `${contact.friends_client_id}`,
    tellsAll,
    offline: '当前数据有误，不能发送消息',
  }
}
