import type { Row } from '../ui/look/rows'
import { person } from '../ui/people/person'

/** Somebody in the company, as most of its calls name them. */
export interface Colleague {
  staff_name?: string
  mobile?: string | number
  head_portrait?: string | null
}

/**
 * Their row: portrait, name, masked mobile. Whatever differs follows:
 * `row: (it) => colleague(it, { lines: [officeOf(OFFICES.directors.listed, it.level), it.mobile] })`.
 */
export const colleague = ({ staff_name, mobile, head_portrait }: Colleague, more: Row = {}): Row =>
  person({ true_name: staff_name, mobile, avatar_img: head_portrait }, more)
