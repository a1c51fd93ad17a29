import type { IncomingMessage, ServerResponse } from 'node:http'
import { extname } from 'node:path'

const TYPES: Record<string, string> = {
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.gif': 'image/gif',
  '.webp': 'image/webp',
  '.mp4': 'video/mp4',
  '.webm': 'video/webm',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
  '.amr': 'audio/amr',
  '.pdf': 'application/pdf',
}

/**
 * Answers with a file, or says that there is none. Its name tells its type. Players ask for parts of it. Nothing in it
 * may run under the app's own address.
 */
export function send(request: IncomingMessage, response: ServerResponse, name: string, file?: Buffer | string) {
  if (file === undefined) return response.writeHead(404).end()
  const content = Buffer.from(file)
  response
    .setHeader('content-type', TYPES[extname(name).toLowerCase()] ?? 'application/octet-stream')
    .setHeader('content-security-policy', "default-src 'none'; img-src data:; style-src 'unsafe-inline'; sandbox")
    .setHeader('x-content-type-options', 'nosniff')
    .setHeader('accept-ranges', 'bytes')

  const [range, from, to] = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '') ?? []
  if (!range || !(from || to)) return response.end(content)
  // "-500" asks for the last 500 bytes.
  const start = from ? Number(from) : Math.max(0, content.length - Number(to))
  const end = from && to ? Math.min(Number(to), content.length - 1) : content.length - 1
  if (start > end) return response.writeHead(416, { 'content-range': `bytes */${content.length}` }).end()
  response
    .writeHead(206, { 'content-range': `bytes ${start}-${end}/${content.length}` })
    .end(content.subarray(start, end + 1))
}
