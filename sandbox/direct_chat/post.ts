/**
 * Brings what is said to the line of a phone that shows the conversation. Until that has it, it waits: the list of
 * conversations says how much there is.
 */
import type { WebSocket } from 'ws'
import { newId } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { nameIn, seenBy } from '../chat/faces'
import type { Frame } from '../chat/json_lines'
import { onceArrived } from '../chat/post'
import { each } from '../server/calls'
import { type Group, membersOf } from '../world/friends'
import { type Member, memberById } from '../world/members'

/** What a line is for: the list of conversations, a friend or a group. */
export const LIST = 0
const FRIEND = 1
const GROUP = 2

export interface Line {
  socket: WebSocket
  member: Member
  kind: number
  /** Of the friend or the group. */
  id: number
  /** A room hears what is said from when it has what it missed. */
  isUpToDate?: boolean
}

export const lines = new Set<Line>()

interface Waiting {
  kind: number
  id: number
  /** It may have been dissolved before everybody has read what was said there. */
  group?: Group
  frame: Frame
}
const waitingFor = each((): Waiting[] => [])

const isMessage = ({ act }: Frame) => !act.startsWith('recv_rob')
const isAt = (place: Pick<Waiting, 'kind' | 'id'>) => (other: Pick<Waiting, 'kind' | 'id'>) =>
  other.kind === place.kind && other.id === place.id

let said = 0
/** Some messages arrive in two pieces, as they would over a bad line. */
export function say({ socket }: Pick<Line, 'socket'>, frame: object) {
  const text = JSON.stringify(frame)
  const half = ++said % 3 ? text.length : text.length >> 1
  for (const piece of [text.slice(0, half), text.slice(half)]) if (piece) socket.send(piece)
}

/** Text and the like, with a number and a time. */
export const written = (content_type: number, content: string, more = {}) => ({
  id: newId(),
  content_type,
  content,
  create_time: daysAgo(0),
  ...more,
})

function deliver(to: Member, waiting: Waiting) {
  waitingFor(to).push(waiting)
  for (const line of lines) {
    if (line.member !== to) continue
    if (line.isUpToDate && isAt(line)(waiting)) confirm(line, [waiting], () => say(line, waiting.frame))
    else if (line.kind === LIST && isMessage(waiting.frame)) say(line, { act: 'one_unread_msg', ...rowAt(to, waiting) })
  }
}
function confirm({ member, socket }: Line, news: Waiting[], tell: () => void) {
  tell()
  const waiting = waitingFor(member)
  onceArrived(socket, () => void waiting.splice(0, waiting.length, ...waiting.filter((one) => !news.includes(one))))
}

export const sayToFriend = (from: Member, to: Member, act: string, message: object) =>
  deliver(to, { kind: FRIEND, id: from.id, frame: { act, ...message } })

/** In a group everybody sees who says it. */
export const senderIn = (group: Group, { avatar_img, id: send_client_id, ...member }: Member) => ({
  avatar_img,
  send_client_id,
  mark_name: nameIn(group, { avatar_img, id: send_client_id, ...member }),
})
export function sayToGroup(from: Member, group: Group, act: string, message: object) {
  const frame = { act, ...message, ...senderIn(group, from) }
  for (const to of membersOf(group)) if (to !== from) deliver(to, { kind: GROUP, id: group.group_id, group, frame })
}

/** What a room missed. */
export function catchUp(line: Line) {
  line.isUpToDate = true
  const missed = waitingFor(line.member).filter(isAt(line))
  const frames = missed.map(({ frame }) => frame)
  confirm(line, missed, () => {
    say(line, {
      act: 'get_msg',
      err_code: 0,
      data: frames.filter(isMessage).map(({ act: _act, coin: _coin, ...message }) => message),
    })
    for (const frame of frames) if (!isMessage(frame)) say(line, frame)
  })
}

/** A conversation in the list: its last message, and how many wait. */
function rowAt(member: Member, place: Waiting) {
  const waiting = waitingFor(member).filter(isAt(place))
  const messages = waiting.map(({ frame }) => frame).filter(isMessage)
  const { content, content_type, create_time }: Partial<Frame> = messages.at(-1) ?? {}
  const last = { content, content_type, create_time, un_read: messages.length, id: place.id }
  if (place.group) return { count_groups: { ...last, ...asRow(place.group) } }
  const { mark_name, avatar_img } = seenBy(member, memberById(place.id))
  return { count_friends: { ...last, friends_client_id: place.id, mark_name, avatar_img } }
}

/** `gtk` is the group's key on its card and in invitations. */
export const asRow = ({ group_id, gtk, group_name, group_img, isGuarded }: Group) => ({
  group_id,
  gtk,
  group_name,
  group_img,
  is_need_verify: isGuarded ? 1 : 0,
})

/** Only conversations in which something waits: the phone has the others. */
export function missedRows(member: Member) {
  const places = waitingFor(member).filter(({ frame }) => isMessage(frame))
  const first = places.filter((place, i) => places.findIndex(isAt(place)) === i)
  const rows = first.map((place) => rowAt(member, place))
  return {
    count_friends: rows.flatMap((row) => row.count_friends ?? []),
    count_groups: rows.flatMap((row) => row.count_groups ?? []),
  }
}
