import { settings } from '../../common/shared/settings'
import { BROKERS, CREDIT_MANAGERS, type Track } from '../exams/tracks'

/** The fee of one exam. */
export interface FeeOrder {
  id: number | string
  type_id: number | string
  type_name: string
  pay_money: number | string
  pay_no: string
  create_time: string
  pay_time?: string
  refund_time?: string
  /** 1: its money can be asked back. */
  is_refund?: number | string
}

/** An order above what one payment may carry is paid in parts. Each of them knows the whole order too. */
export interface FeePart {
  id: number | string
  type_id: number | string
  pay_money: number | string
  /** 1 paid. */
  pay_status: number | string
  all_money: number | string
  /** 1 when all parts are paid. */
  all_status: number | string
  all_no: string
  all_time: string
}

/** Calls that all tracks make to one controller: orders are made, paid and paid back there. */
export const feeCall = (action: string) => `${settings.sappUrl3}/tavoapp/ExamADAPay/${action}`

/** The same orders, read in the way of each track. */
export function readingCalls(track: Track) {
  const older = (action: string) => `${settings.sappUrl}/tavoapp/TrainWxPayJson/${action}`
  return +track === BROKERS || +track === CREDIT_MANAGERS
    ? { list: feeCall('order_list'), parts: feeCall('get_order') }
    : { list: older('orderList'), parts: older('getOrder') }
}
