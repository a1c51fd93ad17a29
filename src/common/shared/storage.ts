/** The app-wide key-value store, as all pages use it. */
import { phone } from '../../platform/current'
import { parseJson } from '../../platform/parse_json'

export const getStorage = (key: string) => phone.store.get(key)
export const setStorage = (key: string, value: unknown) => phone.store.set(key, `${value ?? ''}`)
export const delStorage = (key: string) => phone.store.delete(key)
export const clearStorage = () => phone.store.clear()

const prefixed = (prefix: string) => ({
  get: (key: string) => getStorage(prefix + key),
  set: (key: string, value: unknown) => setStorage(prefix + key, value),
  del: (key: string) => delStorage(prefix + key),
})

const company = prefixed('vbqw_')
/** Set when a session ends that leaves its company behind. */
export const COMPANY_LEFT = 'left'
/** The company that the member chose. It waits for the next sign-in: until then nobody acts for it. */
export const { set: setVbqwStorage, del: delVbqwStorage } = company
export const getVbqwStorage = (key: string) =>
  company.get(COMPANY_LEFT) && !getStorage('public_tk') ? undefined : company.get(key)
/** The member organisation's own module. */
export const { get: getMczjStorage, set: setMczjStorage, del: delMczjStorage } = prefixed('mczj_')
/** A partner firm. */
export const { get: getVbhyStorage, set: setVbhyStorage, del: delVbhyStorage } = prefixed('vbhy_')

/** A stored record; nothing when it is missing or damaged. */
export function getRecord<T>(key: string): T | undefined {
  try {
    const record = parseJson(getStorage(key) ?? 'null')
    return record && typeof record === 'object' ? record : undefined
  } catch {
    return undefined
  }
}
