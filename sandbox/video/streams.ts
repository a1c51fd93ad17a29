/**
 * Passes broadcasts on. The phone sends one as the pieces of a WebM file that is being recorded; whoever comes later
 * gets its head, and then all from a key frame on.
 */
import type { ServerResponse } from 'node:http'
import type { WebSocket } from 'ws'

/** Begins a cluster whose length isn't known yet. */
const CLUSTER = Buffer.from('1f43b67501ffffffffffffff', 'hex')
/** Stands in the head of a VP8 key frame, three bytes after the block's flags. */
const KEY_FRAME = Buffer.from('9d012a', 'hex')
const FLAG = 0x80

interface Stream {
  /** What comes before the first cluster. */
  head: Buffer
  /** Everything since the newest key frame but one. */
  newest: Buffer
  viewers: Set<ServerResponse>
}

const streams = new Map<number, Stream>()

export const isPushed = (id: number) => streams.has(id)

/** Takes in what a broadcaster sends, until the line closes. */
export function takeIn(id: number, line: WebSocket) {
  end(id)
  const stream: Stream = { head: Buffer.alloc(0), newest: Buffer.alloc(0), viewers: new Set() }
  streams.set(id, stream)
  line.on('message', (data) => push(stream, Buffer.from(data as Buffer)))
  line.on('close', () => streams.get(id) === stream && end(id))
}

function push(stream: Stream, piece: Buffer) {
  for (const viewer of stream.viewers) viewer.write(piece)
  stream.newest = Buffer.concat([stream.newest, piece])
  if (!stream.head.length) {
    const end = Math.max(stream.newest.indexOf(CLUSTER), 0)
    stream.head = stream.newest.subarray(0, end)
    stream.newest = stream.newest.subarray(end)
  }
  // A player begins sooner when it gets a few seconds at once: two key frames.
  const last = keyFrameBefore(stream.newest.length, stream.newest)
  stream.newest = stream.newest.subarray(keyFrameBefore(last, stream.newest))
}

/** Where the last cluster before a place starts that has a key frame; 0 when there is none. */
function keyFrameBefore(place: number, known: Buffer) {
  let frame = place > 0 ? known.lastIndexOf(KEY_FRAME, place - 1) : 0
  while (frame > 0 && known[frame - 4] !== FLAG) frame = known.lastIndexOf(KEY_FRAME, frame - 1)
  return frame > 0 ? Math.max(known.lastIndexOf(CLUSTER, frame), 0) : 0
}

function end(id: number) {
  for (const viewer of streams.get(id)?.viewers ?? []) viewer.end()
  streams.delete(id)
}

export function watch(id: number, response: ServerResponse) {
  const stream = streams.get(id)
  if (!stream?.head.length) return response.writeHead(404).end()
  response.writeHead(200, { 'content-type': 'video/webm', 'cache-control': 'no-store' })
  response.write(Buffer.concat([stream.head, stream.newest]))
  stream.viewers.add(response)
  response.on('close', () => stream.viewers.delete(response))
}
