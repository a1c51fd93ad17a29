/** What the hub shows: what the phone keeps of the member's chats, as it was last read from the store. */
import { shallowReactive } from 'vue'
import type { Page } from '../../../common/page'
import { isLogin, member } from '../../../common/server/session'
import { getStorage, setStorage } from '../../../common/shared/storage'
import { phone } from '../../../platform/current'
import { type Directory, emptyDirectory, numbersIn, readDirectory, storeDirectory } from '../../directory'
import type { FriendEntry } from '../../friends'
import type { Notice, NoticeContent } from '../../notices/notice'
import type { Conversation, Group } from '../../records'
import { SIDES } from '../../sides'
import { customersKey, staffKey } from '../../staff'
import { conversationsOf } from './conversations'

export function createShown(page: Page) {
  const shown = shallowReactive({
    member: member(),
    rows: [] as Conversation[],
    /** Whether the server has told what came while the member was away. */
    state: 'waiting' as 'waiting' | 'told' | 'missed',
    groups: {} as Directory<Group>,
    friends: {} as Directory<FriendEntry>,
    /** The newest notice of the platform, and how many the member hasn't seen. */
    notice: undefined as NoticeContent | undefined,
    notices: 0,
    /** Who waits for the member's answer. */
    requests: 0,
    /** How many planners and brokers the member has to do with, and whether the phone knows them yet. */
    planners: 0,
    brokers: 0,
    hasStaff: false,
  })
  let tk = ''
  let talks = conversationsOf(tk)

  /** Reads what is stored for the member who is signed in; after a sign-in the directories begin empty. */
  function read() {
    shown.member = member()
    if (!isLogin() || !shown.member) return
    tk = shown.member.friends_tk
    talks = conversationsOf(tk)
    if (getStorage('first_new_allf') !== '1' || !getStorage(`all_friends${tk}`)) {
      setStorage('first_new_allf', '1')
      const keys = [`all_friends${tk}`, ...[1, 2, 3].map((platform) => customersKey(tk, platform))]
      for (const key of keys) storeDirectory(key, emptyDirectory())
    }
    shown.friends = readDirectory(`all_friends${tk}`)
    shown.groups = readDirectory(`all_group${tk}`)
    shown.hasStaff = !!getStorage(staffKey(tk, 1)) || numbersIn(readDirectory(customersKey(tk, 1)), 'sid') !== 0
    readNotice()
    shown.notices = Number(getStorage(`scount_${tk}`)) || 0
    readRows()
  }
  function readNotice() {
    shown.notice = phone.store.list<Notice>(`sdata_${tk}`).at(-1)?.content
  }
  function readRows() {
    shown.rows = SIDES.flatMap((side) => talks.rows(side))
  }

  const showBadge = (num: number) => page.fire('index', 'setBadge', { num })

  return {
    shown,
    get tk() {
      return tk
    },
    get talks() {
      return talks
    },
    read,
    readNotice,
    /** Shows what has changed in the store, and tells the shell how much the member hasn't seen. */
    refresh: page.soon(() => {
      readRows()
      const unread = shown.rows.filter(({ is_del }) => !is_del).map(({ un_read }) => Number(un_read) || 0)
      showBadge([shown.requests, shown.notices, ...unread].reduce((sum, count) => sum + count, 0))
    }),
    clearBadge: () => showBadge(0),

    setFriends(friends: Directory<FriendEntry>) {
      shown.friends = friends
      storeDirectory(`all_friends${tk}`, friends)
    },
    setGroups(groups: Directory<Group>) {
      shown.groups = groups
      storeDirectory(`all_group${tk}`, groups)
    },
    setRequests(count: number) {
      shown.requests = Math.max(0, count)
      setStorage('chat_count', shown.requests)
    },
  }
}

export type Shown = ReturnType<typeof createShown>
