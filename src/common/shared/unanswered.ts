/**
 * What has been sent to the server and has no answer yet. It is stored when it is sent, so that it outlasts the page
 * and the app. When no answer can come any more, nobody knows whether it has arrived: it is in doubt. Then the member
 * is asked before the same is sent again.
 */
import { phone } from '../../platform/current'
import { delStorage, getRecord, getStorage, setStorage } from './storage'

export interface Unanswered {
  id: string
  /** What it is about. It is the same text when the same thing is sent again. */
  about: string
  /** When it went out, by the phone's clock. */
  at: number
  /**
   * The same by the server's clock, as far as the phone knows that, and by one that nobody can set. Older records have
   * neither.
   */
  atServer?: number
  atSteady?: number
  /** What the member calls it. */
  what?: string
  /** What the member wrote. It is stored until it is back in its field; everything else is forgotten after a day. */
  text?: string
  /** The member has read that nobody knows what became of it. */
  isTold?: true
}

const DAY = 86_400_000
/** How long to wait for the disk, in ms. */
const PATIENCE = 2000
/** After so many ms no answer will come any more. */
const LONGEST = 600_000

/** The ids of what an answer can still come for. After a restart there are none. */
const awaited = new WeakMap<object, Set<string>>()
const isAwaited = ({ id, at }: Unanswered) => !!awaited.get(phone)?.has(id) && Date.now() - at < LONGEST

/**
 * Each member has a list of their own. The ids name the member, because the session may end before the answer comes.
 */
const listOf = (member: string) => `unanswered_${member}`
/** Until somebody signs in, the open pages still belong to whoever was signed in last. */
const latest = new WeakMap<object, string>()
function owner() {
  const member = getStorage('client_id') ?? latest.get(phone) ?? ''
  latest.set(phone, member)
  return member
}
const ownList = () => listOf(owner())

/** `atSteady` goes on from the phone's clock at each start. */
const times = () => ({
  at: Date.now(),
  atServer: Date.now() + (phone.behind ?? 0),
  atSteady: performance.timeOrigin + performance.now(),
})
/**
 * Forgotten is only what all clocks call old: somebody may have put the phone's right since, and each of the others is
 * wrong at times, too.
 */
function isForgotten(one: Unanswered) {
  const now = times()
  const isYoung = (clock: keyof typeof now) => Math.abs(now[clock] - (one[clock] ?? Number.NaN)) <= DAY
  return one.text === undefined && !isYoung('at') && !isYoung('atServer') && !isYoung('atSteady')
}
const read = (list = ownList()) => Object.values(getRecord<Unanswered[]>(list) ?? {}).filter((one) => !isForgotten(one))
function write(all: Unanswered[], list = ownList()) {
  if (all.length) setStorage(list, JSON.stringify(all))
  else delStorage(list)
}

/** Call it in the step in which something goes out, and `settle` or `giveUp` with what it gives later on. */
export function expectAnswer(about: string, { text, what }: Pick<Unanswered, 'text' | 'what'> = {}) {
  const member = owner()
  const id = `${member}/${crypto.getRandomValues(new Uint32Array(2)).join('')}`
  awaited.set(phone, (awaited.get(phone) ?? new Set()).add(id))
  write([...read(), { id, about, ...times(), text, what }])
  return id
}

/**
 * Ends when all of this is on the disk. What mustn't arrive twice is sent only then. When the disk is full or slow, it
 * is sent all the same.
 */
export const isKept = () =>
  Promise.race([phone.store.saved().catch(() => {}), new Promise((late) => setTimeout(late, PATIENCE))])

/** The answer is there, or it was never sent: forgets it. */
export function settle(id = '') {
  giveUp(id)
  const list = listOf(id.split('/')[0])
  const all = read(list)
  const left = all.filter((one) => one.id !== id)
  if (left.length < all.length) write(left, list)
}

/** The answer won't come any more: from now on it is in doubt. */
export const giveUp = (id = '') => void awaited.get(phone)?.delete(id)

/** What is still on its way, oldest first. */
export const onItsWay = (about: string) => read().filter((one) => one.about === about && isAwaited(one))

/** What is in doubt about the same thing, oldest first. */
export const doubtsAbout = (about: string) => read().filter((one) => one.about === about && !isAwaited(one))

/** Forgets what is in doubt, because the member has read of it or decides about it. Gives what it was, oldest first. */
export function endDoubt(about: string) {
  const ended = doubtsAbout(about).map(({ id }) => id)
  const all = read()
  if (ended.length) write(all.filter(({ id }) => !ended.includes(id)))
  return all.filter(({ id }) => ended.includes(id))
}

/**
 * Whether the member has yet to be told of a doubt. True only once, because the caller tells them. They are still asked
 * before the same is sent again.
 */
export function isUntold(about: string) {
  const untold = doubtsAbout(about).filter(({ isTold }) => !isTold)
  const ids = untold.map(({ id }) => id)
  if (ids.length) write(read().map((one) => (ids.includes(one.id) ? { ...one, isTold: true } : one)))
  return ids.length > 0
}
