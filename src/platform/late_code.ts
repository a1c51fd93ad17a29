/** Code that comes later than the app: without a network it doesn't, nor after an update, which takes the old files away. */
import { ServiceFailure } from './host'

export const MISSED = '网络繁忙，请稍后重试'

/** As Vite tells of whatever it could not import. */
const EVENT = 'vite:preloadError'

/** Hears of all code that doesn't come, before whoever needs it gets the failure. */
export const onMissedCode = (act: (failure: Error) => void) =>
  addEventListener(EVENT, (event) => act((event as Event & { payload: Error }).payload))

/** For a worker's `onerror`, and for other code that the browser itself loads: only what didn't come gives no message. */
export function lateFailure({ message }: { message?: string } = {}) {
  const payload = new ServiceFailure(message || MISSED)
  if (!message) dispatchEvent(Object.assign(new Event(EVENT), { payload }))
  return payload
}
