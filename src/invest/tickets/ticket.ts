/** Tickets that let a member into a meeting. */
import { settings } from '../../common/shared/settings'
import { type Toned, toned } from '../../platform/tone'

interface AnyTicket {
  title: string
  /** What it is for. */
  remark: string
  logo?: string
  meeting_time: string
  scale: string
  address: string
}

export interface OwnTicket extends AnyTicket {
  roll_id: number | string
  /** The place in `STATES`. */
  is_use: number | string
  create_time: string
  /** The kind of its meeting, and the meeting. */
  type_id: number | string
  type_name: string
  detail_id: number | string
}

export interface OfferedTicket extends AnyTicket {
  id: number | string
  /** Which showing of the meeting. */
  scene: string
  /** 1: the member has one. */
  is_exist: number | string
  /** 1: it has expired. */
  is_overdue: number | string
}

export const isOver = (it: OfferedTicket) => +it.is_overdue === 1
export const isOwned = (it: OfferedTicket) => +it.is_exist === 1

const STATES = [toned('待使用', 'gold'), toned('已使用', 'grey'), toned('已过期', 'grey')]
export const stateOf = ({ is_use }: OwnTicket): Toned | undefined => STATES[+is_use]

export const ticketCall = (action: string) => `${settings.sappUrl}/tavoapp/ConferenceEntranceRoll/${action}`
