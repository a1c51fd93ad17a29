/**
 * What has gone out and has no answer yet. It stands in the store from that moment on, however its page or the app ends:
 * what nobody waits for any more is in doubt, and the member is asked before the same goes out again.
 */
import { phone } from '../../platform/current'
import { delStorage, getRecord, getStorage, setStorage } from './storage'

export interface Unanswered {
  id: string
  /** The same thing once more says the same here. */
  about: string
  /** When it went out. */
  at: number
  /** What the member calls it. */
  what?: string
  /** What the member wrote: it stays until it is back in its field. All else is forgotten after a day. */
  text?: string
  /** The member has read that nobody knows what became of it. */
  isTold?: true
}

const DAY = 86_400_000
/** So long, in ms, a disk may take. */
const PATIENCE = 2000
/** Nothing is on its way for so long, in ms. */
const LONGEST = 600_000

/** What somebody waits for. After a restart nobody does. */
const awaited = new WeakMap<object, Set<string>>()
const isAwaited = ({ id, at }: Unanswered) => !!awaited.get(phone)?.has(id) && Date.now() - at < LONGEST

/** Each member has a list of their own, which the ids name: the session may end before the answer comes. */
const listOf = (member: string) => `unanswered_${member}`
/** Until somebody signs in, the open pages still belong to whoever was signed in last. */
const latest = new WeakMap<object, string>()
function owner() {
  const member = getStorage('client_id') ?? latest.get(phone) ?? ''
  latest.set(phone, member)
  return member
}
const ownList = () => listOf(owner())

const isForgotten = ({ at, text }: Unanswered) => text === undefined && Date.now() - at > DAY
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
  write([...read(), { id, about, at: Date.now(), text, what }])
  return id
}

/**
 * Ends once all of this would be known after a restart: what mustn't arrive twice unasked goes out then. A full disk holds
 * nothing up.
 */
export const isKept = () =>
  Promise.race([phone.store.saved().catch(() => {}), new Promise((late) => setTimeout(late, PATIENCE))])

/** The answer is there, or it never went out. */
export function settle(id = '') {
  giveUp(id)
  const list = listOf(id.split('/')[0])
  const all = read(list)
  const left = all.filter((one) => one.id !== id)
  if (left.length < all.length) write(left, list)
}

/** Nobody waits for the answer any more. */
export const giveUp = (id = '') => void awaited.get(phone)?.delete(id)

/** What is still on its way, oldest first. */
export const onItsWay = (about: string) => read().filter((one) => one.about === about && isAwaited(one))

/** What went out about the same thing, and nobody knows what became of it, oldest first. */
export const doubtsAbout = (about: string) => read().filter((one) => one.about === about && !isAwaited(one))

/** The member has read of the doubt, or decides about it. Gives what it was about, oldest first. */
export function endDoubt(about: string) {
  const ended = doubtsAbout(about).map(({ id }) => id)
  const all = read()
  if (ended.length) write(all.filter(({ id }) => !ended.includes(id)))
  return all.filter(({ id }) => ended.includes(id))
}

/** True once for each doubt: whoever asks tells the member of it, who is still asked before the same goes out again. */
export function isUntold(about: string) {
  const untold = doubtsAbout(about).filter(({ isTold }) => !isTold)
  const ids = untold.map(({ id }) => id)
  if (ids.length) write(read().map((one) => (ids.includes(one.id) ? { ...one, isTold: true } : one)))
  return ids.length > 0
}
