import { getLate } from './getting'
import { lateFailure, MISSED, STUCK } from './late_code'
import { mendCode } from './real_file'

/** How long code may take, in ms, and how long it may once it has been fetched. */
const PATIENCE = 15_000
const MOMENT = 3000

/** From now on code that didn't come, or was something else, is asked for once more, past what the browser has kept. */
export function tryTwice() {
  getLate.by = async (load) => {
    try {
      return await inTime(load(), PATIENCE, MISSED)
    } catch {
      // A browser waits for good where a server fell silent, and doesn't ask again for the same code.
      const why = (await mendCode()) ? STUCK : MISSED
      return inTime(load(), MOMENT, why)
    }
  }
}

const inTime = <T>(code: Promise<T>, patience: number, why: string) =>
  new Promise<T>((done, fail) => {
    const late = setTimeout(() => fail(lateFailure(why)), patience)
    code.then(done, fail).finally(() => clearTimeout(late))
  })
