/** What the chat server does with each act of a phone. */
import type { WebSocket } from 'ws'
import type { Member } from '../world/members'

export interface Call {
  member: Member
  /** The phone that asks. */
  line: WebSocket
  // biome-ignore lint/suspicious/noExplicitAny: each act knows its own fields
  fields: Record<string, any>
}

/** The reply's fields, beside `act`, `err_code` 0 and `msg` "". */
// biome-ignore lint/suspicious/noConfusingVoidType: an act that only does something gives nothing back
export type Acts = Record<string, (call: Call) => object | void>
