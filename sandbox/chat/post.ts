/**
 * Brings messages to members. What is sent to one who is away waits until they come back; what may have been lost on its
 * way waits as well.
 */
import type { WebSocket } from 'ws'
import { newId } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { each } from '../server/calls'
import { type Group, membersOf } from '../world/friends'
import type { Member } from '../world/members'
import { asEntry, nameIn, seenBy } from './faces'

/** One message, as its receiver gets it: see `ChatRecord` of the app. */
export interface Letter {
  id: number
  content_type: number
  content: unknown
  create_time: string
  [field: string]: unknown
}

/** The phones of a member that are connected. */
export const linesOf = each(() => new Set<WebSocket>())
/** Letters that no phone of a member has confirmed. */
const waitingFor = each((): Letter[] => [])
/** Every message that can be forwarded. */
export const letters = new Map<number, Letter>()

const sign = () => String.fromCharCode(97 + Math.floor(Math.random() * 26))

/** Two signs before the Base64 and one after it say nothing. */
export function say(line: WebSocket, frame: object) {
  const json = JSON.stringify(frame).replace(/[^\x20-\x7e]/g, (sign) => {
    return `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`
  })
  line.send(`${sign()}${sign()}${Buffer.from(json).toString('base64')}${sign()}`)
}

/** A browser answers for an app that has just been closed. Who leaves so soon, in ms, hasn't seen what came. */
const SEEN = 300

let pings = 0
/** Runs once the phone has everything that was said to it so far. A phone that is gone never answers. */
export function onceArrived(line: WebSocket, act: () => void) {
  const mark = `${++pings}`
  const hear = (answer: Buffer) => {
    if (`${answer}` !== mark) return
    line.off('pong', hear)
    setTimeout(() => line.readyState === line.OPEN && act(), SEEN)
  }
  line.setMaxListeners(0) // a phone with a slow network owes many answers
  line.on('pong', hear)
  line.ping(mark)
}

export function deliver(member: Member, letter: Letter) {
  const waiting = waitingFor(member)
  waiting.push(letter)
  const arrived = () => void waiting.splice(0, waiting.length, ...waiting.filter((one) => one !== letter))
  for (const line of linesOf(member)) {
    say(line, { act: 'recv_msg', ...letter })
    onceArrived(line, arrived)
  }
}

/** Everything that waits for a member, once their phone asks. */
export function collect(member: Member, line: WebSocket) {
  const waiting = waitingFor(member)
  const taken = [...waiting]
  queueMicrotask(() =>
    onceArrived(line, () => void waiting.splice(0, waiting.length, ...waiting.filter((one) => !taken.includes(one)))),
  )
  return taken
}

type Content = Pick<Letter, 'content_type' | 'content'> & Partial<Letter>

/** Makes a message of it, with a number and a time. */
export function written(message: Content): Letter {
  const letter = { id: newId(), create_time: daysAgo(0), ...message }
  letters.set(letter.id, letter)
  return letter
}

export function writeTo(from: Member, to: Member, message: Content) {
  const letter = written(message)
  const { ftk: stk, ...sender } = seenBy(to, from)
  deliver(to, { ...sender, ...letter, stk, ftk: to.friends_tk })
  return letter
}

/** To all others in a group. */
export function writeToGroup(from: Member, group: Group, message: Content) {
  const letter = written(message)
  for (const to of membersOf(group)) {
    if (to === from) continue
    const { ftk: stk, ...sender } = seenBy(to, from)
    deliver(to, {
      ...sender,
      ...letter,
      ...asEntry(group),
      create_time: letter.create_time,
      mark_name: nameIn(group, from),
      stk,
    })
  }
  return letter
}
