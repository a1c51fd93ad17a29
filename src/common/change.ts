/** What changes something at the server. `ask` only reads. */
import { phone } from '../platform/current'
import type { Life } from '../platform/host'
import { tellChange } from '../platform/taps'
import { pageDoubts, subjectOf, titleOf } from './doubts'
import { type Reply, replyWith } from './server/reply'
import { missedCalls, type Sending } from './server/server'
import { doubtCredential, isLogin, renewalEnds, type SignIn } from './server/session'
import { tellUnsent } from './server/unsent'
import { endDoubt, expectAnswer, giveUp, isKept, settle } from './shared/unanswered'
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
  /**
   * The server may answer files with something that can't be read: then the status of the reply says whether they have
   * arrived.
   */
  isWordless?: boolean
  /** Goes on when the page closes meanwhile. */
  outlives?: boolean
  host?: Host
}

/**
 * Gives the reply if there is one. Otherwise `null` when nothing was done because the session is over or has to be
 * renewed, a text that says why it can't have been done, or `undefined` when nobody knows whether it was.
 */
export type Deliver = (url: string, fields: Fields, how?: Delivery) => Promise<Reply | string | null | undefined>

export interface ChangeOptions extends Omit<Delivery, 'outlives'> {
  /**
   * Has whatever shows the former state asked for again, on this page and on others: after a yes, once the page's own next
   * step is done, and after a lost answer, then without a reply. `nowhere` when nothing shows it. Until it has ended the
   * same doesn't go out again: what the member sees is older. After a lost answer it can run twice: once more when the
   * member has read that, if the connection was still broken.
   */
  changed: (reply?: Reply) => unknown
  /** A refusal may mean that somebody else was faster: `changed` hears of it, too. */
  rereads?: boolean
  /**
   * Tells what the server says; of a success without a word a toast says nothing, a box "操作成功". Goes on once a box has
   * been closed. Default: a toast.
   */
  tell?: Say
  /** The same for a success. Default: `tell`. */
  done?: Say
  /** Where the member can look whether it has arrived: the title of a page or an entry. */
  seenIn?: string
  /** Opens that place over this page, so that nothing typed here is lost by looking. */
  look?: () => unknown
  /** Told when the answer is lost, in place of the usual text. */
  lost?: string
  /**
   * Sending it again does no harm, as with a sign-in or an SMS code: the member needn't look first whether it has
   * arrived.
   */
  repeatable?: boolean
  /**
   * What it is about: while nobody knows whether that has arrived, the member is asked before it goes out again. Default:
   * the call, and whom and what its fields name. One payment may have several calls, one video several comments.
   */
  about?: string
  /** What the member calls it, in the question. Default: the page's title, as that of a form says it. */
  what?: string
  /** The new number or password, for a change of what the member signs in with. */
  signsInWith?: Partial<SignIn>
  /** Goes out again by itself once the session has been renewed: there is nothing that the member could tap again. */
  insists?: boolean
  /** Default: `err_code` is 0. */
  isYes?: (reply: Reply) => boolean
  /**
   * Whether a reply ends older doubts about the same. Default: any with `err_code` 0. For a call that only prepares a
   * payment, which says nothing about the one before. Each such call begins anew: the member is asked again, whatever they
   * have said to the last one.
   */
  settles?: (reply: Reply) => boolean
  /**
   * What the waiting dialog says. False where the page itself shows that something is under way, and may be left: it is
   * done all the same, and `changed` called.
   */
  waiting?: string | false
}

/** For `changed`. */
export const nowhere = () => {}

/** For `changed`, where the page shows a yes and a refusal by itself: only after a lost answer does it have to look. */
export const ifLost = (look: () => unknown) => (reply?: Reply) => reply || look()

/** The same where a refusal may mean that somebody else was faster, too: goes with `rereads`. */
export const unlessYes = (look: () => unknown) => (reply?: Reply) => reply?.ok || look()

/** For sign-ins, SMS codes and other proofs of who somebody is. */
export const again = { changed: nowhere, repeatable: true }

/** For `done`, when the member sees the outcome anyway; for `tell`, when the caller tells it. */
export const silent: Say = () => {}

const AGAIN = '网络中断，请重试'
const OFFLINE = '当前没有网络，没有提交。请连接网络后再试'
const unknown = (place?: string) =>
  `网络中断，结果未知。请先${place ? `在“${place}”中` : ''}查看是否已提交，不要重复提交`
/** Where nothing shows it. */
const UNSEEN = '网络中断，结果未知。可能已经提交成功，请不要马上重复提交'
/** What the page shows is older than what the member has just done. */
const READING = '正在更新，请稍候'

/** How often something is sent if the session has to be renewed each time. */
const TRIES = 3
/** How many uploads run at once. More would wait in the browser, and their time would run out meanwhile. */
const AT_ONCE = 6

/** Ends when whoever waits for the reply has taken their next step, through however many functions it reaches them. */
const handOver = () => new Promise<void>((done) => setTimeout(done))

/** One of several changes that belong together. */
export type Part = [url: string, fields: Fields, how?: Delivery]

type Told = Omit<ChangeOptions, keyof Delivery>
type Outcome = Awaited<ReturnType<Deliver>>

export function pageChange({ ended, view }: Life, words: Words, deliver: Deliver) {
  /**
   * Changes that are on their way, and those that have arrived while the page still reads anew what it shows. Until
   * then the same isn't sent again.
   */
  const underWay = new Map<string, 'sent' | 'read anew'>()
  const questions = pageDoubts(words)
  /** Whether the server said yes to what was sent last. */
  let isDone: boolean | undefined

  /** Sends what belongs together under the waiting dialog, and tells what came of it. */
  async function carryOut(parts: Part[], told: Told, send: () => Promise<Outcome>) {
    const key = JSON.stringify(parts)
    isDone = false
    if (underWay.get(key) === 'read anew') words.toast(READING)
    if (underWay.has(key)) return
    underWay.set(key, 'sent')
    /** Ends when the page shows what has changed. */
    let untilSeen: Promise<unknown> | undefined
    try {
      if (phone.network === 'none') return void (await tellWhy(OFFLINE, told))
      // What may have arrived before goes out again only when the member means it.
      const subjects = parts.map(([url, fields]) => told.about ?? subjectOf(url, fields))
      const doubts = questions.open(subjects, !!told.settles)
      if (doubts.length && !(await questions.isMeant(doubts))) return
      const uncover = told.waiting === false ? () => {} : words.startWaiting(told.waiting)
      const outcome = await insist(send, told.insists ? TRIES : 1).finally(uncover)
      // What was refused or never went out leaves it open what became of the one before.
      if (!told.repeatable && typeof outcome === 'object' && outcome?.ok && (told.settles?.(outcome) ?? true))
        subjects.forEach(endDoubt)
      const isYes = await tellOutcome(outcome, told)
      if (!isYes) return
      isDone = true
      underWay.set(key, 'read anew')
      untilSeen = handOver().then(() => told.changed(outcome as Reply))
      return outcome as Reply
    } finally {
      const free = () => underWay.delete(key)
      if (told.waiting === false || told.repeatable) free()
      else void Promise.resolve(untilSeen).finally(free)
    }
  }

  /** Gives whether the server said yes. */
  async function tellOutcome(outcome: Outcome, { changed, tell = words.toast, done = tell, ...told }: Told) {
    if (typeof outcome === 'string') return void (await tellWhy(outcome, { tell }))
    if (outcome === null) return
    if (!outcome) {
      // First the word: the page may ask for what it shows once more, or close.
      const read = told.repeatable ? words.toast(told.lost ?? AGAIN) : tellUnknown({ changed, ...told })
      const missed = missedCalls()
      const seen = Promise.resolve(changed())
      await read
      // Where the connection was still broken, the page goes on showing the older state.
      if (!told.repeatable) void seen.then(() => missedCalls() > missed && changed())
      return
    }
    const isYes = told.isYes?.(outcome) ?? outcome.ok
    if (outcome.ok && told.waiting !== false) tellChange()
    await words.tellAnswer(isYes, () => (isYes ? done : tell)(outcome.msg))
    if (!isYes && told.rereads) void changed(outcome)
    return isYes
  }

  /** Tells why nothing has been done. `silent` doesn't count here: without a reply the caller can't tell it. */
  const tellWhy = (text: string, { tell }: Pick<Told, 'tell'>) =>
    tell && tell !== silent ? tell(text) : words.toast(text)

  async function tellUnknown({ changed, seenIn, look, ...told }: Told) {
    const { lost = changed !== nowhere || seenIn ? unknown(seenIn) : UNSEEN } = told
    if (!look) return words.showAlert(lost)
    if (await words.showConfirm(lost, { title: '提示', yes: '去查看', no: '知道了' })) await look()
  }

  /** If the session has to be renewed, waits for that. When it doesn't help, the member is told. */
  async function insist(send: () => Promise<Outcome>, tries: number): Promise<Outcome> {
    const outcome = await send()
    if (outcome !== null) return outcome
    const isRenewed = await renewalEnds()
    if (isRenewed && isLogin() && tries > 1) return insist(send, tries - 1)
    tellUnsent(isRenewed)
    return null
  }

  /** Stored until the answer is there: if none comes, it is in doubt whether the change has arrived. */
  async function deliverOne(part: Part, { about, what, repeatable, signsInWith, waiting }: Told): Promise<Outcome> {
    if (repeatable) return deliver(...part)
    const [url, fields, how] = part
    const id = expectAnswer(about ?? subjectOf(url, fields), { what: what ?? titleOf(view) })
    if (!how?.outlives) ended.addEventListener('abort', () => giveUp(id))
    const trustAgain = signsInWith && (await doubtCredential(signsInWith))
    if (waiting !== false) await isKept()
    const outcome = await deliver(...part)
    if (outcome === undefined) giveUp(id)
    else settle(id)
    if (typeof outcome === 'string' || outcome?.ok === false) await trustAgain?.()
    return outcome
  }

  return {
    /**
     * Does something, and gives false when the server hasn't said yes to what that sent last, or when it sent nothing
     * because of what the page told the member, or a question that they didn't confirm: `if (await succeeds(submit)) forget()`.
     */
    async succeeds(act: () => unknown) {
      isDone = undefined
      const { result, sofar } = words.overhear(act)
      await result
      return (isDone as boolean | undefined) ?? !sofar()
    },
    /**
     * Sends what changes something, and gives the reply only on a yes:
     * `if (await change(url, fields, { changed })) closePage()`. Until the answer the page can neither be used nor left, and
     * the member always learns what came of it: what the server says, that nobody knows, or that it has to be sent again.
     */
    change(
      url: string,
      fields: Fields,
      { bare, files, host, headers, isCodeless, isWordless, json, method, timeout, ...told }: ChangeOptions,
    ) {
      const outlives = told.waiting === false
      const delivery = { bare, files, host, headers, isCodeless, isWordless, json, method, outlives, timeout }
      const part: Part = [url, fields, delivery]
      return carryOut([part], told, () => deliverOne(part, told))
    },

    /**
     * The same for changes that belong together, such as a call for each picture: the reply comes when the server has taken
     * them all. `taken` hears of each that it has.
     */
    changeAll: (parts: Part[], { taken, ...told }: Told & { taken?: (place: number) => void }) =>
      carryOut(parts, told, () => deliverAll(parts, told, taken)),
  }

  /**
   * Gives the worst outcome of all: a lost answer, else a session that is over, else the refusals. Without any parts it
   * is a yes.
   */
  async function deliverAll(parts: Part[], told: Told, taken = (_place: number) => {}): Promise<Outcome> {
    const outcomes: Outcome[] = []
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
        const outcome = await deliverOne(part, told)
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
    return refusals.length ? [...new Set(refusals)].join('\n') : (outcomes.at(-1) ?? replyWith(undefined))
  }
}
