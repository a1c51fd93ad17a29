/** Files that members have uploaded. They are kept in memory and served back. */
import { extname } from 'node:path'

export interface Upload {
  /** The name of its field. */
  field: string
  name: string
  /** Where it is served, after `img_url`. */
  path: string
  content: Buffer
}

const uploads = new Map<string, Upload>()

export function keepUpload(field: string, name: string, content: Buffer): Upload {
  const path = `upload/${uploads.size + 1}${extname(name).toLowerCase()}`
  const upload = { field, name, path, content }
  uploads.set(path, upload)
  return upload
}

export const uploadAt = (path: string) => uploads.get(path)?.content
