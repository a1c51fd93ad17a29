/** Requests to become friends or to join a group: the member's own, and those that wait for their answer. */
import { entriesOf } from '../../../common/server/reply'
import type { PendingRequest } from '../../events'
import { pick } from '../../records'
import { keepRequest, type OwnRequest, WAITING } from '../../requests'
import type { Hub } from '../core/hub'
import { type Frame, isDone } from '../server/frames'
import { type Answer, takeAnswers } from './answers'
import { askFriends } from './friends'
import { askGroups } from './groups'

const pendingIn = (reply: Frame) => [reply.f_lst, reply.m_lst].flatMap((list) => entriesOf<PendingRequest>(list))

export function requestActs(hub: Hub) {
  const { acts, page, send, shown } = hub

  const keepOwn = (reply: Frame, to: Partial<OwnRequest>, names: string) =>
    keepRequest(hub.tk, { ...(pick(reply, `${names} create_time`) as unknown as OwnRequest), ...to, is_add: WAITING })

  /** The member has answered a request. `askAgain` fetches the friends or groups, among which somebody may be new. */
  const answering = (askAgain: () => unknown): Answer => ({
    done() {
      hub.setRequests(shown.requests - 1)
      askAgain()
    },
    // It may have been answered on another phone: then fewer wait, too.
    refused() {
      const answered = (reply: Frame) => isDone(reply) && hub.setRequests(pendingIn(reply).length)
      send({ act: 'new_friends' }, { answered })
      askAgain()
    },
  })
  takeAnswers(hub, {
    add_friends: { done: (reply, { ftk }) => keepOwn(reply, { ftk }, 'mark_name avatar_img') },
    add_member: { done: (reply, { gtk }) => keepOwn(reply, { gtk }, 'group_name group_img') },
    agree_friends: answering(() => askFriends(hub)),
    agree_member: answering(() => askGroups(hub)),
  })

  /** The page shows what the server knows now. */
  function show(reply: Frame) {
    page.stopWaiting()
    if (!isDone(reply)) return page.openPage('html/common/chat/new_friend', { data: [], refusal: reply.msg })
    const data = pendingIn(reply)
    // Somebody who has asked twice was counted twice, but stands in the list once.
    hub.setRequests(data.length)
    page.openPage('html/common/chat/new_friend', { data })
  }
  acts.new_friends = show
  page.on('is_not_send', ({ msg }) => {
    page.stopWaiting()
    page.toast(msg)
  })

  return {
    /** Until the answer is there the member can do nothing else: its page would open over whatever they do. */
    openRequests() {
      page.startWaiting()
      send({ act: 'new_friends' }, { asker: page.view.id, answered: show })
    },
  }
}
