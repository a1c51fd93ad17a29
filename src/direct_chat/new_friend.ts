/**
 * Somebody whom the member has accepted as a friend. The server sends no message about it, so the phone puts them into
 * its lists itself when the answer has come. If the answer was lost, it does so when the server no longer counts them
 * among those who wait.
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

/**
 * Call it before the server has answered: then the friend is found later even if the member leaves or the connection is
 * lost.
 */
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

/** The server has told who still waits. Those who were accepted and no longer wait are friends. */
export function settleAccepted(waiting: FriendRequest[]) {
  const request = getRecord<FriendRequest>(place())
  if (!request) return
  forgetAccepted()
  if (waiting.some(({ client_id }) => `${client_id}` === `${request.client_id}`)) return
  befriend(request, request.nick_name, serverTime())
}
