import { answer, openTable } from './database'
import { type Files, ServiceFailure } from './host'

const FOLDERS = ['_doc', '_documents', '_downloads']

/** A path inside the phone's own folders. */
function own(path: string) {
  const [folder, ...names] = path.split('/')
  if (FOLDERS.includes(folder) && names.length && names.every((name) => !['', '.', '..'].includes(name))) return path
  throw new ServiceFailure(`不能使用文件 ${path}`)
}

/** The phone's files, as blobs in the browser's database. */
export function createFiles(): Files {
  const table = openTable('files')
  return {
    read: async (path) => {
      own(path)
      return table('readonly', (files) => answer(files.get(path)))
    },
    write: async (path, content) => {
      own(path)
      await table('readwrite', (files) => void files.put(content, path))
    },
    delete: async (path) => {
      own(path)
      await table('readwrite', (files) => void files.delete(path))
    },
    list: async (start) => {
      own(`${start}x`) // the beginning of a path, such as "_doc/"
      return (await table('readonly', (files) => answer(files.getAllKeys(IDBKeyRange.bound(start, `${start}\uffff`))))) as string[]
    },
  }
}
