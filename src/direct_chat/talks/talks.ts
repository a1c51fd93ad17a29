/** The list of conversations: its line to the server, and what it shows. */
import { shallowReactive } from 'vue'
import { messageSound } from '../../chat/hub/sound'
import { LOST } from '../../chat/lost'
import { networkInfo } from '../../common/network'
import type { Page } from '../../common/page'
import { idOf } from '../../common/page_ids'
import { entriesOf, hasCode, oneOrMore } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { getStorage } from '../../common/shared/storage'
import { phone } from '../../platform/current'
import { actIn, connect, type Frame } from '../../service/chat/connection'
import { type FriendRequest, isAccepting, settleAccepted } from '../new_friend'
import { addRecentFriend, type DirectRow, FRIEND, GROUP, readRows, writeRow } from '../store'

/** How long after a lost connection a new one is made, in ms. */
const AGAIN = 3000

/** Better than the second generation of mobile networks. */
export const isOnline = () => networkInfo() >= 3

export function useTalks(page: Page) {
  const ring = messageSound()
  const shown = shallowReactive({
    rows: [] as DirectRow[],
    /** How many wait for the member's answer. */
    requests: 0,
  })
  const read = () => {
    shown.rows = [...readRows(FRIEND), ...readRows(GROUP)]
  }
  /**
   * Whether a room is open. It has a line of its own, and there may only be one, so the list must not connect
   * meanwhile.
   */
  const isInRoom = (...others: string[]) => [FRIEND.room, GROUP.room, ...others].some((path) => page.isOpen(idOf(path)))
  let isSignedOut = false
  /** The group that is being made. */
  let made: DirectRow | undefined

  const oneMore = () => {
    shown.requests++
    ring()
  }
  const acts: Record<string, (frame: Frame) => unknown> = {
    connect() {
      line.send({ act: 'all_msg' })
      if (isAccepting()) line.send({ act: 'new_friends_list' })
    },
    new_friends_list({ audit_friends }) {
      settleAccepted(entriesOf<FriendRequest>(audit_friends))
      read()
    },
    all_msg({ count_friends, count_groups, count_new_friends }) {
      for (const row of entriesOf<DirectRow>(count_friends)) writeRow(FRIEND, row)
      for (const row of entriesOf<DirectRow>(count_groups)) writeRow(GROUP, row)
      shown.requests = Number(count_new_friends) || 0
      read()
    },
    one_unread_msg({ count_friends, count_groups }) {
      const [friend, group] = [count_friends, count_groups].map((row) => oneOrMore<DirectRow>(row)[0])
      if (friend) {
        writeRow(FRIEND, friend)
        addRecentFriend(friend)
      } else if (group) writeRow(GROUP, group)
      read()
      ring()
    },
    recv_add_friends: oneMore,
    recv_add_group_member: oneMore,
    create_group({ id, gtk }) {
      if (made) writeRow(GROUP, { ...made, group_id: id, gtk })
      read()
    },
  }
  /** The member hears how these went. */
  const ASKED = ['add_friends', 'add_group_member', 'create_group']

  const line = connect(
    page,
    { address: settings.ws0, hello: { socket_type: 0, socket_id: 0 }, again: AGAIN },
    {
      heard(frame) {
        const isRefused = frame.err_code != null && !hasCode(frame, 0)
        if (isRefused || ASKED.includes(frame.act)) page.toast(frame.msg)
        if (!isRefused) actIn(acts, frame)?.(frame)
        if (frame.act === 'create_group') made = undefined
      },
      lost() {
        if (made) page.toast(LOST)
        made = undefined
      },
      isOwed: () => !!made,
    },
    { waits: true },
  )
  function start() {
    read()
    line.start()
  }
  function startHere() {
    if (!getStorage('public_tk') || !isOnline() || isSignedOut) return
    if (isInRoom()) read()
    else start()
  }
  startHere()
  phone.onNetworkChange(startHere, page.ended)

  const send = (frame: object) => line.send(frame as Frame) || page.toast(LOST)
  page.on('reload', () => {
    isSignedOut = false
    // The `reload` may come late, from a room that still waited for an answer: another page may have the line already.
    if (isInRoom('html/common/chat/new_friends')) read()
    else start()
  })
  page.on('close', line.stop)
  page.on('exit', () => {
    shown.rows = []
    isSignedOut = true
    line.stop()
  })
  page.on('loginSuccess', page.reload)
  page.on('add_friend', ({ data }: { data: object }) => send({ ...data, act: 'add_friends' }))
  page.on('add_group_member', ({ data }: { data: object }) => send({ ...data, act: 'add_group_member' }))
  page.on('create_group', ({ datas }: { datas: DirectRow & { act?: string } }) => {
    const { act: _act, ...group } = datas
    if (send(datas) === true) made = group
  })

  return {
    shown,
    read,
    /** Gives the line up for another page, until that sends `reload`. */
    handOver: line.stop,
  }
}
