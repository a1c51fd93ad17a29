/** Withdrawals: to a card at once, those that came back, and applications that the organisation decides. */
import { inYuan } from '../../src/common/text/amounts'
import { daysAgo } from '../basics/times'
import { type Calls, type Changes, each, pageOf, refuse } from '../server/calls'
import { newChallenge } from '../server/proof'
import { type Account, type AccountKind, accountOf, book, centsOf, type Entry } from '../world/cash'
import { type Member, wang } from '../world/members'
import { review } from '../world/reviews'
import { cardsOf, FEE, findCard, findSettlementCard } from './banks'
import { checkPayment } from './password'

function withdraw(account: Account, money: unknown, card: Entry['card']) {
  const cents = centsOf(money)
  // Who takes everything out pays the fee from it.
  const paid = Math.min(cents, account.usable - FEE)
  // With 10_000 cents usable and a fee of 200, asking for 5_000 pays 5_000, while asking for 9_900
  // or 10_000 pays 9_800. Asking for more than the balance is refused, and so is a balance that
  // doesn't exceed the fee, as nothing would be left to pay.
  if (cents > account.usable || paid <= 0) refuse('余额不足（含手续费2.00元）')
  // `paid` plus the fee is never more than what was usable, so the two bookings together can't
  // overdraw the account.
  book(account, -paid, 'withdrawal', { remark: '提现到银行卡', card })
  book(account, -FEE, 'charge', { remark: '提现手续费' })
  return { msg: `提现申请成功，${inYuan(paid)}元预计两小时内到账` }
}

/** Withdrawals that did not arrive, by the controller that made them. */
const failsOf = each((member) => ({
  DrawPay: member === wang ? failures(101, 7, '6222020200112233445') : [],
  AdaPayDraw: member === wang ? failures(201, 3, '6217001210012345678') : [],
}))

/**
 * Ids count up from `id`, sums grow by 10_000 cents and ages by 9 days from 3. The seven of
 * `DrawPay` are one more than a page of six holds, so its second page has an entry. `failsOf`
 * names this before it is defined, so its builder must not run while the module loads.
 */
const failures = (id: number, count: number, card_no: string) =>
  Array.from({ length: count }, (_, i) => ({
    id: id + i,
    inout_money: inYuan((i + 1) * 10_000),
    create_time: daysAgo(i * 9 + 3, 15),
    card_no,
    pay_sn: `P2026${id + i}`,
  }))

/**
 * Takes the failed withdrawal off the member's list, so asking again for the same id is refused.
 * It books nothing.
 */
function redraw(member: Member, controller: 'DrawPay' | 'AdaPayDraw', id: unknown) {
  const fails = failsOf(member)[controller]
  const place = fails.findIndex((fail) => fail.id === Number(id))
  if (place < 0) refuse('该笔提现已重新处理')
  fails.splice(place, 1)
  return { msg: '已重新提现，请留意到账' }
}

/**
 * One request for a withdrawal. It starts as waiting and is passed or refused by the review; the
 * remark gives the reason for a refusal.
 */
interface Application {
  cents: number
  state: 'waiting' | 'passed' | 'refused'
  update_time: string
  remark: string
}
/** The place is the app's `verify_type`. */
const STATES: Application['state'][] = ['waiting', 'passed', 'refused']

const applicationsOf = each((member) => {
  // The age sets the sum too: 1, 6 and 12 days give 20_000, 70_000 and 130_000 cents.
  const sample = (state: Application['state'], days: number, remark = ''): Application => ({
    cents: (days + 1) * 10_000,
    state,
    update_time: daysAgo(days, 11),
    remark,
  })
  const made: Partial<Record<AccountKind, Application[]>> = {}
  // Other members start without any list; `listOf` adds one per account when it is first needed.
  if (member !== wang) return made
  made.main = [sample('waiting', 1), sample('passed', 6), sample('refused', 12, '银行卡信息有误')]
  made.deal = [sample('refused', 9, '请更换银行卡')]
  made.bonus = [sample('passed', 4)]
  return made
})

/** The pages of one account for withdrawals that the organisation decides. */
function offline(base: string, controller: string, kind: AccountKind): Calls {
  // Stores the new list before returning it. A bare empty array would be lost, along with the
  // application that `draw_money` puts into it.
  const listOf = (member: Member) => {
    const lists = applicationsOf(member)
    lists[kind] ??= []
    return lists[kind]
  }
  return {
    [`${base}/tavoapp/${controller}/apply_list`]: ({ member }) => ({
      data: listOf(member).map(({ cents, state, update_time, remark }) => ({
        amount: inYuan(cents),
        verify_type: STATES.indexOf(state),
        update_time,
        remark,
      })),
    }),
    [`${base}/tavoapp/${controller}/draw_money`]: ({ fields, member }) => {
      const cents = centsOf(fields.amount)
      // Sum, account and card are all settled before the booking, so a bad request takes no money.
      const account = accountOf(member, kind)
      const card = findCard(member, fields.card_id)
      // The full sum is taken at once, without a fee, so it can't be withdrawn again while the
      // application waits.
      book(account, -cents, 'withdrawal', { remark: '线下提现申请', card })
      const application: Application = { cents, state: 'waiting', update_time: daysAgo(0), remark: '' }
      listOf(member).unshift(application)
      // Changes the very object that stands in the list, so the next `apply_list` shows the
      // decision. The time is set last and so is always that of the decision.
      const decided = (change: Partial<Application>) => Object.assign(application, change, { update_time: daysAgo(0) })
      review(
        member,
        '线下提现申请',
        { 金额: `${inYuan(cents)} 元`, 银行卡: `${card.b_bank_name} ${card.card_no}` },
        {
          // The money left with the request, so passing it books nothing.
          pass: () => decided({ state: 'passed' }),
          // Returns the same sum to the same account. The reviewer's remark goes to the
          // application, while the ledger gets a fixed text.
          sendBack(remark) {
            decided({ state: 'refused', remark })
            book(account, cents, 'refund', { remark: '线下提现退回' })
          },
        },
      )
      return { msg: '申请成功，请等待审核' }
    },
  }
}

export const calls: Calls = {
  'sappUrl/tavoapp/MyFunds/cashWithdrawal': ({ member }) => ({
    data: cardsOf(member),
    usable_assets: inYuan(accountOf(member).usable).replace(/\B(?=(\d{3})+\.)/g, ','),
  }),
  'sappUrl3/tavoapp/DrawPay/getCode': () => ({ code: newChallenge() }),
  'sappUrl3/tavoapp/AdaPayDraw/getCode': () => ({ code: newChallenge() }),
  'sappUrl3/tavoapp/DrawPay/draw': (call) => {
    // Has to stay ahead of the withdrawal, which pays out without asking for the password itself.
    checkPayment(call)
    const { fields, member } = call
    return withdraw(accountOf(member), fields.money, findCard(member, fields.card_id))
  },
  'sappUrl3/tavoapp/AdaPayDraw/draw': (call) => {
    checkPayment(call)
    const { fields, member } = call
    // Renames the settlement card's fields to those of a bank card, as the ledger keeps one form
    // for both.
    const { bank_name, card_id } = findSettlementCard(member, fields.c_id)
    return withdraw(accountOf(member, 'service'), fields.money, { b_bank_name: bank_name, card_no: card_id })
  },
  'sappUrl3/tavoapp/DrawPay/draw_fails': ({ fields, member }) => ({
    data: pageOf(failsOf(member).DrawPay, fields.page, 6),
  }),
  'sappUrl3/tavoapp/AdaPayDraw/draw_fails': ({ fields, member }) => ({
    data: pageOf(failsOf(member).AdaPayDraw, fields.page, 6),
  }),
  'sappUrl3/tavoapp/DrawPay/fails_redraw': ({ fields, member }) => {
    // Called just to refuse a card that isn't the member's; the card itself isn't passed on.
    findCard(member, fields.card_id)
    return redraw(member, 'DrawPay', fields.id)
  },
  'sappUrl3/tavoapp/AdaPayDraw/fails_redraw': ({ fields, member }) => {
    findSettlementCard(member, fields.c_id)
    return redraw(member, 'AdaPayDraw', fields.id)
  },

  'sappUrl2/tavoapp/PublicCashApplication/assets': ({ member }) => ({ data: inYuan(accountOf(member).usable) }),
  ...offline('sappUrl2', 'PublicCashApplication', 'main'),
  ...offline('sappUrl3', 'PublicCashApplicationQnJy', 'deal'),
  ...offline('sappUrl3', 'PublicCashApplicationQnFh', 'bonus'),
  ...offline('sappUrl3', 'PublicCashApplicationQnCz', 'recharge'),
}

/**
 * The calls that change something, with their field names. The last four keys repeat paths that
 * `offline` puts together, so a change to its arguments has to be made here too.
 */
export const changes: Changes = {
  'sappUrl3/tavoapp/DrawPay/draw': 'old_code need_code card_id money',
  'sappUrl3/tavoapp/AdaPayDraw/draw': 'old_code need_code c_id money',
  'sappUrl3/tavoapp/DrawPay/fails_redraw': 'card_id id',
  'sappUrl3/tavoapp/AdaPayDraw/fails_redraw': 'c_id id',
  'sappUrl2/tavoapp/PublicCashApplication/draw_money': 'amount card_id',
  'sappUrl3/tavoapp/PublicCashApplicationQnJy/draw_money': 'amount card_id',
  'sappUrl3/tavoapp/PublicCashApplicationQnFh/draw_money': 'amount card_id',
  'sappUrl3/tavoapp/PublicCashApplicationQnCz/draw_money': 'amount card_id',
}
