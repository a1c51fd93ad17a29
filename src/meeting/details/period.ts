import { dayOf } from '../../common/text/dates'

/** When and where, as the server writes it. */
export interface Times {
  apply_start_date: string
  apply_end_date: string
  sign_start_date: string
  sign_addr: string
  meet_start_date: string
  meet_addr: string
}

/** The days on which members can apply: "2026-12-20至2027-01-11". */
export const period = ({ apply_start_date, apply_end_date }: Partial<Times>, until = '至') =>
  apply_start_date || apply_end_date ? dayOf(apply_start_date) + until + dayOf(apply_end_date) : ''
