/** Code that comes later than the app: without a network it doesn't, nor after an update, which takes the old files away. */
import { ServiceFailure } from '../host'

export const MISSED = '网络繁忙，请稍后重试'
/** Only a new start helps, and would find the code. */
export const STUCK = '网络中断过，请重新打开应用'

/** As Vite tells of whatever it could not import. */
const EVENT = 'vite:preloadError'

/** Hears of all code that doesn't come, before whoever needs it gets the failure. */
export const onMissedCode = (act: (failure: Error) => void) =>
  addEventListener(EVENT, (event) => act((event as Event & { payload: Error }).payload))

/** For code that isn't imported, and so not told of by Vite. */
export function lateFailure(why = MISSED) {
  const payload = new ServiceFailure(why)
  dispatchEvent(Object.assign(new Event(EVENT), { payload }))
  return payload
}

/** What the member reads where `error` is that code didn't come. */
export function lateWords(error: unknown) {
  const { message = '' } = (error ?? {}) as Partial<Error>
  return [MISSED, STUCK].includes(message) ? message : undefined
}
