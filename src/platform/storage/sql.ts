import { type Device, ServiceFailure, type SqlResult } from '../host'
import type { SqlAnswer, SqlQuestion } from './sql.worker'

/** The databases, beside the pages. They answer in the order of the questions. */
export function openSql(): Device['sql'] {
  const worker = new Worker(new URL('./sql.worker.ts', import.meta.url), { type: 'module' })
  const waiting = new Map<number, { done: (results: SqlResult[]) => void; fail: (failure: Error) => void }>()
  let count = 0

  worker.onmessage = ({ data }: MessageEvent<SqlAnswer>) => {
    const question = waiting.get(data.id)
    waiting.delete(data.id)
    if ('failure' in data) question?.fail(new ServiceFailure(data.failure, data.code))
    else question?.done(data.results)
  }
  worker.onerror = ({ message }) => {
    for (const { fail } of waiting.values()) fail(new ServiceFailure(message))
    waiting.clear()
  }
  return (database, ...statements) =>
    new Promise((done, fail) => {
      const id = ++count
      waiting.set(id, { done, fail })
      worker.postMessage({ id, database, statements } satisfies SqlQuestion)
    })
}
