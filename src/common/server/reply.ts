import { parseJson } from '../../platform/parse_json'

/** What every call of the server answers. */
export interface Reply {
  /** 0 is success, as number or text; what else it means is up to the call. */
  err_code: number | string
  /** For the member. A refusal always says something. */
  msg: string
  /** Whether `err_code` is 0. */
  readonly ok: boolean
  // biome-ignore lint/suspicious/noExplicitAny: each call has its own fields; whoever reads them gives them a type
  [field: string]: any
}

/**
 * What asking the server gives: the reply; `undefined` when the connection failed, so that the call may have arrived;
 * `null` when there is nothing to wait for. The member has been told of either.
 */
export type Asked = Promise<Reply | null | undefined>

/** Told when a reply can't be read, or refuses without a word. */
export const UNREADABLE = '请求错误，功能优化中，请稍后再试'
/** Told when the session is over and the server doesn't say so itself. */
const EXPIRED = '登录已过期'

/** Text in which signs stand as "%E4" or "%u4E0A". */
export const unescaped = (text: string) =>
  text.replace(/%u([0-9a-f]{4})|%([0-9a-f]{2})/gi, (_, wide, narrow) =>
    String.fromCharCode(Number.parseInt(wide ?? narrow, 16)),
  )

/** The record in a text, which some calls wrap in a text once more or escape. */
function parsed(text: string) {
  try {
    const found = parseJson(text.startsWith('%') ? unescaped(text) : text)
    const record = typeof found === 'string' ? parseJson(found) : found
    return record && typeof record === 'object' ? record : undefined
  } catch {
    return undefined
  }
}

/** What gateways and the login pages of networks call an error, where the server has its `err_code`. */
const GATEWAY_WORDS = ['code', 'error', 'errors', 'fault', 'message']
const isOfGateway = (record: object) => !hasAnyCode(record) && GATEWAY_WORDS.some((word) => word in record)

/**
 * The server's reply in a text; nothing when there is none in it. Gateways answer in JSON of their own: what has an
 * `err_code` comes from the server for certain. `isCodeless` takes others too, unless they speak of an error as gateways do.
 */
export function readReply(text: string, { isCodeless = false } = {}): Reply | undefined {
  const reply = parsed(text)
  if (!reply || !(hasAnyCode(reply) || (isCodeless && !isOfGateway(reply)))) return undefined
  if (!hasCode(reply, 0)) reply.msg ||= isAboutSession(reply) ? EXPIRED : UNREADABLE
  return Object.defineProperty(reply, 'ok', { get: () => hasCode(reply, 0) })
}

/** Whether a gateway or the login page of a network answers in the server's place: with a web page, or JSON of its own. */
export function isForeign(text: string) {
  const record = parsed(text)
  return record ? isOfGateway(record) : /^\s*</.test(text)
}

/** A reply about what is there already, where a screen expects one of the server's. */
export const replyWith = (data: unknown): Reply => ({ err_code: 0, msg: '', ok: true, data })

/** Once an entry was taken out of a list, some servers send the others as a record: `{"1": …, "3": …}`. */
const isList = (found: unknown): found is object =>
  !!found && typeof found === 'object' && Object.keys(found).every((key) => /^\d+$/.test(key))

/** What stands in a list, also what is null. */
const valuesOf = <T>(list: unknown): (T | null)[] => (isList(list) ? Object.values(list) : [])

/** The entries of a list in a reply. Servers send null, "" or {} for one that is empty. */
export const entriesOf = <T>(list: unknown) => valuesOf<T>(list).filter((entry): entry is T => entry != null)

/** What stands beside the entries of a list in another one, which may still have what was taken out of the first. */
export function beside<T>(list: unknown, other: unknown) {
  const all = valuesOf<T>(other)
  return all.length > entriesOf(list).length ? all.filter((_, place) => (list as unknown[])?.[place] != null) : all
}

/** More places has no day, month or year. Larger numbers are ids. */
const MOST_PLACES = 100

/** A list in which each place has a meaning, such as a month: null where an entry is missing or was taken out. */
export function placesOf<T>(list: unknown): (T | null)[] {
  const values = valuesOf<T>(list)
  const numbers = values.length ? Object.keys(list as object).map(Number) : [0]
  const last = numbers[numbers.length - 1]
  // Without a gap it may count from 1 on.
  const hasGap = last < MOST_PLACES && last - numbers[0] >= numbers.length
  return hasGap ? Array.from({ length: last + 1 }, (_, place) => (list as T[])[place] ?? null) : values
}

/** The entries of a list where a single record may also come by itself, without a list around it. */
export const oneOrMore = <R>(found: unknown) => entriesOf<R>(valuesOf(found).length ? found : [recordIn(found)])

/** The record in a reply. Servers send null, "" or [] for one that isn't there. */
export const recordIn = <R>(found: R | null | undefined) =>
  found && !(Array.isArray(found) && !found.length) ? found : undefined

interface Coded {
  err_code?: unknown
}
/** Codes come as number or text. */
export const hasCode = ({ err_code }: Coded, code: number) => `${err_code ?? ''}` === `${code}`

const hasAnyCode = ({ err_code }: Coded) => err_code !== undefined && err_code !== null

/** The session has ended: the member has to sign in. */
export const endsSession = (reply: Coded) => hasCode(reply, 100)
/** The session has run out: it is renewed, and the member need not know. */
export const renewsSession = (reply: Coded) => hasCode(reply, 300)
/** Whatever was asked hasn't been done. */
export const isAboutSession = (reply: Coded) => endsSession(reply) || renewsSession(reply)
