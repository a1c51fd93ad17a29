/** What the phone keeps of the service chat: a list of conversations, and the messages of each. */
import { entriesOf } from '../../common/reply'
import { getRecord, getStorage, setStorage } from '../../common/storage'
import { phone } from '../../platform/current'

export const OWN = 0
export const RECEIVED = 1
/** Tells that somebody took a packet. */
export const NOTICE = 2

export interface ServiceRecord {
  id: number | string
  /** Text, in which "<br/>" starts a new line, the name of a file, or the greeting of a packet. */
  content: string
  content_type: number | string
  create_time: string
  /** `OWN`, `RECEIVED` or `NOTICE`. */
  is_self: number
  /** The number of a packet, and "1" once the member has taken it. */
  source_id?: number | string
  is_get?: string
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

export function conversationWith({ friends_client_id }: Contact) {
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
