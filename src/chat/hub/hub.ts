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
/** It was on its way: who sends it again may send it twice. */
const UNSURE = '连接断开，不确定消息是否已发出'
const CHAT_PAGES = 'html/common/chat/'
/** The pages that are told when a message is lost. */
const SENDERS = [FRIEND.room.id, GROUP.room.id, 'html-common-chat-p_friend', 'html-common-chat-p_friend_jjr']

/** Whether a room shows the conversation of a message, or is about to. */
function isOpenRoom(message: Outgoing) {
  const { key, room } = sideOf(message)
  const whom = phone.pages.find(room.id)?.extras.d as Conversation | undefined
  return whom?.[key] === message[key]
}

/** What goes with a message to the server that it answers. */
interface Errand {
  /** The page that waits for the answer: it is told when that is lost. */
  asker?: string
  /** What it changes, in the member's words. When the answer is lost, nobody knows whether it has. */
  title?: string
  /** Takes the answer, in place of what `acts` has for it. */
  answered?: (reply: Frame) => unknown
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
  /** What to do with each message of the server, and with what it answers. */
  const acts: Record<string, (frame: Frame, answered?: Frame) => unknown> = {}
  /** Messages that the server hasn't acknowledged, by their `app_msg_id`. */
  const sent = new Map<number, Outgoing>()
  /** All else that it has yet to answer, oldest first: it answers what is alike in the order in which it was sent. */
  let asked: (Errand & { frame: Frame })[] = []
  /** The connection lives until nobody has to wonder what became of something. */
  const isOwed = () => sent.size > 0 || asked.some(({ title }) => title)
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
      isOwed,
      closed() {
        const unanswered = [...sent.keys()]
        const errands = asked
        void handling.then(() => {
          release()
          lose(unanswered)
          doubt(errands.filter((errand) => asked.includes(errand)))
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
    early ??= []
    page.after(SILENCE, release)
    send({ act: 'all_msg' })
    send({ act: 'chat_friends', fids: isInDoubt ? 0 : numbersIn(shown.friends, 'fid') })
    send({ act: 'groups' })
    isInDoubt = false
    for (const act of refused.splice(0)) act()
  }

  /** Sends a message. False when the connection is down: then it is lost, which the pages that may wait for the answer are told. */
  function send(frame: Frame, errand: Errand = {}) {
    const { asker = '', title, answered } = errand
    const isSent = !!socket?.send(frame)
    if (isSent && frame.act !== 'send_msg') {
      const one = { ...errand, frame }
      asked.push(one)
      if (title || answered) page.after(SILENCE, () => asked.includes(one) && startIn(0))
    }
    if (!isSent && asker && !hasBegun) questions.push(() => send(frame, errand))
    else if (!isSent) tellLost([asker], frame.act === 'send_msg' ? (frame as unknown as Outgoing) : undefined)
    return isSent
  }

  /** Something may have changed at the server without an answer: the next connection fetches all friends anew. */
  let isInDoubt = false
  /** What wasn't answered when the connection closed. */
  function doubt(errands: typeof asked) {
    asked = asked.filter((errand) => !errands.includes(errand))
    for (const { asker, title } of errands) if (asker) tell(asker, 'is_not_send', { msg: title ? '' : LOST })
    const titles = errands.flatMap(({ title }) => title ?? [])
    isInDoubt ||= titles.length > 0 || errands.some(({ frame }) => frame.fids === 0)
    if (!titles.length) return
    void phone.dialogs.alert({
      text: `连接断开，不确定是否成功：${titles.join('、')}。请在重新连接后查看，不要重复提交`,
    })
  }

  /** What an expired session has refused, and what can go out again by itself once it is renewed. */
  const refused: (() => void)[] = []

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
    for (const message of lost.reverse())
      if (!isGrant(message)) tellLost([], message, isKind(message, KIND.takePacket, KIND.takeTransfer) ? LOST : UNSURE)
    for (const grant of lost.filter(isGrant)) tell(sideOf(grant).room.id, 'coins_sent', {})
    if (lost.some(isGrant)) tellUnknown()
  }

  /** The pages that may wait for a message hear why it wasn't taken. `d` is the message. */
  function tellLost(askers: string[] = [], d?: Outgoing, msg = LOST) {
    const told = [...new Set([...SENDERS, ...askers])].filter(page.isOpen)
    for (const id of told) tell(id, 'is_not_send', { msg, d })
    // In a room that has closed it waits for the member.
    if (d && isKind(d, KIND.text) && !isOpenRoom(d)) putBack(useDraft(talks.messages(sideOf(d), keyOf(d))), d.content)
    if (!told.length) say(msg)
  }
  /** Also to a member who has closed the hub meanwhile. */
  const say = (msg = '') => void (page.ended.aborted ? msg && phone.dialogs.toast(msg) : page.toast(msg))

  // ---------------------------------------------------------------- messages of the server, one after another

  const frames: Frame[] = []
  /** What is said before the server has told what the member missed: it was said after that. */
  let early: Frame[] | undefined
  function release() {
    if (!early) return
    frames.unshift(...early)
    early = undefined
    if (!isHandling) handling = handle()
  }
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
      if (early && next.act === 'recv_msg') {
        early.push(next)
        continue
      }
      // Nobody has to read what the phone puts right by itself.
      if (hasCode(next, 300)) next.msg = LOST
      const errand = asked.find(({ frame }) => frame.act === next.act)
      asked = asked.filter((one) => one !== errand)
      const act = errand?.answered ?? (Object.hasOwn(acts, next.act) ? acts[next.act] : undefined)
      try {
        const done = act?.(next, errand?.frame)
        if (done instanceof Promise) await done
        if (hasCode(next, 100) || hasCode(next, 300)) await heedSession(next)
      } catch (error) {
        console.error(`The chat could not handle ${next.act}.`, error)
      }
      if (next.act === 'all_msg') release()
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
  page.ended.addEventListener('abort', () => {
    if (refused.length) phone.dialogs.toast('登录已过期，有消息没有发出')
    release()
    goOn()
  })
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
  let unheard: (() => void)[] | undefined = page.view.isShown ? undefined : []
  function begin() {
    if (hasBegun) return
    hasBegun = true
    if (shown.state === 'waiting') shown.state = 'missed'
    const waiting = [...questions.splice(0), ...(unheard ?? [])]
    unheard = undefined
    for (const act of waiting) act()
  }

  function hear<E extends keyof ToHub>(event: E, act: (payload: ToHub[E]) => void) {
    page.on(event, (payload) => {
      if (unheard) unheard.push(() => act(payload))
      else act(payload)
    })
  }
  /** Once no page needs it any more, and the member hasn't come to see it. */
  function leave() {
    const isNeeded = isOwed() || page.view.isShown || phone.pages.all().some(({ path }) => path.startsWith(CHAT_PAGES))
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
    say,
    tellLost,
    /** Runs once the session has been renewed and the connection is back. */
    onceRenewed: (act: () => void) => void refused.push(act),
    /** The numbers of what this conversation has said live, and still waits for what was said before. */
    earlyIn: (key: string) =>
      new Set((early ?? []).filter(({ id, gtk, stk }) => id && (gtk || stk) === key).map(({ id }) => `${id}`)),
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
      startIn(unheard ? 0 : DELAYS.first)
      page.after(PATIENCE, begin)
      if (unheard) page.repeat(PATIENCE, leave)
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
