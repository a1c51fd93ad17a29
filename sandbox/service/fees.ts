/** Fees for exams. An order above what one payment may carry has several parts, each with a code to pay it. */
import { inYuan } from '../../src/common/text/amounts'
import { newId } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { type Calls, type Changes, refuse } from '../server/calls'
import { htmlPage, text } from '../server/page_template'
import type { Subsystem } from '../server/subsystem'
import { accountOf, book } from '../world/cash'
import { type ExamType, examTypeBy, resultOf, settleFee } from '../world/exams'
import { type Member, memberById, wang } from '../world/members'
import { holderOf, nodeOf, superiorOf } from '../world/tree'

interface Part {
  id: number
  /**
   * What this part carries, at most MOST.
   */
  cents: number
  isPaid: boolean
}

interface Order {
  id: number
  client_id: number
  type_id: number
  /**
   * Paid one by one; the order counts as paid only when none is left.
   */
  parts: Part[]
  /** Its money has gone back. */
  refund_time?: string
  create_time: string
  pay_time?: string
}

/** What one payment may carry, in cents. */
const MOST = 1_000_000

/**
 * Newest first: create adds at the front, and the prepared orders are appended from newest to
 * oldest. The lists are sent in this order.
 */
const orders: Order[] = []

/**
 * Cuts the fee into full parts and a remainder: 1,280,000 cents become 1,000,000 and 280,000. Part
 * ids are the order id times ten plus the place, so order 52 has 520 and 521. partBy searches all
 * orders by that id alone, so more than ten parts would run into the ids of the next order.
 */
function order({ id: client_id }: Member, type_id: number, id: number, create_time: string): Order {
  const parts: Part[] = []
  for (let { cents } = examTypeBy(type_id); cents > 0; cents -= MOST) {
    parts.push({ id: id * 10 + parts.length, cents: Math.min(cents, MOST), isPaid: false })
  }
  return { id, client_id, type_id, parts, create_time }
}

/**
 * 0 is open, 1 paid, 2 refunded, the numbers that order_list receives as status. The refund is
 * tested first because the parts stay marked as paid after it.
 */
const stateOf = ({ parts, refund_time }: Order) => (refund_time ? 2 : parts.every(({ isPaid }) => isPaid) ? 1 : 0)
const sumOf = ({ parts }: Order) => parts.reduce((sum, { cents }) => sum + cents, 0)
const numberOf = ({ id, create_time }: Order) => `E${create_time.slice(0, 10).replaceAll('-', '')}${id}`
/**
 * Finds only the member's own orders; somebody else's is refused in the same words as one that
 * doesn't exist.
 */
const orderBy = ({ id: client_id }: Member, id: unknown) =>
  orders.find((order) => order.client_id === client_id && order.id === Number(id)) ?? refuse('没有这个订单')

/** Until the exam has been taken, its money can be asked back. */
const canRefund = (order: Order) => {
  const result = resultOf(memberById(order.client_id), order.type_id)
  // One paid part is enough, so a half-paid order can be refunded too. The score is checked rather
  // than the result, because a result may exist with the fee noted and no exam taken.
  return !order.refund_time && order.parts.some(({ isPaid }) => isPaid) && result?.score === undefined
}

/** There is one open order for each exam. */
function create(member: Member, type_id: unknown) {
  const type = examTypeBy(type_id)
  // Refunded orders are passed over, so a new one can follow them. An open one is reused and
  // answered like a fresh one, which keeps repeated requests from piling up orders.
  const last = orders.find((it) => it.client_id === member.id && it.type_id === type.id && !it.refund_time)
  if (last && stateOf(last) === 1) refuse('您已缴费，无需重复缴费')
  if (!last) orders.unshift(order(member, type.id, newId(), daysAgo(0)))
  return { msg: '订单已生成' }
}

function pay(part: Part, order: Order) {
  // Opening the same code again, or after a refund, changes nothing.
  if (part.isPaid || order.refund_time) return
  part.isPaid = true
  // Only the last missing part goes on from here; until then the exam isn't marked as paid and the
  // formal paper stays closed.
  if (stateOf(order) !== 1) return
  order.pay_time = daysAgo(0)
  settleFee(memberById(order.client_id), examTypeBy(order.type_id), true)
}

/** Once the exam is taken the fee stays, and whoever serves the member earns a fifth of it. */
export function keepFee(member: Member, { id, leadsTo, type_name }: ExamType) {
  // Expects to run before the new score is stored. Books nothing if there is no fully paid order,
  // the exam leads to no role, the member has no place in that role or nobody above them, or a
  // score exists already.
  const order = orders.find((it) => it.client_id === member.id && it.type_id === id && stateOf(it) === 1)
  const node = leadsTo && nodeOf(member, leadsTo.role)
  const superior = node && superiorOf(node)
  if (!order || !superior || resultOf(member, id)?.score !== undefined) return
  const more = { oid: superior.oid, remark: `${member.true_name} ${type_name}` }
  // A fee of 1,280,000 cents brings the superior 256,000.
  book(accountOf(holderOf(superior), 'service'), sumOf(order) / 5, 'commission', more)
}

const list: Calls[string] = ({ fields, member }) => ({
  data: orders
    .filter((it) => it.client_id === member.id && stateOf(it) === Number(fields.status))
    .filter((it) => examTypeBy(it.type_id).track === Number(fields.type_id))
    .map((it) => ({
      id: it.id,
      type_id: it.type_id,
      type_name: examTypeBy(it.type_id).type_name,
      pay_money: inYuan(sumOf(it)),
      pay_no: numberOf(it),
      create_time: it.create_time,
      pay_time: it.pay_time,
      refund_time: it.refund_time,
      is_refund: Number(canRefund(it)),
    })),
})

const parts: Calls[string] = ({ fields, member }) => {
  const it = orderBy(member, fields.id)
  // The totals of the whole order are repeated on every part, so each row can be shown by itself.
  const whole = {
    all_money: inYuan(sumOf(it)),
    all_status: Number(stateOf(it) === 1),
    all_no: numberOf(it),
    all_time: it.create_time,
  }
  return {
    data: it.parts.map(({ id, cents, isPaid }) => ({
      id,
      type_id: it.type_id,
      pay_money: inYuan(cents),
      pay_status: Number(isPaid),
      ...whole,
    })),
  }
}

const partBy = (id: unknown) => {
  const order = orders.find(({ parts }) => parts.some((part) => part.id === Number(id)))
  const part = order?.parts.find((part) => part.id === Number(id))
  return order && part && { order, part }
}

export const calls: Calls = {
  'sappUrl3/tavoapp/ExamADAPay/create_order': ({ fields, member }) => create(member, fields.type_id),
  'sappUrl/tavoapp/TrainWxPayJson/createOrder': ({ fields, member }) => create(member, fields.type_id),
  'sappUrl3/tavoapp/ExamADAPay/order_list': list,
  'sappUrl/tavoapp/TrainWxPayJson/orderList': list,
  'sappUrl3/tavoapp/ExamADAPay/get_order': parts,
  'sappUrl/tavoapp/TrainWxPayJson/getOrder': parts,

  'sappUrl3/tavoapp/ExamADAPay/refund_deal': ({ fields, member }) => {
    const it = orderBy(member, fields.id)
    if (!canRefund(it)) refuse('该订单不能退款')
    it.refund_time = daysAgo(0)
    // Takes back the mark that the fee is paid, so the formal exam asks for it again.
    settleFee(member, examTypeBy(it.type_id), false)
    // Counts paid parts only, unlike sumOf, which gives the full price. With one part of 1,000,000
    // cents paid, 950,000 go back.
    const paid = it.parts.reduce((sum, { cents, isPaid }) => sum + (isPaid ? cents : 0), 0)
    return { msg: `退款成功，扣除5%手续费后，${inYuan(Math.round(paid * 0.95))}元将原路退回` }
  },

  'sappUrl3/tavoapp/ExamADAPay/ada_apy': ({ fields, member, origin }) => {
    const found = partBy(fields.id)
    // Covers an unknown part as well: found is then undefined, and undefined never equals the
    // member's id.
    if (found?.order.client_id !== member.id) return refuse('没有这个订单')
    if (found.part.isPaid) refuse('该订单已完成支付')
    const qrcode_url = `${origin}/services/exam_fee/${found.part.id}`
    console.log(`考试缴费（模拟）：打开 ${qrcode_url} 即完成支付`)
    return { qrcode_url }
  },
}

export const changes: Changes = {
  'sappUrl3/tavoapp/ExamADAPay/create_order': 'type_id',
  'sappUrl/tavoapp/TrainWxPayJson/createOrder': 'type_id',
  'sappUrl3/tavoapp/ExamADAPay/refund_deal': 'type_id id',
}

export const routes: Subsystem['routes'] = {
  /** What the code of a payment holds: opening it pays. */
  'services/exam_fee/'(_request, response, below) {
    const found = partBy(below)
    // The payment happens before the page is written, by part id alone; the member's own request
    // then sees it when the orders are loaded again.
    if (found) pay(found.part, found.order)
    const words = found
      ? text('支付成功', `已支付 ${inYuan(found.part.cents)} 元`, '请回到应用，刷新订单。')
      : text('没有这个订单')
    response
      .setHeader('content-security-policy', "default-src 'none'; style-src 'unsafe-inline'; sandbox")
      .setHeader('content-type', 'text/html; charset=utf-8')
      .end(htmlPage('支付宝（模拟）', `<header><i></i><h1>支付宝（模拟）</h1></header><main>${words}</main>`))
  },
}

/** 王芳's fees: exams that are paid, one with its money back, and a training of which the first part is paid. */
const PAST: [type_id: number, days: number, state: 'paid' | 'refunded' | 'open'][] = [
  [11, 2, 'open'],
  [7, 3, 'paid'],
  [8, 6, 'paid'],
  [7, 40, 'refunded'],
  [5, 130, 'paid'],
  [6, 340, 'paid'],
  [4, 400, 'paid'],
  [3, 420, 'paid'],
  [2, 500, 'paid'],
  [1, 800, 'paid'],
]
// Ids run from 51 to 60 in the order of the list. The orders are filled in directly, without pay,
// so nothing here tells the exam results about the fees.
PAST.forEach(([type_id, days, state], i) => {
  const it = order(wang, type_id, 51 + i, daysAgo(days, 10))
  for (const part of it.parts) part.isPaid = state !== 'open'
  if (state !== 'open') it.pay_time = daysAgo(days, 10.5)
  // The refund comes two days after the payment. The parts remain paid, and refund_time alone
  // makes the state 2.
  if (state === 'refunded') it.refund_time = daysAgo(days - 2, 15)
  orders.push(it)
})
// Relies on the open training being first in PAST. Only one part is marked, so the order stays
// open but can already be refunded while its exam has no score.
orders[0].parts[0].isPaid = true
