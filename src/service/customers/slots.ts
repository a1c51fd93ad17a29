/** What the server tells of a member's roles: one slot for each. */

export interface Slot {
  /** 1 for a role that is held; an investor's is 0 until they qualify. */
  id?: number | string
  /** 0 to 3. */
  level?: number | string
  /** When the role was taken; its name depends on the call. */
  ctime?: string
  c_time?: string
  /** The member's place in that role: lists of those below them are asked for by it. */
  oid?: number | string
  /** How many stand below them in the next lower role. */
  count?: number | string
  /** Of a company: how many brokers it has. */
  jjr_count?: number | string
  /** What became of the exam: 0 unpaid, 1 paid, 2 passed. */
  is_pay?: number | string
}

export type Slots = Record<string, Slot | undefined>

export const isHeld = (slot?: Slot) => Number(slot?.id) === 1

export interface Customer {
  friends_client_id?: number | string
  true_name?: string
  nick_name?: string
  mobile?: string
  avatar_img?: string
}

/** What a role is called. */
export interface RoleNames {
  slot: 'id1' | 'id2' | 'id3'
  /** By level, or one for all. */
  names: readonly string[] | string
  /** It has no state. */
  isPlain?: boolean
}
