/** Reads the fields and files of a request. */
import type { IncomingMessage } from 'node:http'
import { buffer, text } from 'node:stream/consumers'
import { pipeline } from 'node:stream/promises'
import busboy from 'busboy'
import qs from 'qs'
import { flatEnough } from '../basics/nesting'
import { refuse, type Sent } from './calls'
import { keepUpload, type Upload } from './uploads'

/**
 * Names in brackets become records and lists. Without the limit, lists of more than 20 entries would become records.
 */
const nested = (body: string) => qs.parse(body, { arrayLimit: 1000, parameterLimit: 100_000 })

/** The most that one request may bring, in bytes. */
const MOST = 100_000_000
const tooLarge = () => refuse('文件太大，最多 100 MB')

export async function readRequest(request: IncomingMessage, { search, hostname: phone, origin }: URL): Promise<Sent> {
  if (Number(request.headers['content-length']) > MOST) {
    request.resume() // a browser hears the answer only once it could send all
    tooLarge()
  }
  if (request.headers['content-type']?.startsWith('multipart/form-data'))
    return { phone, origin, ...(await readParts(request, nested(search.slice(1)))) }
  const body = await text(request)
  const fields = body.startsWith('{') ? flatEnough(JSON.parse(body)) : nested(body)
  return { fields: { ...nested(search.slice(1)), ...fields }, files: [], phone, origin }
}

async function readParts(request: IncomingMessage, inAddress: Sent['fields']) {
  const pairs: string[] = []
  const files: Promise<Upload>[] = []
  const limits = { fieldSize: MOST, fileSize: MOST }
  const parts = busboy({ headers: request.headers, defParamCharset: 'utf8', limits })
  parts.on('field', (name, value) => pairs.push(`${encodeURIComponent(name)}=${encodeURIComponent(value)}`))
  parts.on('file', (field, stream, { filename }) => {
    const file = buffer(stream).then((content) =>
      stream.truncated ? tooLarge() : keepUpload(field, filename ?? field, content),
    )
    file.catch(() => {}) // a torn upload is told once, by the pipeline
    files.push(file)
  })
  await pipeline(request, parts)
  return { fields: { ...inAddress, ...nested(pairs.join('&')) }, files: await Promise.all(files) }
}
