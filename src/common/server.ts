import { phone } from '../platform/current'
import { CallFailure } from '../platform/host'
import { log, withoutSecrets } from './log'
import { type Reply, readReply, UNREADABLE } from './reply'
import { getStorage } from './storage'
import { type Fields, flatFields } from './text/form_body'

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

/** Adds the session to the fields of a call: into the caller's own record, fresh at every call. */
export const withSession = (fields: Fields) =>
  Object.assign(fields, { public_tk: getStorage('public_tk') ?? '', uuid: getStorage('uuid') ?? '' })

/** Posts a form and reads the reply. `sender` is named in the log when that fails. */
export async function post(
  url: string,
  fields: Fields,
  sender: string,
  signal?: AbortSignal,
): Promise<Reply | Failure> {
  const body = new URLSearchParams(flatFields(fields))
  const failed = (kind: FailureKind, detail: string, status = 0, text = ''): Failure => {
    // A damaged reply may still hold the number of a card.
    const shown = /\/NewLogin\//i.test(url) ? '' : text.replace(/\d{12,}/g, '****')
    const sent = JSON.stringify(withoutSecrets(fields))
    if (!signal?.aborted)
      log(`报错页面: ${sender}`, `错误类型: ${kind}`, `报错接口: ${url}`, `错误信息: ${shown}`, `传递参数: ${sent}`)
    return { kind, detail, response: { status, responseText: text } }
  }

  try {
    const answer = await phone.call({ url, method: 'POST', body, timeout: PATIENCE, signal })
    const text = await answer.text()
    if (answer.status < 200 || answer.status > 299) return failed('error', `${answer.status}`, answer.status, text)
    return readReply(text) ?? failed('parsererror', 'The reply is not JSON.', answer.status, text)
  } catch (error) {
    return failed(error instanceof CallFailure ? error.kind : 'error', `${error}`)
  }
}

export const isFailure = (outcome: Reply | Failure): outcome is Failure => 'kind' in outcome && 'response' in outcome
