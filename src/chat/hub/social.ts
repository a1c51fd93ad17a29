/** Friends, requests and groups: passes on what pages ask for, and does with each reply what stands in a table. */
import { entriesOf, isAboutSession } from '../../common/server/reply'
import { type Directory, directoryOf, entriesIn, merged, numbersIn } from '../directory'
import type { GroupMember, PendingRequest, ToHub } from '../events'
import type { FriendEntry } from '../friends'
import { type ChatRecord, type Conversation, type Group, KIND, pick } from '../records'
import { keepRequest, type OwnRequest, WAITING } from '../requests'
import { FRIEND, GROUP } from '../sides'
import { forgetTyped } from '../typed'
import type { Hub } from './hub'
import { OPERATIONS } from './operations'
import { type Frame, isDone } from './server/frames'

interface Answer {
  /** Whether the member is told `msg`. Default: always. */
  tells?: 'refusals' | 'never'
  /** What a success changes. `sent` is what it answers. */
  done?: (reply: Frame, sent: Frame) => unknown
  /** After a refusal. What the member sees may be over: asks how it is now. */
  refused?: (sent: Frame) => unknown
  /** The page that waits for a success. */
  waits?: string
  /** The pages that get the reply, whatever it says, by an event named like the act. */
  to?: string[]
  /** What they get. Default: `{ d: reply }`. */
  payload?: (reply: Frame) => unknown
}

const GROUP_PAGE = 'html-common-chat-new_gdetail'
const ALL_MEMBERS = 'html-common-chat-all_gmember'
/** The same page of the direct chat, which invites over this connection, too. */
const DIRECT_GROUP_PAGE = 'html-common-chat-group_info'
const asWhole = (reply: Frame): unknown => ({ d: reply })

export function socialActs(hub: Hub) {
  const { acts, hear, page, shown, send } = hub

  for (const [event, { act, fields, asker, title }] of Object.entries(OPERATIONS)) {
    hear(event as keyof ToHub, (given) =>
      send({ act, ...(fields as ((given: unknown) => object) | undefined)?.(given) }, { asker, title }),
    )
  }

  const askGroups = () => send({ act: 'groups' })
  const askFriends = (fids: unknown = numbersIn(shown.friends, 'fid', ''), more = {}) =>
    send({ act: 'chat_friends', fids, ...more })

  /** Who is no friend any more, as the other side has ended it, goes with the conversation. */
  const askForGone = ({ ftk }: Frame) =>
    send(
      { act: 'chat_friends', fids: 0 },
      {
        answered(reply) {
          acts.chat_friends(reply, { act: 'chat_friends', fids: 0 })
          if (isDone(reply) && !entriesIn(shown.friends).some((entry) => entry.ftk === ftk)) hideFriend(ftk)
        },
      },
    )
  const hideFriend = (ftk: string) => hub.talks.changeRow(FRIEND, ftk, () => ({ ftk, is_del: 1 }))

  /** Gives the server's number of the friendship. */
  function removeFriend(ftk: string) {
    const friend = entriesIn(shown.friends).find((entry) => entry.ftk === ftk)
    const without = Object.entries(shown.friends).map(([letter, all]) => [letter, all.filter((one) => one !== friend)])
    hub.setFriends(Object.fromEntries(without))
    return friend?.fid ?? ''
  }

  function keepGroups(groups: Directory<Group>) {
    hub.setGroups(groups)
    const keys = new Set(entriesIn(groups).map(({ gtk }) => `${gtk}`))
    for (const { gtk, is_del } of hub.talks.rows(GROUP)) if (!is_del && !keys.has(`${gtk}`)) hide(gtk)
  }
  const changeGroup = (gtk: string, fields: Partial<Conversation>) =>
    hub.talks.changeRow(GROUP, gtk, (row) => ({ ...row, ...fields }))
  const hide = (gtk?: string) => changeGroup(`${gtk}`, { is_del: 1 })

  const keepOwn = (reply: Frame, to: Partial<OwnRequest>, names: string) =>
    keepRequest(hub.tk, { ...(pick(reply, `${names} create_time`) as unknown as OwnRequest), ...to, is_add: WAITING })

  /** The member has answered a request; what that has changed is fetched. */
  const answered = (refresh: () => unknown) => () => {
    hub.setRequests(shown.requests - 1)
    refresh()
  }

  const waitingIn = (reply: Frame) => [reply.f_lst, reply.m_lst].flatMap((list) => entriesOf<PendingRequest>(list))
  /** It may have been answered on another phone, which has made a friend or a member. */
  const recount = (refresh: () => unknown) => () => {
    const answered = (reply: Frame) => isDone(reply) && hub.setRequests(waitingIn(reply).length)
    send({ act: 'new_friends' }, { answered })
    refresh()
  }

  const ANSWERS: Record<string, Answer> = {
    add_friends: { done: (reply, { ftk }) => keepOwn(reply, { ftk }, 'mark_name avatar_img') },
    add_member: { done: (reply, { gtk }) => keepOwn(reply, { gtk }, 'group_name group_img') },
    new_friends: { tells: 'never' },
    agree_friends: { done: answered(() => askFriends()), refused: recount(() => askFriends()) },
    agree_member: { done: answered(askGroups), refused: recount(askGroups) },

    chat_friends: {
      tells: 'never',
      done({ data }, { fids, u_type }) {
        const friends = directoryOf<FriendEntry>(data)
        // Who asks without naming any gets them all.
        const isWhole = data && (fids === 0 || fids === '') && !u_type
        hub.setFriends(isWhole ? friends : merged(shown.friends, friends, 'ftk'))
      },
    },
    del_friends: {
      done(_reply, { ftk }) {
        removeFriend(ftk)
        hideFriend(ftk)
      },
      refused: askForGone,
    },
    edit_fmark: {
      done(_reply, { ftk, mark }) {
        hub.talks.changeRow(FRIEND, ftk, (row) => ({ ...row, mark_name: mark }))
        // Under its new name it may belong to another letter.
        askFriends(removeFriend(ftk), { u_type: 1 })
      },
      refused: () => askFriends(0),
    },
    is_friends: { tells: 'refusals', to: ['html-common-chat-card_detail'] },

    create_group: { done: askGroups },
    edit_ginfo: {
      done(_reply, { act: _act, gtk, ...changed }) {
        changeGroup(gtk, changed as Partial<Conversation>)
        askGroups()
      },
      refused: askGroups,
    },
    edit_gmark: { refused: askGroups },
    edit_gnotice: { done: (_reply, { gtk, notice }) => changeGroup(gtk, { group_notice: notice }), refused: askGroups },
    exit_group: {
      done(_reply, { gtk }) {
        hide(gtk)
        askGroups()
      },
      refused: askGroups,
    },
    dismiss_group: {
      done(_reply, { gtk }) {
        hide(gtk)
        askGroups()
      },
      refused: askGroups,
    },
    members: {
      tells: 'refusals',
      waits: GROUP_PAGE,
      done({ data, is_owner }) {
        for (const id of [GROUP_PAGE, ALL_MEMBERS])
          hub.tell(id, 'get_members', { datas: entriesOf<GroupMember>(data), is_owner })
      },
      refused: askGroups,
    },
    del_member: {},
    non_member: {
      tells: 'refusals',
      to: ['html-common-chat-invitation_group'],
      payload: ({ data }) => ({ datas: data }),
    },
    invite_member: {
      tells: 'refusals',
      done() {
        page.fire(GROUP_PAGE, 'reload')
        page.fire(DIRECT_GROUP_PAGE, '_load')
      },
    },
    member_info: {
      tells: 'refusals',
      to: ['html-common-chat-new_members', 'html-common-chat-new_gmember'],
      payload: (reply) => reply,
    },

    get_group_info: { tells: 'never', to: ['html-common-chat-face_to_addg'] },
    ftf_add_group: { tells: 'never', to: ['html-common-chat-face_to_addg'] },
    get_group_num: { tells: 'never', to: ['html-common-chat-face_to_face'] },
    ftf_bgroup: {
      tells: 'never',
      done({ data }) {
        const line = { ...data, content_type: KIND.met } as ChatRecord
        hub.talks.messages(GROUP, data.gtk).push(line)
        hub.talks.writeRow(GROUP, line as Conversation)
      },
      to: ['html-common-chat-face_to_face'],
    },
  }

  for (const [act, { tells, done, refused, waits, to = [], payload = asWhole }] of Object.entries(ANSWERS)) {
    acts[act] = (reply, sent = { act }) => {
      const isAccepted = isDone(reply)
      if (!tells || (tells === 'refusals' && !isAccepted)) hub.say(reply.msg)
      if (isAccepted) forgetTyped(sent)
      if (isAccepted) done?.(reply, sent)
      else if (waits) hub.tell(waits, 'send_over', undefined)
      if (!isAccepted && !isAboutSession(reply)) refused?.(sent)
      for (const id of to) page.fire(id, act, payload(reply))
    }
  }

  /** Groups count whatever else the answer says; that there are none only counts when it is no refusal. */
  acts.groups = (reply) => {
    const groups = directoryOf<Group>(reply.data)
    if (reply.data && (isDone(reply) || entriesIn(groups).length)) keepGroups(groups)
  }

  /** Who waits for the member's answer is asked for each time; the page shows what the server knows now. */
  function showRequests(reply: Frame) {
    page.stopWaiting()
    if (!isDone(reply)) return page.openPage('html/common/chat/new_friend', { data: [], refusal: reply.msg })
    const data = waitingIn(reply)
    // Who asks twice rings twice, and waits once.
    hub.setRequests(data.length)
    page.openPage('html/common/chat/new_friend', { data })
  }

  acts.new_friends = showRequests
  /** Until they have come the member can do nothing else, over which their page would open. */
  function openRequests() {
    page.startWaiting()
    send({ act: 'new_friends' }, { asker: page.view.id, answered: showRequests })
  }
  page.on('is_not_send', ({ msg }) => {
    page.stopWaiting()
    page.toast(msg)
  })

  /** Opens the room of a friend; the page that asks for it has closed other rooms. */
  hear('chat_f', ({ ftk }) => {
    const friend = entriesIn(shown.friends).find((entry) => entry.ftk === ftk)
    if (friend) page.after(100, () => page.openPage(FRIEND.room.path, { d: friend, is_send_score: 0 }))
  })

  return { openRequests }
}
