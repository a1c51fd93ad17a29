import { type Device, ServiceFailure, type SqlResult } from '../host'
import { lateFailure } from '../late_code/late_code'
import type { SqlAnswer, SqlQuestion } from './sql.worker'

/** The databases, beside the pages. They answer in the order of the questions. */
export function openSql(): Device['sql'] {
  const waiting = new Map<number, { done: (results: SqlResult[]) => void; fail: (failure: Error) => void }>()
  let worker: Worker | undefined
  let count = 0

  function start() {
    const own = new Worker(new URL('./sql.worker.ts', import.meta.url), { type: 'module' })
    own.onmessage = ({ data }: MessageEvent<SqlAnswer>) => {
      const question = waiting.get(data.id)
      waiting.delete(data.id)
      if ('failure' in data) question?.fail(new ServiceFailure(data.failure, data.code))
      else question?.done(data.results)
    }
    /** Its code may not have loaded: the next question tries again. */
    own.onerror = (event) => {
      const failure = new ServiceFailure(lateFailure(event).message)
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
      worker ??= start()
      worker.postMessage({ id, database, statements } satisfies SqlQuestion)
    })
}
