import { type Files, ServiceFailure } from '../host'
import { answer, openTable } from './database'

const FOLDERS = ['_doc', '_documents', '_downloads']

/** Refuses what is no file inside the phone's own folders. */
function check(path: string) {
  const [folder, ...names] = path.split('/')
  const isOwn = FOLDERS.includes(folder) && names.length > 0 && names.every((name) => !['', '.', '..'].includes(name))
  if (!isOwn) throw new ServiceFailure('只能使用应用自己的文件夹')
}

/** The phone's files, as blobs in the browser's database. */
export function createFiles(): Files {
  const table = openTable('files')
  return {
    read: async (path) => {
      check(path)
      return table('readonly', (files) => answer(files.get(path)))
    },
    write: async (path, content) => {
      check(path)
      await table('readwrite', (files) => void files.put(content, path))
    },
    delete: async (path) => {
      check(path)
      await table('readwrite', (files) => void files.delete(path))
    },
    list: async (start) => {
      check(`${start}x`) // the beginning of a path, such as "_doc/"
      return (await table('readonly', (files) =>
        answer(files.getAllKeys(IDBKeyRange.bound(start, `${start}\uffff`))),
      )) as string[]
    },
  }
}
