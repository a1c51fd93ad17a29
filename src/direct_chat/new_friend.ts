/**
 * Somebody whom the member has accepted as a friend. The server sends no message with that, so the phone puts them into its
 * lists itself: when the answer has come or, if that was lost, when they don't wait for it any more.
 */
import { delStorage, getRecord, setStorage } from '../common/shared/storage'
import { serverTime } from '../common/text/server_time'
import { TALK_KIND } from '../service/chat/kinds'
import { addRecentFriend, FRIEND, me, writeRow } from './store'

export interface FriendRequest {
  client_id: number | string
  nick_name?: string
  avatar_img?: string
  leave_msg?: string
}

const place = () => `accepted_friend${me()}`

/** Before the server has answered: also who leaves, or loses the connection, finds the friend later. */
export const keepAccepted = (request: FriendRequest) => setStorage(place(), JSON.stringify(request))
export const forgetAccepted = () => delStorage(place())
export const isAccepting = () => !!getRecord(place())

/** What the server calls them, and since when. */
export function befriend(request: FriendRequest, mark_name?: string, create_time?: string) {
  const { client_id: id } = request
  const greeting = { content: '我们已经是好友了，可以开始聊天了', content_type: TALK_KIND.none, count: 1 }
  const friend = { ...request, id, friends_client_id: id, mark_name, create_time, ...greeting }
  writeRow(FRIEND, friend)
  addRecentFriend(friend)
}

/** The server has told who still waits. Whoever was accepted and doesn't is a friend. */
export function settleAccepted(waiting: FriendRequest[]) {
  const request = getRecord<FriendRequest>(place())
  if (!request) return
  forgetAccepted()
  if (waiting.some(({ client_id }) => `${client_id}` === `${request.client_id}`)) return
  befriend(request, request.nick_name, serverTime())
}
