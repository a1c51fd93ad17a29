import { entriesOf } from '../common/reply'
import { member } from '../common/session'
import { getRecord } from '../common/storage'

/** A friend, as the server lists them. */
export interface Friend {
  /** The server's number of this friendship. */
  fid: number
  /** The friend's chat key. */
  ftk: string
  /** The member's own name for the friend: what every list shows. */
  mark_name: string
  nick_name: string
  true_name: string
  avatar_img: string
  area: string
  mobile: string
  platform_id: number
}

/** The friends by letter, "A" to "Z" and "#", as the chat hub keeps them on the phone. */
export function friendIndex(): Record<string, Friend[]> {
  const stored = getRecord<Record<string, unknown>>(`all_friends${member()?.friends_tk}`) ?? {}
  return Object.fromEntries(Object.entries(stored).map(([letter, friends]) => [letter, entriesOf<Friend>(friends)]))
}
