/** Code that runs beside the pages. */
import { lateFailure } from './late_code'
import { realFile } from './real_file'

/** What was fetched before its use: where the phone keeps it, by its address. */
const kept = new Map<string, string>()

/** The browser's own cache may forget it. */
export const keepWorker = async (address: string) =>
  void kept.set(address, URL.createObjectURL(await realFile(address)))

/** Ends when the browser has the files, which it will load by itself. While the app is written they change with each look. */
export const haveFiles = async (...addresses: string[]) => {
  if (import.meta.env.DEV) return
  await Promise.all(addresses.map(realFile)).catch((error) => {
    console.warn('Code did not come.', error)
    throw lateFailure()
  })
}

/** `address` is what `import address from '../some.worker.ts?worker&url'` gives; `others` are files that it loads. */
export async function startWorker(address: string, ...others: string[]) {
  const own = kept.get(address)
  await haveFiles(...(own ? [] : [address]), ...others)
  return new Worker(own ?? address, { type: 'module' })
}

/** For its `onerror`: only code that didn't come gives no message. */
export const workerFailure = ({ message }: { message?: string }) => (message ? new Error(message) : lateFailure())
