import type { Colleague } from '../colleague'

/** Somebody on the company's staff. */
export interface Staff extends Colleague {
  id: number | string
}

/** One of its executives, in the words of `OFFICES.executives.listed`. */
export interface Executive extends Staff {
  level?: number | string
}

/** Who can be represented by a deputy. */
export const GENERAL_MANAGER = 2
