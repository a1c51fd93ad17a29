import type { Phone } from './host'

/** The phone that the app runs on. There is one; a test puts its own in place. */
export let phone: Phone

export function usePhone(current: Phone) {
  phone = current
}
