/** The chat hub: it holds the only connection to the chat server, and what all its parts share. */
import { shallowReactive } from 'vue'
import { tabNetwork } from '../../common/network'
import type { Page } from '../../common/page'
import { hasCode } from '../../common/server/reply'
import { isLogin, member } from '../../common/server/session'
import { getStorage, setStorage } from '../../common/shared/storage'
import { phone } from '../../platform/current'
import { tellUnknown } from '../coins/unknown'
import { type Directory, emptyDirectory, numbersIn, readDirectory, storeDirectory } from '../directory'
import type { FromHub, ToHub } from '../events'
import type { FriendEntry } from '../friends'
import type { Notice, NoticeContent } from '../notices/notice'
import { type Conversation, type Group, isKind, KIND, type Outgoing } from '../records'
import { putBack, useDraft } from '../room/draft'
import { FRIEND, GROUP, keyOf, SIDES, sideOf } from '../sides'
import { customersKey, staffKey } from '../staff'
import { type ChatSocket, openChatSocket } from './chat_socket'
import { conversationsOf } from './conversations'
import { type Frame, isDone } from './frames'

/** Before the first connection, after one has closed, and after the network has changed. */
const DELAYS = { first: 2000, closed: 4000, network: 2000 }
/** So long a hub that was opened for another page lets it wait for the connection, and looks whether it is still needed. */
const PATIENCE = 10_000
/** A connection can be dead without having closed: one that owes an answer for so long, in ms, is made anew. */
const SILENCE = 20_000
/** So long messages are handled without a pause, in ms. */
const SLICE = 12
const LOST = '连接断开，请重试'
const CHAT_PAGES = 'html/common/chat/'
/** The pages that are told when a message is lost. */
const SENDERS = [FRIEND.room.id, GROUP.room.id, 'html-common-chat-p_friend', 'html-common-chat-p_friend_jjr']

/** Whether a room shows the conversation of a message, or is about to. */
function isOpenRoom(message: Outgoing) {
  const { key, room } = sideOf(message)
  const whom = phone.pages.find(room.id)?.extras.d as Conversation | undefined
  return whom?.[key] === message[key]
}

const isGrant = (message: Outgoing) => isKind(message, KIND.packet, KIND.transfer)

export type Hub = ReturnType<typeof createHub>

export function createHub(page: Page) {
  const network = tabNetwork(page.ended)
  /** What the screen shows, as it was last read from the store. */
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
  /** What to do with each message of the server. */
  const acts: Record<string, (frame: Frame) => unknown> = {}
  /** Messages that the server hasn't acknowledged, by their `app_msg_id`. The connection lives until it has. */
  const sent = new Map<number, Outgoing>()
  /** Pages that wait for an answer, by its act. */
  const askers = new Map<string, string>()
  let tk = ''
  let talks = conversationsOf(tk)

  // ---------------------------------------------------------------- what the phone keeps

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
    shown.rows = SIDES.flatMap((side) => talks.rows(side))
  }

  function readNotice() {
    shown.notice = phone.store.list<Notice>(`sdata_${tk}`).at(-1)?.content
  }

  /** Shows what has changed in the store, and tells the shell how much the member hasn't seen. */
  function draw() {
    shown.rows = SIDES.flatMap((side) => talks.rows(side))
    const unread = shown.rows.filter(({ is_del }) => !is_del).map(({ un_read }) => Number(un_read) || 0)
    showBadge([shown.requests, shown.notices, ...unread].reduce((sum, count) => sum + count, 0))
  }
  const refresh = page.soon(draw)
  const showBadge = (num: number) => page.fire('index', 'setBadge', { num })

  // ---------------------------------------------------------------- the connection

  let socket: ChatSocket | undefined
  /** A connection has opened, and the network has been good enough since. */
  let isConnected = false
  let isOver = false
  let stopWaiting = () => {}

  /** There is one connection, or one that is to come. */
  function startIn(ms: number) {
    stopWaiting()
    stopWaiting = page.after(ms, start)
  }

  function start() {
    const old = socket
    socket = undefined
    old?.close()
    showBadge(0)
    read()
    if (network.value < 3) isConnected = false
    if (network.value < 3 || !isLogin()) return begin()
    const own = openChatSocket(page, {
      heard: receive,
      opened: () => {
        isConnected = true
      },
      isOwed: () => sent.size > 0,
      closed() {
        const unanswered = [...sent.keys()]
        void handling.then(() => {
          lose(unanswered)
          for (const asker of askers.values()) tell(asker, 'is_not_send', { msg: LOST })
          askers.clear()
        })
        if (socket !== own) return
        socket = undefined
        begin()
        if (!isOver) startIn(DELAYS.closed)
      },
    })
    socket = own
  }

  phone.onNetworkChange(() => isConnected || isOver || startIn(DELAYS.network), page.ended)

  /** A session that has run out is renewed, and the connection with it; one that was ended is over. */
  async function heedSession(reply: Frame) {
    if ((await page.heedSession(reply, socket?.tk ?? '')) && isLogin()) startIn(DELAYS.first)
  }

  acts.connect = (reply) => {
    if (!isDone(reply)) return hasCode(reply, 300) || begin()
    shown.planners = Number(reply.data?.lcs) || 0
    shown.brokers = Number(reply.data?.jjr) || 0
    send({ act: 'all_msg' })
    send({ act: 'chat_friends', fids: numbersIn(shown.friends, 'fid') })
    send({ act: 'groups' })
  }

  /** Sends a message. False when the connection is down: then it is lost, which the pages that may wait for the answer are told. */
  function send(frame: Frame, asker = '') {
    const isSent = !!socket?.send(frame)
    if (isSent && asker) askers.set(frame.act, asker)
    if (!isSent && asker && !hasBegun) questions.push(() => send(frame, asker))
    else if (!isSent) tellLost([asker], frame.act === 'send_msg' ? (frame as unknown as Outgoing) : undefined)
    return isSent
  }

  /** Sends what the server has to acknowledge, and keeps it until then. */
  function sendCounted(number: number, message: Outgoing, frame: Frame) {
    sent.set(number, message)
    if (!send(frame)) sent.delete(number)
    page.after(SILENCE, () => sent.get(number) === message && startIn(0))
  }

  /** What wasn't acknowledged when the connection closed. It may have arrived: the member decides. */
  function lose(numbers: number[]) {
    const lost = numbers.flatMap((number) => sent.get(number) ?? [])
    for (const number of numbers) sent.delete(number)
    // Each goes before what is in the field: the oldest last.
    for (const message of lost.reverse()) if (!isGrant(message)) tellLost([], message)
    if (lost.some(isGrant)) tellUnknown()
  }

  /** The pages that may wait for a message hear why it wasn't taken. `d` is the message. */
  function tellLost(askers: string[] = [], d?: Outgoing, msg = LOST) {
    const told = [...SENDERS, ...askers].filter(page.isOpen)
    for (const id of told) tell(id, 'is_not_send', { msg, d })
    // In a room that has closed it waits for the member.
    if (d && isKind(d, KIND.text) && !isOpenRoom(d)) putBack(useDraft(talks.messages(sideOf(d), keyOf(d))), d.content)
    if (told.length) return
    if (page.ended.aborted) phone.dialogs.toast(msg)
    else page.toast(msg)
  }

  // ---------------------------------------------------------------- messages of the server, one after another

  const frames: Frame[] = []
  let isHandling = false
  /** Ends when every message that has come is done with. */
  let handling = Promise.resolve()

  function receive(frame: Frame) {
    frames.push(frame)
    if (!isHandling) handling = handle()
  }
  async function handle() {
    isHandling = true
    await breathe()
    let began = performance.now()
    for (let next = frames.shift(); next; next = frames.shift()) {
      // Nobody has to read what the phone puts right by itself.
      if (hasCode(next, 300)) next.msg = LOST
      askers.delete(next.act)
      try {
        const done = Object.hasOwn(acts, next.act) && acts[next.act](next)
        if (done instanceof Promise) await done
        if (hasCode(next, 100) || hasCode(next, 300)) await heedSession(next)
      } catch (error) {
        console.error(`The chat could not handle ${next.act}.`, error)
      }
      // The last answer to what is asked at first.
      if (next.act === 'groups') {
        shown.state = 'told'
        begin()
      }
      refresh()
      if (performance.now() - began < SLICE) continue
      await breathe()
      began = performance.now()
    }
    isHandling = false
  }

  let goOn = () => {}
  page.ended.addEventListener('abort', () => goOn())
  /** The member is closing the app, or comes back to one that the browser has kept. */
  let isEnding = false
  for (const event of ['pagehide', 'pageshow'])
    addEventListener(
      event,
      () => {
        isEnding = event === 'pagehide'
        goOn()
      },
      { signal: page.ended },
    )
  /** Lets the member use the phone. One who leaves isn't waited for: what isn't stored now comes no second time. */
  const breathe = () =>
    new Promise<void>((done) => {
      goOn = done
      if (isEnding || page.ended.aborted) done()
      else page.after(0, done)
    })

  // ---------------------------------------------------------------- other pages

  /** The first connection has brought everything, or has failed. */
  let hasBegun = false
  /** What pages want to know meanwhile. */
  const questions: (() => void)[] = []
  /** A hub that was opened for another page hears nothing before. */
  let early: (() => void)[] | undefined = page.view.isShown ? undefined : []
  function begin() {
    if (hasBegun) return
    hasBegun = true
    if (shown.state === 'waiting') shown.state = 'missed'
    const waiting = [...questions.splice(0), ...(early ?? [])]
    early = undefined
    for (const act of waiting) act()
  }

  function hear<E extends keyof ToHub>(event: E, act: (payload: ToHub[E]) => void) {
    page.on(event, (payload) => {
      if (early) early.push(() => act(payload))
      else act(payload)
    })
  }
  /** Once no page needs it any more, and the member hasn't come to see it. */
  function leave() {
    const isNeeded = sent.size || page.view.isShown || phone.pages.all().some(({ path }) => path.startsWith(CHAT_PAGES))
    if (!isNeeded) page.closePage()
  }
  const tell = <E extends keyof FromHub>(id: string, event: E, payload: FromHub[E]) => page.fire(id, event, payload)

  hear('notice_deleted', readNotice)
  page.on('close', () => {
    isOver = true
    stopWaiting()
    socket?.send({ act: 'close' })
    socket?.close()
  })
  for (const event of ['reload', 'loginSuccess']) {
    page.on(event, () => {
      showBadge(0)
      page.reload()
    })
  }

  return {
    page,
    shown,
    acts,
    get tk() {
      return tk
    },
    get talks() {
      return talks
    },
    refresh,
    breathe,
    send,
    sendCounted,
    sent,
    tellLost,
    hear,
    tell,
    /** Runs at once, or when the first connection has brought everything. */
    onceBegun: (act: () => void) => (hasBegun ? act() : questions.push(act)),
    /** Again, because the member wants it. */
    connect() {
      shown.state = 'waiting'
      hasBegun = false
      startIn(0)
      page.after(PATIENCE, begin)
    },
    start() {
      read()
      startIn(early ? 0 : DELAYS.first)
      page.after(PATIENCE, begin)
      if (early) page.repeat(PATIENCE, leave)
    },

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
