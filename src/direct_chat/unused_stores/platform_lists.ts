/**
 * No page uses these: the direct chat keeps everything in `../store.ts`.
 *
 * Friends, groups and their chats, kept apart for each chat platform; friends of late are the same for all.
 */
import { entriesOf } from '../../common/server/reply'
import { getStorage, setStorage } from '../../common/shared/storage'
import { phone } from '../../platform/current'

type Id = number | string

/** Adds an entry to a list of the store. A list that is given becomes one entry. */
const arrStorge = (key: string, item: unknown) => phone.store.list(key).push(item)
export const getList = <T>(key: string): T[] => entriesOf<T>(phone.store.list<T>(key).slice(0))

export function platformLists() {
  let client_id = ''
  let platform_id: Id = ''
  const friends = () => `${platform_id}_friendList_${client_id}`
  const groups = () => `${platform_id}_groupList_${client_id}`
  const friendChat = (id: Id) => `${platform_id}_chat${id}_${client_id}`
  const groupChat = (id: Id) => `${platform_id}_groupChat${id}_${client_id}`
  const recent = () => `old_friends_list${client_id}`

  return {
    /** Whose lists they are from now on. */
    init(platform: Id) {
      client_id = getStorage('client_id') ?? ''
      platform_id = platform
    },
    friend_index_list: () => getList(friends()),
    group_index_list: () => getList(groups()),
    friend_chat: (id: Id) => getList(friendChat(id)),
    group_chat: (id: Id) => getList(groupChat(id)),
    add_friend_list: (item: unknown) => arrStorge(friends(), item),
    add_group_list: (item: unknown) => arrStorge(groups(), item),
    add_friend_chat: (id: Id, item: unknown) => arrStorge(friendChat(id), item),
    add_group_chat: (id: Id, item: unknown) => arrStorge(groupChat(id), item),
    set_friend_list: (list: unknown[]) => setStorage(friends(), JSON.stringify(list)),
    set_group_list: (list: unknown[]) => setStorage(groups(), JSON.stringify(list)),
    old_friends_list: () => getList(recent()),
    add_old_friend: (item: unknown) => arrStorge(recent(), item),
  }
}
