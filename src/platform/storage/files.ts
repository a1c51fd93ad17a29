import { type Files, ServiceFailure } from '../host'
import { answer, FULL, openTable } from './database'

const FOLDERS = ['_doc', '_documents', '_downloads']

/** Refuses what is no file inside the phone's own folders. */
function check(path: string) {
  const [folder, ...names] = path.split('/')
  const isOwn = FOLDERS.includes(folder) && names.length > 0 && names.every((name) => !['', '.', '..'].includes(name))
  if (!isOwn) throw new ServiceFailure('只能使用应用自己的文件夹')
}

/** A file where the browser keeps no blobs, as in Safari's private windows. */
interface Bytes {
  type: string
  bytes: ArrayBuffer
}

/** The phone's files, as blobs in the browser's database. */
export function createFiles(): Files {
  const table = openTable('files')
  const keep = (path: string, content: Blob | Bytes) => table('readwrite', (files) => void files.put(content, path))
  /** What the disk didn't take. */
  const inMemory = new Map<string, Blob>()

  async function write(path: string, content: Blob) {
    check(path)
    await keep(path, content).catch(async (error) => {
      if (error.message === FULL) throw error
      await keep(path, { type: content.type, bytes: await content.arrayBuffer() })
    })
    inMemory.delete(path)
  }

  return {
    write,
    writeForNow: async (path, content) => {
      check(path)
      await write(path, content).catch(() => inMemory.set(path, content))
    },
    read: async (path) => {
      check(path)
      if (inMemory.has(path)) return inMemory.get(path)
      const kept: Blob | Bytes | undefined = await table('readonly', (files) => answer(files.get(path)))
      return !kept || kept instanceof Blob ? kept : new Blob([kept.bytes], { type: kept.type })
    },
    delete: async (path) => {
      check(path)
      inMemory.delete(path)
      await table('readwrite', (files) => void files.delete(path))
    },
    list: async (start) => {
      check(`${start}x`) // the beginning of a path, such as "_doc/"
      const onDisk = await table('readonly', (files) =>
        answer(files.getAllKeys(IDBKeyRange.bound(start, `${start}\uffff`))),
      )
      return [...(onDisk as string[]), ...[...inMemory.keys()].filter((path) => path.startsWith(start))]
    },
  }
}
