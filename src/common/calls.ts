import { phone } from '../platform/current'
import type { Life } from '../platform/host'
import type { PageOpening } from './opening'
import { type Asked, hasCode, readReply } from './reply'
import { FAILURE_TEXTS, type Failure, isFailure, post, withSession } from './server'
import { endSession, renewSession, SIGN_IN } from './session'
import { getStorage } from './storage'
import { fileInfo } from './text/file_names'
import type { Fields } from './text/form_body'
import { whileOpen } from './while_open'
import type { Say, Words } from './words'

interface AskOptions {
  /** Shows the waiting dialog; until a reply comes, the page's other calls are dropped. */
  wait?: boolean
  /** Told in place of the runtime's own text when the connection failed: the call may have arrived. */
  lost?: string
  /** Hears why there is no reply; "dropped", at once, when another call of the page waits for one. */
  failed?: (why: Failure | 'dropped') => void
}

interface UploadOptions {
  /** Without the session's fields. */
  bare?: boolean
  /** Tells that the transfer failed. Default: a toast. */
  say?: Say
  /** Hears what the server answered in place of a reply. */
  failed?: (text: string) => void
}

/** A file on the phone, and an address under which it can be shown. */
export interface Picture {
  path: string
  address: string
}

type FilePart = [name: string, file: Pick<Picture, 'path'>]

/** A page's calls of the server. They end with the page. */
export function pageCalls(life: Life, words: Words, opening: PageOpening) {
  /** A call that waits is under way: all others are dropped. */
  let isWaiting = false

  const asker = {
    toast: (text: string) => (life.ended.aborted ? phone.dialogs.toast(text) : words.toast(text)),
    openSignIn: () => {
      if (!life.ended.aborted) return opening.openPage(SIGN_IN.path)
      return phone.pages.open({ address: SIGN_IN.path, id: SIGN_IN.id, opener: phone.pages.all()[0] })
    },
  }

  /** What came of a call: a reply for the page, a failure, or nothing that concerns it. */
  async function send(url: string, fields: Fields, { wait, lost }: AskOptions) {
    if (wait) isWaiting = true
    const doneWaiting = wait ? words.startWaiting() : undefined
    const token = `${withSession(fields).public_tk}`
    const outcome = await whileOpen(life, () => post(url, fields, life.view.id, life.ended))
    isWaiting = false
    doneWaiting?.()

    if (isFailure(outcome)) {
      // A toast may be missed.
      if (lost) void phone.dialogs.alert({ text: lost })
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

  /** Posts fields to the server and gives its reply, unless that ends or renews the session. */
  async function ask(url: string, fields: Fields = {}, options: AskOptions = {}): Asked {
    if (isWaiting) {
      options.failed?.('dropped')
      return null
    }
    const outcome = await send(url, fields, options)
    if (!outcome || !isFailure(outcome)) return outcome
    options.failed?.(outcome)
  }

  const besideSession = (fields: Fields) => ({
    uuid: getStorage('uuid'),
    public_tk: getStorage('public_tk'),
    ...fields,
  })

  /** Sends text fields and files. Adds the session unless `bare`. A failed transfer is told by `say`. */
  async function upload(
    url: string,
    fields: Fields,
    files: FilePart[],
    { bare = false, say = words.toast, failed }: UploadOptions = {},
  ) {
    const result = await transfer(url, bare ? fields : besideSession(fields), files)
    if (result.reply) return result.reply
    failed?.(result.text)
    await say(result.told)
  }

  const transfer = (url: string, fields: Fields, files: FilePart[]) =>
    whileOpen(life, async () => {
      const body = new FormData()
      for (const [name, value] of Object.entries(fields)) body.append(name, `${value ?? ''}`)
      for (const [name, { path }] of files) {
        const content = await phone.files.read(path)
        if (content) body.append(name, content, fileInfo(path).file)
      }
      const answer = await phone.call({ url, method: 'POST', body, signal: life.ended }).catch(() => undefined)
      const text = (await answer?.text().catch(() => '')) ?? ''
      const status = answer?.status ?? 0
      const reply = status === 200 ? readReply(text) : undefined
      return { reply, text, told: status === 200 ? FAILURE_TEXTS.parsererror : `上传失败：${status}` }
    })

  return { ask, upload }
}
