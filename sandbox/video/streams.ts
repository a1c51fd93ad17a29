/**
 * Passes broadcasts on. The phone sends one as the pieces of a WebM file that is being recorded; whoever comes later
 * gets its head, and then all from the newest key frame on.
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
  /** Everything since the newest key frame. */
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
  stream.newest = stream.newest.subarray(lastKeyFrame(stream.newest))
}

/** Where the last cluster starts that has a key frame; 0 when there is none. */
function lastKeyFrame(known: Buffer) {
  let frame = known.lastIndexOf(KEY_FRAME)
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
