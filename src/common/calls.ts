import { phone } from '../platform/current'
import type { Life } from '../platform/host'
import type { Fields } from './form_body'
import type { Opening } from './opening'
import { hasCode, type Reply, readReply } from './reply'
import { FAILURE_TEXTS, type FailureKind, isFailure, post, withSession } from './server'
import { endSession, renewSession, SIGN_IN } from './session'
import { getStorage } from './storage'
import type { Say, Words } from './words'

type ErrCallback = (response: { status: number; responseText: string }, kind: FailureKind, detail: string) => void

interface AskOptions {
  /** Shows the waiting dialog; until a reply comes, the page's other calls are dropped. */
  wait?: boolean
  /** Told in place of the runtime's own text when the connection failed: the call may have arrived. */
  lost?: string
}

/** A file on the phone, and an address under which it can be shown. */
export interface Picture {
  path: string
  address: string
}

/** A page's calls of the server. They end with the page. */
export function pageCalls(life: Life, words: Words, opening: Opening) {
  /** A call that waits is under way: all others are dropped. */
  let is_request = false

  const asker = {
    toast: (text: string) => (life.ended.aborted ? phone.dialogs.toast(text) : words.toast(text)),
    openSignIn: () => {
      if (!life.ended.aborted) return opening.openWindow(`/${SIGN_IN.path}`, SIGN_IN.id)
      return phone.pages.open({ address: SIGN_IN.path, id: SIGN_IN.id, opener: phone.pages.all()[0] })
    },
  }

  /** What came of a call: a reply for the page, a failure, or nothing that concerns it. */
  async function send(url: string, fields: Fields, { wait, lost }: AskOptions) {
    if (wait) is_request = true
    const doneWaiting = wait ? words.startWaiting() : undefined
    const token = `${withSession(fields).public_tk}`
    const outcome = await post(url, fields, life.view.id, life.ended)
    if (life.ended.aborted) return new Promise<never>(() => {}) // whoever waits for it simply stops
    is_request = false
    doneWaiting?.()

    if (isFailure(outcome)) {
      if (lost)
        void phone.dialogs.alert({ text: lost }) // a toast may be missed
      else words.toast(FAILURE_TEXTS[outcome.kind])
      return outcome
    }
    const isEnded = hasCode(outcome, 100)
    if (!isEnded && !hasCode(outcome, 300)) return outcome
    // An answer to an older session says nothing about the one that holds now.
    if (token !== (getStorage('public_tk') ?? '')) return null
    if (!isEnded) void renewSession(asker)
    else if (life.view.opener) endSession(outcome.msg, asker)
    return null
  }

  /**
   * Posts fields to the server. The callback gets every reply but the two that end or renew the session. False when the
   * call was dropped, because another one of this page waits.
   */
  function requestJSON(url: string, data?: Fields | false | null, callback?: (reply: Reply) => void, is_wait = false, errCallback?: ErrCallback): undefined | false {
    if (is_request) return false
    void send(url, data || {}, { wait: is_wait }).then((outcome) => {
      if (!outcome) return
      if (isFailure(outcome)) errCallback?.(outcome.response, outcome.kind, outcome.detail)
      else callback?.(outcome)
    })
  }

  /**
   * The same as a promise: the reply; `undefined` when the connection failed, so that the call may have arrived; `null`
   * when there is nothing to wait for. The member has been told of either.
   */
  async function ask(url: string, fields: Fields = {}, options: AskOptions = {}): Promise<Reply | null | undefined> {
    if (is_request) return null
    const outcome = await send(url, fields, options)
    return outcome && isFailure(outcome) ? undefined : outcome
  }

  /** Sends text fields and files. Adds the session unless `bare`. A failed transfer is told by `say`. */
  async function upload(
    url: string,
    fields: Fields,
    files: [name: string, file: Pick<Picture, 'path'>][],
    { bare = false, say = words.toast }: { bare?: boolean; say?: Say } = {},
  ) {
    const result = await transfer(url, bare ? fields : { uuid: getStorage('uuid'), public_tk: getStorage('public_tk'), ...fields }, files)
    if (result.reply) return result.reply
    await say(result.told)
  }

  async function transfer(url: string, fields: Fields, files: [name: string, file: Pick<Picture, 'path'>][]) {
    const body = new FormData()
    for (const [name, value] of Object.entries(fields)) body.append(name, `${value ?? ''}`)
    for (const [name, { path }] of files) {
      const content = await phone.files.read(path)
      if (content) body.append(name, content, path.slice(path.lastIndexOf('/') + 1))
    }
    const answer = await phone.call({ url, method: 'POST', body, signal: life.ended }).catch(() => undefined)
    const text = (await answer?.text().catch(() => '')) ?? ''
    if (life.ended.aborted) return new Promise<never>(() => {})
    const status = answer?.status ?? 0
    const reply = status === 200 ? readReply(text) : undefined
    return { reply, text, told: status === 200 ? FAILURE_TEXTS.parsererror : `上传失败：${status}` }
  }

  /** Uploads files, each under its own path. Closes the page's waiting dialog at the end, however it ends. */
  function upLoad(url: string, files: string | string[], data: Fields = {}, callback?: (reply: Reply) => void, errorCallback?: (text: string) => void) {
    const fields = { uuid: getStorage('uuid'), public_tk: getStorage('public_tk'), ...data }
    const parts = [files].flat().map((path): [string, { path: string }] => [path, { path }])
    void transfer(url, fields, parts).then(({ reply, text, told }) => {
      words.stopWaiting()
      if (reply) return callback?.(reply)
      errorCallback?.(text)
      words.toast(told)
    })
  }

  return { requestJSON, ask, upload, upLoad }
}
