/** What changes something at the server. `ask` only reads. */
import type { Reply } from './server/reply'
import type { Sending } from './server/server'
import { isLogin, renewalEnds } from './server/session'
import { tellUnsent } from './server/unsent'
import type { Fields } from './text/form_body'
import type { Say, Words } from './words'

/** A file on the phone, under the name that the server expects. */
export type FilePart = [name: string, file: { path: string }]

/** For pages of another host: the base address at which they renew the session, and where they sign in. */
export interface Host {
  renewsAt: string
  signIn: string
}

/** How it goes out. */
interface Delivery extends Sending {
  /** Sent along, as one form. */
  files?: FilePart[]
  /** Without the session: its fields aren't added, its codes mean nothing. */
  bare?: boolean
  /** The server may say yes to files with something that can't be read: its status tells. */
  isWordless?: boolean
  /** Goes on when the page closes meanwhile. */
  outlives?: boolean
  host?: Host
}

/**
 * Gives the reply; `null` when the session has swallowed what was sent; a text when it can't have been done, which says
 * why; `undefined` when nobody knows.
 */
export type Deliver = (url: string, fields: Fields, how?: Delivery) => Promise<Reply | string | null | undefined>

export interface ChangeOptions extends Omit<Delivery, 'outlives'> {
  /**
   * Has whatever shows the former state asked for again, on this page and on others: after a yes, once the page's own next
   * step is done, and after a lost answer, then without a reply. `nowhere` when nothing shows it.
   */
  refresh: (reply?: Reply) => unknown
  /** Tells what the server says. Goes on once a box has been closed. Default: a toast. */
  tell?: Say
  /** The same for a success. Default: `tell`. */
  done?: Say
  /** Where the member can look whether it has arrived: the title of a page or an entry. */
  seenIn?: string
  /** Told when the answer is lost, in place of the usual text. */
  lost?: string
  /** Nothing happens twice when it is sent again, as with a sign-in or an SMS code: no need to look first. */
  repeatable?: boolean
  /** Goes out again by itself once the session has been renewed: there is nothing that the member could tap again. */
  insists?: boolean
  /** Default: `err_code` is 0. */
  isYes?: (reply: Reply) => boolean
  /**
   * What the waiting dialog says. False where the page itself shows that something is under way, and may be left: it is
   * done all the same, and `refresh` called.
   */
  waiting?: string | false
}

/** For `refresh`. */
export const nowhere = () => {}

/** For sign-ins, SMS codes and other proofs of who somebody is. */
export const again = { refresh: nowhere, repeatable: true }

/** For `done`, when the member sees the outcome anyway; for `tell`, when the caller tells it. */
export const silent: Say = () => {}

const AGAIN = '网络中断，请重试'
const unknown = (place?: string) =>
  `网络中断，结果未知。请先${place ? `在“${place}”中` : ''}查看是否已提交，不要重复提交`
const TWICE = '上次提交的结果未知，可能已经成功，再提交就可能重复。确定要提交吗？'

/** What a change is about. Whoever corrects a word before they send it again still sends the same thing. */
const SUBJECT = /(^|_)(id|ids|mobile)$/
const subjectOf = ([url, fields]: Part) =>
  JSON.stringify([
    url,
    Object.entries(fields).filter(([name, value]) => SUBJECT.test(name) || typeof value === 'object'),
  ])

/** A session that is renewed again and again would never let it through. */
const TRIES = 3
/** More uploads would only wait in the browser, each with its patience running out. */
const AT_ONCE = 6

/** Ends when whoever waits for the reply has taken their next step, through however many functions it reaches them. */
async function handOver() {
  for (let hands = 0; hands < 20; hands++) await undefined
}

/** One of several changes that belong together. */
export type Part = [url: string, fields: Fields, how?: Delivery]

export function pageChange(words: Words, deliver: Deliver) {
  /** What is on its way: the same thing never goes out twice at once. */
  const underWay = new Set<string>()
  /** The subjects of what may have arrived: before it goes out again, the member is asked. */
  const inDoubt = new Set<string>()

  /** Sends it under the waiting dialog, and tells what came of it. */
  async function settle(
    subject: string,
    send: () => ReturnType<Deliver>,
    { refresh, tell = words.toast, done = tell, ...how }: Omit<ChangeOptions, keyof Delivery>,
  ): Promise<Reply | undefined> {
    if (inDoubt.has(subject) && !(await words.showConfirm(TWICE, { title: '提示', yes: '再次提交' }))) return
    const uncover = how.waiting === false ? () => {} : words.startWaiting(how.waiting)
    const outcome = await insist(send, how.insists ? TRIES : 1).finally(uncover)
    inDoubt.delete(subject)

    if (typeof outcome === 'string') return void (await tell(outcome))
    if (outcome === null) return void tellUnsent()
    if (!outcome) {
      if (!how.repeatable) inDoubt.add(subject)
      // First the word: the page may start over, or close.
      const read = how.repeatable ? words.toast(how.lost ?? AGAIN) : words.showAlert(how.lost ?? unknown(how.seenIn))
      void refresh()
      return void (await read)
    }
    const isYes = how.isYes?.(outcome) ?? outcome.ok
    await (isYes ? done : tell)(outcome.msg)
    if (!isYes) return
    void handOver().then(() => refresh(outcome))
    return outcome
  }

  /** A session that has to be renewed is waited for. */
  async function insist(send: () => ReturnType<Deliver>, tries: number): ReturnType<Deliver> {
    const outcome = await send()
    if (outcome !== null) return outcome
    await renewalEnds()
    return tries > 1 && isLogin() ? insist(send, tries - 1) : null
  }

  const onceAtATime = async <T>(key: string, act: () => Promise<T>) => {
    if (underWay.has(key)) return
    underWay.add(key)
    return act().finally(() => underWay.delete(key))
  }

  return {
    /**
     * Sends what changes something, and gives the reply only on a yes:
     * `if (await change(url, fields, { refresh })) closePage()`. Until the answer the page can neither be used nor left, and
     * the member always learns what came of it: what the server says, that nobody knows, or that it has to be sent again.
     */
    change(
      url: string,
      fields: Fields,
      { bare, files, host, headers, isWordless, json, method, timeout, ...told }: ChangeOptions,
    ) {
      const outlives = told.waiting === false
      const how = { bare, files, host, headers, isWordless, json, method, outlives, timeout }
      const key = JSON.stringify([url, fields, files])
      return onceAtATime(key, () => settle(subjectOf([url, fields]), () => deliver(url, fields, how), told))
    },

    /**
     * The same for changes that belong together, such as a call for each picture: the reply comes when the server has taken
     * them all. `taken` hears of each that it has.
     */
    changeAll(
      parts: Part[],
      { taken, ...told }: Omit<ChangeOptions, keyof Delivery> & { taken?: (place: number) => void },
    ) {
      const key = JSON.stringify(parts)
      return onceAtATime(key, () => settle(`${parts.map(subjectOf)}`, () => deliverAll(parts, taken), told))
    },
  }

  /** What is wrong comes first: a lost answer, then a session, then refusals. */
  async function deliverAll(parts: Part[], taken = (_place: number) => {}): ReturnType<Deliver> {
    const outcomes: Awaited<ReturnType<Deliver>>[] = []
    const left = [...parts.entries()]
    let done = () => {}
    function tellProgress() {
      const before = done
      done = words.startWaiting(parts.length > 1 ? `正在上传 ${outcomes.length}/${parts.length}` : undefined)
      before()
    }
    async function sendOn() {
      // Once one is lost the others would be, too.
      while (left.length && outcomes.every((outcome) => outcome)) {
        const [place, part] = left.shift() as (typeof left)[number]
        const outcome = await deliver(...part)
        if (typeof outcome === 'object' && outcome?.ok) taken(place)
        outcomes.push(outcome)
        tellProgress()
      }
    }
    tellProgress()
    await Promise.all(Array.from({ length: AT_ONCE }, sendOn)).finally(() => done())
    for (const problem of [undefined, null]) if (outcomes.includes(problem)) return problem
    const refusals = outcomes.flatMap((outcome) =>
      typeof outcome === 'string' ? [outcome] : outcome?.ok ? [] : [outcome?.msg ?? ''],
    )
    return refusals.length ? [...new Set(refusals)].join('\n') : outcomes.at(-1)
  }
}
