/** Code that comes later than the app: without a network it doesn't, nor after an update, which takes the old files away. */
import { ServiceFailure } from '../host'

export const MISSED = '网络繁忙，请稍后重试'

/** As Vite tells of whatever it could not import. */
const EVENT = 'vite:preloadError'

/** Hears of all code that doesn't come, before whoever needs it gets the failure. */
export const onMissedCode = (act: (failure: Error) => void) =>
  addEventListener(EVENT, (event) => act((event as Event & { payload: Error }).payload))

/** For a worker's `onerror`, and for other code that the browser itself loads: only what didn't come gives no message. */
export function lateFailure({ message }: { message?: string } = {}) {
  if (message) return new Error(message)
  const payload = new ServiceFailure(MISSED)
  dispatchEvent(Object.assign(new Event(EVENT), { payload }))
  return payload
}

/** Workers' code that was fetched before its use: where the phone keeps it, by its address. */
const kept = new Map<string, string>()

/** The browser's own cache may forget it. */
export async function keepWorker(address: string) {
  const answer = await fetch(address, { priority: 'low' })
  if (answer.ok) kept.set(address, URL.createObjectURL(await answer.blob()))
}

/** `address` is what `import address from '../some.worker.ts?worker&url'` gives. */
export const startWorker = (address: string) => new Worker(kept.get(address) ?? address, { type: 'module' })
