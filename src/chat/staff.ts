/** The member's contacts on the service platforms: 1 planners, 2 brokers, 3 the specialists of a third one. */
import type { Friend } from './records'

export interface StaffContact extends Friend {
  /** The server's number of the contact. */
  sid: number
}

/** Where the phone keeps who serves the member, and whom the member serves. */
export const staffKey = (tk: string, platform: number | string) => `${tk}platform_up_data${platform}`
export const customersKey = (tk: string, platform: number | string) => `${tk}platform_down_data${platform}`
