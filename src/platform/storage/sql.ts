/*
 * Sends SQL to a worker and settles the promise of each call when its answer comes back. The map
 * of waiting calls, keyed by a growing id, links the two: a message settles one entry, a worker
 * error fails them all. The worker starts at the first call and is shared until it breaks.
 */
import engine from '@sqlite.org/sqlite-wasm/sqlite3.wasm?url'
import { type Device, ServiceFailure, type SqlResult } from '../host'
import { startWorker, workerFailure } from '../late_code/workers'
import type { SqlAnswer, SqlQuestion } from './sql.worker'
import code from './sql.worker.ts?worker&url'

/** The databases, beside the pages. They answer in the order of the questions. */
export function openSql(): Device['sql'] {
  const waiting = new Map<number, { done: (results: SqlResult[]) => void; fail: (failure: Error) => void }>()
  let worker: Promise<Worker> | undefined
  let count = 0

  async function start() {
    const own = await startWorker(code, engine)
    own.onmessage = ({ data }: MessageEvent<SqlAnswer>) => {
      const question = waiting.get(data.id)
      waiting.delete(data.id)
      if ('failure' in data) question?.fail(new ServiceFailure(data.failure, data.code))
      else question?.done(data.results)
    }
    own.onerror = (event) => {
      const failure = new ServiceFailure(workerFailure(event).message)
      own.terminate()
      worker = undefined
      for (const { fail } of waiting.values()) fail(failure)
      waiting.clear()
    }
    return own
  }
  return (database, ...statements) =>
    new Promise((done, fail) => {
      const id = ++count
      waiting.set(id, { done, fail })
      // The promise is stored at once, so calls made while the worker is still starting share it.
      worker ??= start()
      worker.then(
        (own) => own.postMessage({ id, database, statements } satisfies SqlQuestion),
        (failure) => {
          worker = undefined // the next question tries again
          waiting.delete(id)
          fail(failure)
        },
      )
    })
}
