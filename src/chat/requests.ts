/** What became of the member's own requests to somebody, or to join a group. */
import { entriesOf } from '../common/server/reply'
import { getRecord, setStorage } from '../common/shared/storage'
import { type ChatRecord, isKind, KIND } from './records'

export const WAITING = 0
export const ACCEPTED = 1
export const REFUSED = 2

export interface OwnRequest {
  ftk?: string
  gtk?: string
  mark_name?: string
  group_name?: string
  avatar_img?: string
  group_img?: string
  create_time: string
  is_add: number
}

const FRIENDS = 'add_friends'
const GROUPS = 'add_groups'

const read = (key: string) => entriesOf<OwnRequest>(getRecord(key))
type Whom = Pick<OwnRequest, 'ftk' | 'gtk'>
const isSame = (one: Whom, other: Whom) => (one.gtk ? one.gtk === other.gtk : one.ftk === other.ftk)

/** Newest first. `tk` is the member's chat key. */
export const ownRequests = (tk: string) =>
  [FRIENDS, GROUPS]
    .flatMap((key) => read(key + tk))
    .sort((one, other) => `${other.create_time}`.localeCompare(`${one.create_time}`))

/** Keeps a request. Whoever was asked before stands there once, with the new time. */
export function keepRequest(tk: string, request: OwnRequest, isNew = true) {
  const key = (request.gtk ? GROUPS : FRIENDS) + tk
  const { create_time, is_add } = request
  const requests = read(key).map((row) => (isSame(row, request) ? { ...row, create_time, is_add } : row))
  if (isNew && !requests.some((row) => isSame(row, request))) requests.push(request)
  setStorage(key, JSON.stringify(requests))
}

/** The server says what somebody (`stk`) or a group (`gtk`) has answered. */
export const answerRequest = (
  tk: string,
  { gtk, stk, create_time }: { gtk?: string; stk?: string; create_time?: string },
  is_add: number,
) => keepRequest(tk, { ...(gtk ? { gtk } : { ftk: stk }), create_time: create_time ?? '', is_add }, false)

/**
 * Looks for an answer among what came while the member was away. There lines of the server can say something else, too:
 * only a request that waits takes one for a refusal.
 */
export function findAnswer(tk: string, whom: Whom, missed: readonly (ChatRecord & { is_refresh?: unknown })[]) {
  const accepted = missed.find(({ is_refresh }) => is_refresh)
  const answer = accepted ?? missed.find((record) => isKind(record, KIND.line))
  if (!answer || !ownRequests(tk).some((one) => isSame(one, whom) && Number(one.is_add) === WAITING)) return
  keepRequest(tk, { ...whom, create_time: answer.create_time, is_add: accepted ? ACCEPTED : REFUSED }, false)
}
