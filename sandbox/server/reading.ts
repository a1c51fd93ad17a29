/** Reads the fields and files of a request. */
import type { IncomingMessage } from 'node:http'
import { buffer, text } from 'node:stream/consumers'
import busboy from 'busboy'
import qs from 'qs'
import type { Call } from './calls'
import { keepUpload, type Upload } from './uploads'

/** Names in brackets become records and lists. Without the limit, lists of more than 20 entries would become records. */
const nested = (body: string) => qs.parse(body, { arrayLimit: 1000, parameterLimit: 100_000 })

export async function readRequest(
  request: IncomingMessage,
  { search, hostname: phone }: URL,
): Promise<Omit<Call, 'member' | 'visitor'>> {
  if (request.headers['content-type']?.startsWith('multipart/form-data'))
    return { phone, ...(await readParts(request)) }
  const body = await text(request)
  const fields = body.startsWith('{') ? JSON.parse(body) : nested(body)
  return { fields: { ...nested(search.slice(1)), ...fields }, files: [], phone }
}

async function readParts(request: IncomingMessage) {
  const pairs: string[] = []
  const files: Promise<Upload>[] = []
  const parts = busboy({ headers: request.headers, defParamCharset: 'utf8', limits: { fieldSize: 50_000_000 } })
  parts.on('field', (name, value) => pairs.push(`${encodeURIComponent(name)}=${encodeURIComponent(value)}`))
  parts.on('file', (field, stream, { filename }) =>
    files.push(buffer(stream).then((content) => keepUpload(field, filename ?? field, content))),
  )
  await new Promise((done, failed) => request.pipe(parts).on('close', done).on('error', failed))
  return { fields: nested(pairs.join('&')), files: await Promise.all(files) }
}
