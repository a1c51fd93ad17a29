import { member } from '../common/server/session'
import { type Directory, readDirectory } from './directory'
import type { Friend } from './records'

/** A friend, as the server lists them. */
export interface FriendEntry extends Friend {
  /** The server's number of this friendship. */
  fid: number
  create_time?: string
  is_del?: number
}

/** The friends, as the chat hub keeps them on the phone. */
export const friendIndex = (): Directory<FriendEntry> => readDirectory(`all_friends${member()?.friends_tk}`)
