/** Who wants to become a friend or to join a group: the line over which they are answered, and what the page shows. */
import { shallowReactive } from 'vue'
import { LOST, SILENCE } from '../../chat/lost'
import type { Page } from '../../common/page'
import { entriesOf, hasCode } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { phone } from '../../platform/current'
import { actIn, connect, type Frame } from '../../service/chat/connection'
import { befriend, type FriendRequest, forgetAccepted, keepAccepted, settleAccepted } from '../new_friend'
import { type DirectRow, recentFriends } from '../store'

export interface Request extends FriendRequest {
  /** Of who wants to join a group. */
  mark_name?: string
  group_id?: number | string
  group_name?: string
}

/** How many friends of late are shown. */
const MOST = 9

/** Also when the page has closed: its line stays until the answer has come. */
const toast = (text?: string) => text && phone.dialogs.toast(text)

export function useRequests(page: Page) {
  const { after, ended, fire, view } = page
  const shown = shallowReactive({
    requests: undefined as Request[] | undefined,
    /** The connection was lost before they came. */
    isMissed: false,
    recent: recentFriends(MOST) as DirectRow[],
    /** What the server has yet to answer: one at a time, so that each answer has its request. */
    asked: undefined as { request: Request; agrees: boolean } | undefined,
  })

  function answered(frame: Frame) {
    const answer = shown.asked
    shown.asked = undefined
    toast(frame.msg)
    if (answer?.agrees) forgetAccepted()
    if (!hasCode(frame, 0)) return
    if (answer?.agrees && frame.act === 'agree_friends') befriend(answer.request, frame.nick_name, frame.create_time)
    shown.recent = recentFriends(MOST)
    line.start() // the server tells a new connection what still waits
  }
  const acts: Record<string, (frame: Frame) => unknown> = {
    connect: () => line.send({ act: 'new_friends_list' }),
    new_friends_list({ audit_friends, audit_groups }) {
      const friends = entriesOf<Request>(audit_friends)
      shown.requests = [...friends, ...entriesOf<Request>(audit_groups)]
      settleAccepted(friends)
      shown.recent = recentFriends(MOST)
    },
    agree_friends: answered,
    agree_group_member: answered,
  }

  const line = connect(
    page,
    { address: settings.ws0, hello: { socket_type: 0, socket_id: 0 }, again: 1000, onceHeard: true },
    {
      heard(frame) {
        shown.isMissed = false
        actIn(acts, frame)?.(frame)
        left()
      },
      lost() {
        if (shown.asked) toast('连接断开，正在查看是否已提交')
        shown.asked = undefined
        shown.isMissed = !shown.requests
        left()
      },
      isOwed: () => !!shown.asked,
    },
  )

  /** The list of conversations connects again once this page has closed, and needs its line no more. */
  let hasLeft = false
  function left() {
    if (!ended.aborted || view.isOpen || shown.asked || hasLeft) return
    hasLeft = true
    fire('opener', 'reload')
  }
  ended.addEventListener('abort', left)

  /** A line that was lost before the server said anything doesn't come back by itself. */
  function retry() {
    shown.isMissed = false
    line.start()
  }

  return {
    shown,
    retry,
    answer(request: Request, agrees: boolean) {
      if (shown.asked) return
      const { client_id: friends_client_id, group_id } = request
      const act = group_id ? 'agree_group_member' : 'agree_friends'
      if (!line.send({ act, friends_client_id, is_verify: agrees ? 1 : 2, ...(group_id && { group_id }) })) {
        toast(LOST)
        return retry()
      }
      if (agrees && !group_id) keepAccepted(request)
      shown.asked = { request, agrees }
      after(SILENCE, () => shown.asked?.request === request && line.cut())
    },
  }
}
