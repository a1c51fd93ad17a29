import { phone } from '../../platform/current'
import { isForeign, readReply } from '../server/reply'
import { dirs, fileInfo } from '../text/file_names'

/** How far a download is. */
export const STATE = { scheduled: 1, connected: 2, receiving: 3, finished: 4 } as const

export interface DownloadTask {
  readonly url: string
  /** The whole path of the file, once it has come. */
  filename: string
  state: number
  /** How much of it has come: 0 to 1. */
  share: number
  /** What the server said in place of the file. */
  refusal?: string
  abort(): void
}

export interface DownloadOptions {
  /** A path, or a folder that ends with "/" and takes the name that the address has. Default: the downloads. */
  filename?: string
  /** Whoever asks reads the file at once: then it may come to a full disk, too. */
  isForNow?: boolean
}

/** A download that brings nothing for so many ms is lost. */
const PATIENCE = 30_000

type Listener = (task: DownloadTask, status: number) => void

/**
 * Fetches a file and keeps it on the phone. The listener hears each state, the last one with the reply's status, 0 for
 * none and for a refusal.
 */
export function startDownload(
  url: string,
  { filename = dirs().downloads, isForNow }: DownloadOptions,
  listener: Listener,
  ended: AbortSignal,
): DownloadTask {
  const stop = new AbortController()
  const task: DownloadTask = { url, filename: '', state: 0, share: 0, abort: () => stop.abort() }
  const signal = AbortSignal.any([ended, stop.signal])
  const stalled = new AbortController()
  let limit: ReturnType<typeof setTimeout> | undefined
  function wait() {
    clearTimeout(limit)
    limit = setTimeout(() => stalled.abort(), PATIENCE)
  }

  function enter(state: number, status = 0) {
    if (signal.aborted) return
    task.state = state
    listener(task, status)
  }
  function onProgress(share: number) {
    wait()
    if (task.state < STATE.connected) enter(STATE.connected, 200)
    task.share = share
    enter(STATE.receiving, 200)
  }

  async function run() {
    enter(STATE.scheduled)
    wait()
    const answer = await phone.call({ url, signal: AbortSignal.any([signal, stalled.signal]), onProgress })
    if (answer.status === 200) {
      const content = await answer.blob()
      const refusal = await refusalIn(content)
      task.refusal = refusal?.msg
      if (refusal || (await isElse(content, nameIn(url, content.type)))) return 0
      const path = filename.endsWith('/') ? await freePath(filename, nameIn(url, content.type)) : filename
      signal.throwIfAborted() // nobody wants it any more
      await phone.files[isForNow ? 'writeForNow' : 'write'](path, content)
      task.filename = path
    }
    return answer.status
  }
  queueMicrotask(() =>
    run()
      .finally(() => clearTimeout(limit))
      .then(
        (status) => enter(STATE.finished, status),
        () => enter(STATE.finished),
      ),
  )
  return task
}

/** The same, awaited: the task once it has ended, and the status. Once the signal is aborted, whoever waits simply stops. */
export const downloaded = (
  url: string,
  ended: AbortSignal,
  { heard, ...options }: DownloadOptions & { heard?: (task: DownloadTask) => unknown } = {},
) =>
  new Promise<DownloadTask & { status: number }>((done) => {
    const listener: Listener = (task, status) => {
      heard?.(task)
      if (task.state === STATE.finished) done({ ...task, status })
    }
    startDownload(url, options, listener, ended)
  })

/** Servers refuse a file in the form of any other reply, with the status of a success. */
async function refusalIn(content: Blob) {
  if (content.size > 10_000) return undefined
  return readReply(await content.text())
}

/** A comment ends at its first mark: were there other ways to read many of them, a file could keep the app busy for good. */
const PAGE = /^\s*(<!--((?!-->).)*-->\s*)*<(!doctype html|html|head|body|meta|script)\b/is

/** A gateway, or the login page of a network, stands in for the file that was asked for. */
export async function isElse(content: Blob, name: string) {
  if (/^(html?|json)$/.test(fileInfo(name).fileExt)) return false
  const start = await content.slice(0, 10_000).text()
  // Pictures can be written in angle brackets, too.
  return PAGE.test(start) || (content.size < 10_000 && !/^\s*</.test(start) && isForeign(start))
}

/** The name that an address gives a file; one without an ending takes it from its kind. */
function nameIn(url: string, kind: string) {
  const last = new URL(url, document.baseURI).pathname.split('/').at(-1) || 'download'
  const name = readable(last).replaceAll('/', '_')
  const ending = /^\w+\/([a-z\d]{2,4})(?=$|[;+])/.exec(kind)?.[1]
  return fileInfo(name).fileExt || !ending ? name : `${name}.${ending}`
}

function readable(part: string) {
  try {
    return decodeURIComponent(part)
  } catch {
    return part // a "%" that codes nothing
  }
}

/** A path that no file has yet. */
async function freePath(folder: string, name: string) {
  const taken = new Set(await phone.files.list(folder))
  const { fileName, fileExt } = fileInfo(name)
  let path = folder + name
  for (let k = 1; taken.has(path); k++) path = `${folder}${fileName}(${k})${fileExt && `.${fileExt}`}`
  return path
}
