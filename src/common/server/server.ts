import { phone } from '../../platform/current'
import { CallFailure } from '../../platform/host'
import { getStorage } from '../shared/storage'
import { type Fields, flatFields } from '../text/form_body'
import { log, withoutSecrets } from './log'
import { type Reply, readReply, UNREADABLE } from './reply'

/** How fields are sent. Default: posted as a form, with 20 s for the reply. */
export interface Sending {
  /** With GET they stand in the address. */
  method?: 'GET' | 'POST'
  /** As one JSON object. */
  json?: boolean
  headers?: Record<string, string>
  /** In ms. */
  timeout?: number
  /** It changes something: only a reply with an `err_code` says what became of that. Whatever reads takes any. */
  isChange?: boolean
  /** The server has no `err_code` for this change. */
  isCodeless?: boolean
}

export type FailureKind = 'timeout' | 'abort' | 'error' | 'parsererror'

/** A call that brought no reply that could be read. */
export interface Failure {
  kind: FailureKind
  response: { status: number; responseText: string }
  detail: string
}

/** What the member is told of each kind. */
export const FAILURE_TEXTS: Record<FailureKind, string> = {
  timeout: '服务器繁忙，请稍后重试',
  abort: '请求中断，请重试',
  error: 'error',
  parsererror: UNREADABLE,
}

const PATIENCE = 20_000

/** How many calls that only read have brought nothing, on all pages. */
const missed = new WeakMap<object, number>()
export const missedCalls = () => missed.get(phone) ?? 0

/** Adds the session to the fields of a call: into the caller's own record, fresh at every call. */
export const withSession = (fields: Fields) =>
  Object.assign(fields, { public_tk: getStorage('public_tk') ?? '', uuid: getStorage('uuid') ?? '' })

/** Sends fields and reads the reply. `sender` is named in the log when that fails. */
export async function post(
  url: string,
  fields: Fields,
  sender: string,
  signal?: AbortSignal,
  { method = 'POST', json = false, headers, timeout = PATIENCE, isChange, isCodeless = !isChange }: Sending = {},
): Promise<Reply | Failure> {
  const form = new URLSearchParams(flatFields(fields))
  const sending =
    method === 'GET'
      ? { url: `${url}${form.size ? (url.includes('?') ? '&' : '?') : ''}${form}`, headers }
      : json
        ? { url, body: JSON.stringify(fields), headers: { 'content-type': 'application/json', ...headers } }
        : { url, body: form, headers }
  const failed = (kind: FailureKind, detail: string, status = 0, text = ''): Failure => {
    if (!isChange) missed.set(phone, missedCalls() + 1)
    const sent = JSON.stringify(withoutSecrets(fields))
    if (!signal?.aborted)
      log(
        `报错页面: ${sender}`,
        `错误类型: ${kind}`,
        `报错接口: ${withoutToken(url)}`,
        `错误信息: ${readable(text)}`,
        `传递参数: ${sent}`,
      )
    return { kind, detail, response: { status, responseText: text } }
  }

  try {
    const answer = await phone.call({ ...sending, method, timeout, signal, isChange })
    const text = await answer.text()
    if (answer.status < 200 || answer.status > 299) return failed('error', `${answer.status}`, answer.status, text)
    const reply = readReply(text, { isCodeless })
    return reply ?? failed('parsererror', 'There is no reply of the server in it.', answer.status, text)
  } catch (error) {
    return failed(error instanceof CallFailure ? error.kind : 'error', `${error}`)
  }
}

/** What a failed reply says. Nobody knows what one that can't be read holds: then only how long it is. */
function readable(text: string) {
  const reply = readReply(text)
  return reply ? JSON.stringify(withoutSecrets(reply)).replace(/\d{12,}/g, '****') : `${text.length} 个字符`
}

/** Some addresses carry a token. */
const withoutToken = (url: string) => url.replace(/(tk[=/])[^&/]+/gi, '$1****')

export const isFailure = (outcome: Reply | Failure): outcome is Failure => 'kind' in outcome && 'response' in outcome
