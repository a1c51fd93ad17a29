/**
 * The live-room socket: everybody in a room gets what one of them says. A broadcaster's phone sends its film over it,
 * too.
 */
import type { IncomingMessage } from 'node:http'
import type { WebSocket } from 'ws'
import { isTooDeep } from '../basics/nesting'
import { addressOf } from '../server/listening'
import type { Subsystem } from '../server/subsystem'
import { broadcasts } from './broadcasts'
import { takeIn, watch } from './streams'

const rooms = new Map<number, Set<WebSocket>>()

export const audienceOf = (id: number) => rooms.get(id)?.size ?? 0

const say = (line: WebSocket, frame: object) => line.send(JSON.stringify(frame))

function enter(id: number, line: WebSocket) {
  const room = rooms.get(id) ?? new Set()
  rooms.set(id, room.add(line))
  const broadcast = broadcasts.find((broadcast) => broadcast.id === id)
  if (broadcast) broadcast.most = Math.max(broadcast.most, room.size)
  const count = () => {
    for (const other of room) if (other !== line) say(other, { act: 'online', user_sum: room.size })
  }
  say(line, { act: 'connect', user_sum: room.size })
  count()
  line.on('close', () => {
    room.delete(line)
    count()
  })
}

function hear(line: WebSocket, text: string) {
  const { public_tk, uuid: _uuid, video_id, ...frame } = JSON.parse(text)
  const room = rooms.get(Number(video_id))
  if (frame.act === 'connect') return enter(Number(video_id), line)
  // Nobody speaks in a room without being there.
  if (!room?.has(line) || !['text', 'reward'].includes(frame.act) || isTooDeep(frame)) return
  // Only who gave a gift gets the token back, and knows by it that it was their own.
  for (const other of room) say(other, frame.act === 'reward' && other === line ? { ...frame, public_tk } : frame)
}

export const sockets: Subsystem['sockets'] = {
  video_socket_url(line: WebSocket, request: IncomingMessage) {
    const pushed = Number(addressOf(request).searchParams.get('push'))
    if (pushed) return takeIn(pushed, line)
    line.on('message', (text) => hear(line, `${text}`))
  },
}

export const routes: Subsystem['routes'] = {
  'img_url/live/': (_request, response, id) => watch(Number.parseInt(id, 10), response),
}
