/**
 * What has gone out and has no answer yet. It stands in the store from that moment on, however its page or the app ends:
 * what nobody waits for any more is in doubt, and the member is asked before the same goes out again.
 */
import { phone } from '../../platform/current'
import { random } from '../text/random'
import { delStorage, getRecord, getStorage, setStorage } from './storage'

export interface Unanswered {
  id: string
  /** The same thing once more says the same here. */
  about: string
  /** When it went out. */
  at: number
  /** What the member wrote: it stays until it is back in its field. All else is forgotten after a day. */
  text?: string
  /** The member has read that nobody knows what became of it. */
  isTold?: true
}

const DAY = 86_400_000

/** What somebody waits for. After a restart nobody does. */
const awaited = new WeakMap<object, Set<string>>()
const isAwaited = ({ id }: Unanswered) => !!awaited.get(phone)?.has(id)

/** Each member has a list of their own. The session may end before the answer comes. */
const ownList = () => `unanswered_${getStorage('client_id') ?? ''}`

const isForgotten = ({ at, text }: Unanswered) => text === undefined && Date.now() - at > DAY
const read = (list = ownList()) => Object.values(getRecord<Unanswered[]>(list) ?? {}).filter((one) => !isForgotten(one))
function write(all: Unanswered[], list = ownList()) {
  if (all.length) setStorage(list, JSON.stringify(all))
  else delStorage(list)
}

/** Call it in the step in which something goes out, and then one of the two that it gives. */
export function expectAnswer(about: string, text?: string) {
  const list = ownList()
  const id = random(12)
  const waiting = awaited.get(phone) ?? new Set()
  awaited.set(phone, waiting.add(id))
  write([...read(list), { id, about, at: Date.now(), text }], list)
  return {
    /** The answer is there, or it never went out. */
    settle() {
      waiting.delete(id)
      const all = read(list)
      write(
        all.filter((one) => one.id !== id),
        list,
      )
    },
    /** Nobody waits for it any more. */
    giveUp: () => void waiting.delete(id),
  }
}

/** What is still on its way, oldest first. */
export const onItsWay = (about: string) => read().filter((one) => one.about === about && isAwaited(one))

const doubts = (about: string) => read().filter((one) => one.about === about && !isAwaited(one))

/** Whether nobody knows what became of the same thing. */
export const isInDoubt = (about: string) => doubts(about).length > 0

/** The member has read of the doubt, or decides about it. Gives what it was about, oldest first. */
export function endDoubt(about: string) {
  const ended = doubts(about).map(({ id }) => id)
  const all = read()
  if (ended.length) write(all.filter(({ id }) => !ended.includes(id)))
  return all.filter(({ id }) => ended.includes(id))
}

/** True once for each doubt: whoever asks tells the member of it, who is still asked before the same goes out again. */
export function isUntold(about: string) {
  const untold = doubts(about).filter(({ isTold }) => !isTold)
  const ids = untold.map(({ id }) => id)
  if (ids.length) write(read().map((one) => (ids.includes(one.id) ? { ...one, isTold: true } : one)))
  return ids.length > 0
}
