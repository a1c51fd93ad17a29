/**
 * Passes broadcasts on. The phone sends one as the pieces of a WebM file that is being recorded; whoever comes later gets its
 * head, and then all from the newest key frame on.
 */
import type { ServerResponse } from 'node:http'
import type { WebSocket } from 'ws'

/** A cluster whose length isn't known yet. The recorder begins one with every key frame. */
const CLUSTER = Buffer.from('1f43b67501ffffffffffffff', 'hex')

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
  const known = Buffer.concat([stream.newest, piece])
  const cluster = known.lastIndexOf(CLUSTER)
  if (cluster > 0 && !stream.head.length) stream.head = known.subarray(0, known.indexOf(CLUSTER))
  stream.newest = cluster > 0 ? known.subarray(cluster) : known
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
