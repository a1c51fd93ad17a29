import { phone } from '../platform/current'
import type { Life } from '../platform/host'
import { type Deliver, type FilePart, type Host, pageChange } from './change'
import { idOf } from './page_ids'
import { type Asked, isAboutSession, isForeign, type Reply, readReply, renewsSession, replyWith } from './server/reply'
import {
  FAILURE_TEXTS,
  type Failure,
  type FailureKind,
  isFailure,
  post,
  type Sending,
  withSession,
} from './server/server'
import { canRenew, endSession, incomplete, renewalEnds, renewSession, SIGN_IN } from './server/session'
import { getStorage } from './shared/storage'
import { fileInfo } from './text/file_names'
import type { Fields } from './text/form_body'
import { whileOpen } from './while_open'
import type { Say, Words } from './words'

interface AskOptions extends Sending {
  /** Without the session: its fields aren't added, its codes mean nothing, and no other call holds this one up. */
  bare?: boolean
  /**
   * What the member is told of a failure, in place of the usual texts. Of a kind that isn't named they are told
   * nothing.
   */
  texts?: Partial<Record<FailureKind, string>>
  host?: Host
  /** Shows the waiting dialog; until a reply comes, the page's other calls are dropped. */
  wait?: boolean
  /** The call goes on when the page closes meanwhile, and still gives its outcome. */
  outlives?: boolean
  /** Hears why there is no reply; "dropped", at once, when another call of the page waits for one. */
  failed?: (why: Failure | 'dropped') => void
}

/** A file on the phone, and an address under which it can be shown. */
export interface Picture {
  path: string
  address: string
}

/** An upload may take `PATIENCE` ms, and the time that its files need at `SLOWEST` bytes per ms. */
const PATIENCE = 60_000
const SLOWEST = 20

/** The server has refused the call itself. */
const isRefusal = (status: number) => status >= 400 && status < 500

/** A page's calls of the server. They end with the page. */
export function pageCalls(life: Life, words: Words) {
  /** A call with the waiting dialog is under way: the page's other calls are dropped. */
  let isWaiting = false
  /** What holds for calls that begin now, whatever they ask for. */
  let quiet: AskOptions | undefined
  /** The page is being set up: what it asks for now is what it will show. */
  let isBeginning = true
  setTimeout(() => {
    isBeginning = false
  })

  const askerFor = ({ host, texts }: Pick<AskOptions, 'host' | 'texts'> = {}) => ({
    texts,
    renewsAt: host?.renewsAt,
    toast: (text: string) => (life.ended.aborted ? phone.dialogs.toast(text) : words.toast(text)),
    // Not by `openPage`, which does nothing when the page has just opened another one.
    openSignIn: () => {
      const path = host?.signIn ?? SIGN_IN.path
      const opener = life.ended.aborted ? phone.pages.all()[0] : life.view
      return phone.pages.open({ address: path, id: idOf(path), opener, isStill: true })
    },
  })

  /** What came of a call: a reply for the page, a failure, or nothing that concerns it. */
  async function send(url: string, fields: Fields, { wait, bare, texts, host, outlives, ...how }: AskOptions) {
    if (wait && !bare) isWaiting = true
    const doneWaiting = wait ? words.startWaiting() : undefined
    const token = bare ? '' : `${withSession(fields).public_tk}`
    const sent = (signal?: AbortSignal) => post(url, fields, life.view.id, signal, how)
    const outcome = await (outlives ? sent() : whileOpen(life, () => sent(life.ended)))
    // Any answer lets the page's calls through again, also one that came before the call that waits has its own.
    if (!bare) isWaiting = false
    doneWaiting?.()

    if (isFailure(outcome)) {
      const told = (texts ?? FAILURE_TEXTS)[outcome.kind]
      if (told) words.toast(told)
      return outcome
    }
    return bare ? outcome : heeded(outcome, token, askerFor({ host, texts }))
  }

  /** The reply, unless it ends or renews the session that it was sent with. */
  function heeded(reply: Reply, token: string, asker = askerFor()) {
    if (!isAboutSession(reply)) return reply
    // An answer to an older session says nothing about the one that holds now.
    if (token !== (getStorage('public_tk') ?? '')) return null
    if (renewsSession(reply)) void renewSession(asker)
    else if (life.view.opener) endSession(reply.msg, asker)
    return null
  }

  /**
   * Sends fields to the server and gives its reply, unless that ends or renews the session. Ends with the page.
   * Any other service is asked `bare`.
   */
  async function ask(url: string, fields: Fields = {}, asked: AskOptions = {}): Asked {
    const options = { ...asked, ...quiet }
    if (isWaiting && !options.bare) {
      options.failed?.('dropped')
      return null
    }
    const isForShow = !!quiet || isBeginning
    const outcome = await send(url, fields, options)
    if (!outcome && isForShow && !getStorage('is_login')) incomplete.set(life.view, life.ended)
    if (!outcome || !isFailure(outcome)) return outcome
    options.failed?.(outcome)
  }

  /**
   * For calls whose outcome is shown on the page, where a skeleton or older contents stand meanwhile. Those that
   * `begin` makes before its first `await` show no waiting dialog. `texts`: as for `ask`, for what nobody has asked for.
   */
  function quietly<T>(begin: () => T, how: Pick<AskOptions, 'texts'> = {}): T {
    const before = quiet
    quiet = { ...how, wait: false }
    try {
      return begin()
    } finally {
      quiet = before
    }
  }

  /** Sends fields and files as they are, and gives every reply. `say` tells why there is none. */
  async function upload(url: string, fields: Fields, files: FilePart[], say: Say, failed?: (text: string) => void) {
    const { reply, text, told } = await transfer(url, fields, files)
    if (reply) return reply
    failed?.(text)
    void say(told) // the transfer has ended, whether or not that is read
  }

  const deliver: Deliver = async (url, fields, { files, bare, isWordless, ...how } = {}) => {
    if (files) {
      const session = { uuid: getStorage('uuid'), public_tk: getStorage('public_tk') }
      const { reply, status, text, told } = await transfer(url, bare ? fields : { ...session, ...fields }, files, true)
      if (reply) return bare ? reply : heeded(reply, session.public_tk ?? '')
      if (isWordless && status === 200 && !isForeign(text)) return replyWith(undefined)
      return status === undefined || isRefusal(status) ? told : undefined
    }
    // The caller's record stays as it is: with a session in it, the next tap would be a change of its own.
    const outcome = await send(url, { ...fields }, { ...how, bare, texts: {}, isChange: true })
    if (!outcome || !isFailure(outcome)) return outcome
    return isRefusal(outcome.response.status) ? FAILURE_TEXTS.parsererror : undefined
  }

  /** Without a status it wasn't sent at all. */
  const transfer = (url: string, fields: Fields, files: FilePart[], isChange = false) =>
    whileOpen(life, async () => {
      const body = new FormData()
      let size = 0
      for (const [name, value] of Object.entries(fields)) body.append(name, `${value ?? ''}`)
      for (const [name, { path }] of files) {
        const content = await phone.files.read(path).catch(() => undefined)
        if (!content) return { text: '', told: '上传失败：文件已不存在，请重新选择' }
        body.append(name, content, fileInfo(path).file)
        size += content.size
      }
      const timeout = PATIENCE + size / SLOWEST
      const answer = await phone
        .call({ url, method: 'POST', body, timeout, signal: life.ended, isChange })
        .catch(() => undefined)
      const text = (await answer?.text().catch(() => '')) ?? ''
      const status = answer?.status ?? 0
      const reply = status === 200 ? readReply(text) : undefined
      return { reply, text, status, told: status === 200 ? FAILURE_TEXTS.parsererror : `上传失败：${status}` }
    })

  return {
    ask,
    quietly,
    upload,
    ...pageChange(life, words, deliver),
    /**
     * After a lost answer only a sign-in tells what the server knows of the member now. Nothing happens where no password
     * is kept.
     */
    async refetchMember() {
      if (await canRenew()) await renewSession(askerFor())
    },
    /**
     * For replies that don't come by `ask`, such as those of a socket: renews or ends the session when a reply says so.
     * `token` is the one that the question was sent with. Gives true, once that is done, if the reply was about the
     * session.
     */
    async heedSession(reply: Partial<Reply>, token: string) {
      if (heeded(reply as Reply, token)) return false
      await renewalEnds()
      return true
    },
  }
}
