/** The wallet: payment password, cards, accounts, ledgers, withdrawals. The orders of WeChat stand in `cash_orders.ts`. */
import { randomInt } from 'node:crypto'
import { inYuan, toCents } from '../../src/common/text/amounts'
import { fromGbkBase64 } from '../../src/common/text/gbk'
import { logo } from '../pictures/drawings'
import { type Call, type Calls, each, pageOf, refuse } from '../server/calls'
import { newChallenge, provenPassword } from '../server/proof'
import type { Member } from '../world/members'
import { daysAgo } from '../world/times'
import { BANKS, type BankCard, balanceOf, bankCard, book, cashOf, centsOf, type Entry, FEE, newId } from './cash'

/**
 * The second argument of `refuse` for a wrong payment password; the other refusals here go without
 * it.
 */
const WRONG_PASSWORD = 2

/** Ends the call unless the six digits in its proof are the member's. */
function checkPayment({ fields, member }: Call) {
  if (provenPassword(fields) !== member.payPassword) refuse('支付密码错误', WRONG_PASSWORD)
}

/** The six digits of an entry that carries the session token behind them. */
function joinedPassword(code: unknown, public_tk: unknown) {
  // The decoded entry reads as six digits, `&&&` and the token. The token has to equal the
  // session's `public_tk`, so an entry made for another session is refused even if its digits are
  // right.
  const [digits, token] = fromGbkBase64(`${code ?? ''}`).split('&&&')
  if (token !== public_tk || !/^\d{6}$/.test(digits)) refuse('密码格式不正确')
  return digits
}

function takePassword({ fields, member }: Call) {
  // Both entries go through the same check before they are compared, and the stored password stays
  // untouched until they agree.
  const [first, again] = [fields.password, fields.again_password].map((code) => joinedPassword(code, fields.public_tk))
  if (first !== again) refuse('两次密码不一样！')
  member.payPassword = first
}

/**
 * Kept per member: the outstanding code, and when it was sent in milliseconds. Both start out as
 * nothing sent.
 */
const smsOf = each(() => ({ code: '', at: 0 }))
const secondsSince = (time: number) => Math.floor((Date.now() - time) / 1000)

/**
 * Looks among this member's own cards only, so the id of another member's card is refused like an
 * unknown one. As `refuse` ends the call, the result is always a card.
 */
const findCard = (member: Member, id: unknown) =>
  cashOf(member).cards.find((card) => card.id === Number(id)) ?? refuse('请选择银行卡')
/**
 * Settlement cards are a separate list with other field names, so the two finders can't stand in
 * for each other.
 */
const findSettlementCard = (member: Member, id: unknown) =>
  cashOf(member).settlementCards.find((card) => card.id === Number(id)) ?? refuse('请选择银行卡')

/** One page of a ledger, filtered by type and day, with the totals of what fits. */
function ledger(entries: Entry[], { type_id, time, p }: Call['fields'], size: number) {
  // A missing or zero `type_id` lets all types through. `time` is compared with the start of
  // `create_time`, so a day picks that day, a shorter prefix picks more, and none picks
  // everything.
  const fitting = entries.filter(
    (entry) => (!Number(type_id) || entry.type_id === Number(type_id)) && entry.create_time.startsWith(time ?? ''),
  )
  // Type 0 is money out and type 1 money in. The entries hold yuan as text, so they are added as
  // whole cents and turned back at the end: 100.00 and 2.00 paid out give 10_000 + 200 cents, or
  // 102.00.
  const sum = (inout_type: number) =>
    inYuan(
      fitting
        .filter((entry) => entry.inout_type === inout_type)
        .reduce((all, entry) => all + Math.abs(toCents(entry.inout_money)), 0),
    )
  // `page_count` is the number of fitting entries, not of pages: 23 entries at ten a page give 23.
  // The totals don't change from page to page either.
  return {
    page_count: fitting.length,
    data: pageOf(fitting, p, size),
    pay: sum(0),
    income: sum(1),
    msg: fitting.length ? '' : '没有数据',
  }
}

/** Bills of the sub-accounts, filtered by type and month. */
const bill = (entries: Entry[], types: string[], { type_id, time, t, p }: Call['fields']) =>
  pageOf(
    entries
      .map((entry, i) => ({ ...entry, type: (i % types.length) + 1, type_name: types[i % types.length] }))
      .filter(
        (entry) =>
          (!Number(type_id) || entry.type === Number(type_id)) && entry.create_time.startsWith(time ?? t ?? ''),
      ),
    p,
    5,
  )

/** A withdrawal to a card, paid at once. */
function withdraw(account: Parameters<typeof book>[0], money: unknown, card: { b_bank_name: string; card_no: string }) {
  const cents = centsOf(money)
  // The fee comes on top of the sum, so the account has to hold both. The test covers the two
  // bookings below together; neither is made if it fails. The text spells out the fee and has to
  // follow `FEE`.
  if (cents + FEE > account.usable) refuse('余额不足（含手续费2.00元）')
  // The sum and the fee are separate entries, of types 10 and 11, so the ledger can filter them
  // apart. Only the first carries the card.
  book(account, -cents, 10, { remark: '提现到银行卡', ...card })
  book(account, -FEE, 11, { remark: '提现手续费' })
  return { msg: `提现申请成功，${inYuan(cents)}元预计两小时内到账` }
}

function redraw(member: Member, controller: 'DrawPay' | 'AdaPayDraw', id: unknown) {
  // Each controller has its own list of failed withdrawals, so an id counts only within the list
  // it was shown in.
  const fails = cashOf(member).fails[controller]
  const place = fails.findIndex((fail) => fail.id === Number(id))
  if (place < 0) refuse('该笔提现已重新处理')
  // Taking the entry out is what makes a second attempt fail the test above. No money is booked
  // here.
  fails.splice(place, 1)
  return { msg: '已重新提现，请留意到账' }
}

/** Offline applications: an account of the member's, and what was applied for. */
const applicationsOf = each(() => ({
  former: [sample(0), sample(1), sample(2, '银行卡信息有误')],
  deal: [sample(2, '请更换银行卡')],
  bonus: [sample(1)],
  recharge: [] as ReturnType<typeof sample>[],
}))
/**
 * The state sets the sum and the age: 0, 1 and 2 give 30_000, 60_000 and 90_000 cents, dated
 * today, 6 and 12 days ago. `applicationsOf` names this constant before it is defined, which works
 * as long as its builder runs after the module has loaded.
 */
const sample = (verify_type: number, remark = '') => ({
  amount: inYuan((verify_type + 1) * 30_000),
  verify_type,
  update_time: daysAgo(verify_type * 6),
  remark,
})

/**
 * Makes the two calls of one controller. `account` picks both the ledger and the list of
 * applications, so the two have to use the same keys.
 */
const applications = (base: string, controller: string, account: 'former' | 'deal' | 'bonus' | 'recharge'): Calls => ({
  [`${base}/tavoapp/${controller}/apply_list`]: ({ member }) => ({ data: applicationsOf(member)[account] }),
  [`${base}/tavoapp/${controller}/draw_money`]: ({ fields, member }) => {
    const cents = centsOf(fields.amount)
    // Looked up before the booking, so an unknown card leaves the account unchanged.
    const { b_bank_name, card_no } = findCard(member, fields.card_id)
    // The sum is booked with the application, at `verify_type` 0, and without a fee entry.
    book(cashOf(member).accounts[account], -cents, 10, { remark: '线下提现申请', b_bank_name, card_no })
    applicationsOf(member)[account].unshift({
      amount: inYuan(cents),
      verify_type: 0,
      update_time: daysAgo(0),
      remark: '',
    })
    return { msg: '申请成功，请等待审核' }
  },
})

const PROVINCES = { 浙江省: ['杭州市', '宁波市', '温州市'], 上海市: ['上海市'], 四川省: ['成都市', '绵阳市'] }
/**
 * The values follow the order of `PROVINCES`: 0011, 0012 and 0013. Moving a province changes its
 * value.
 */
const provs = Object.keys(PROVINCES).map((title, i) => ({ value: `00${i + 11}`, title }))
/**
 * Takes the place of the province, not its value: place 0 gives the cities 1101 to 1103, place 2
 * gives 1301 and 1302. For an unknown place, such as the -1 of a failed `findIndex`, the list is
 * empty.
 */
const citysOf = (province: number) =>
  (Object.values(PROVINCES)[province] ?? []).map((title, i) => ({ value: `${province + 11}0${i + 1}`, title }))

/** What a new bank card and a changed one have in common. */
const branchOf = ({ open_bank, bank_province, bank_city, bank_area = '', card_mobile }: Call['fields']) => ({
  open_bank,
  bank_province,
  bank_city,
  bank_area,
  card_mobile,
})

/**
 * Each key is a request path and its function builds the answer from the fields and the member.
 * Refusals leave by way of `refuse`, so a function that returns has succeeded, even if it returns
 * nothing.
 */
export const calls: Calls = {
  // the payment password
  'sappUrl/tavoapp/MyFunds/passwordStart': ({ member }) => (member.payPassword ? {} : refuse('您还没有设置支付密码')),
  'sappUrl/tavoapp/NewMyFunds/initialData': () => ({ a: newChallenge() }),
  'sappUrl/tavoapp/NewMyFunds/createPayPassword': ({ fields, member }) => {
    member.payPassword = provenPassword(fields)
    return { msg: '支付密码设置成功' }
  },
  'sappUrl/tavoapp/NewMyFunds/verifyPassword': (call) => checkPayment(call),
  'sappUrl/tavoapp/MyFunds/getMobile': ({ member }) => {
    const { mobile } = member.data
    // Whole seconds since the last code; a value of 60 or more, or no code at all, is reported as
    // 0.
    const passed = secondsSince(smsOf(member).at)
    return { data: mobile, mobile: `${mobile.slice(0, 3)}****${mobile.slice(-4)}`, time: passed < 60 ? passed : 0 }
  },
  'common_url/tavoapp/NewMyFunds/sendSms': ({ member }) => {
    const sms = smsOf(member)
    // Changes the stored object in place, which `resetPwd` reads later. The bounds give six digits
    // without a leading zero.
    Object.assign(sms, { code: `${randomInt(100_000, 1_000_000)}`, at: Date.now() })
    console.log(`短信（模拟）发给 ${member.data.mobile}：验证码 ${sms.code}`)
    return { msg: `验证码已发送（模拟短信：${sms.code}）`, stoken: newChallenge() }
  },
  'sappUrl/tavoapp/NewMyFunds/resetPwd': ({ fields, member }) => {
    const sms = smsOf(member)
    if (!sms.code || sms.code !== fields.sms) refuse('短信验证码不正确')
    member.payPassword = provenPassword(fields)
    // Uses up the code, so a second reset needs a new message. It comes last, so a proof that
    // fails doesn't cost the member the code.
    sms.code = ''
    return { msg: '支付密码已重置' }
  },
  'sappUrl/tavoapp/MyFunds/createPassword': (call) => {
    takePassword(call)
    return { msg: '支付密码设置成功' }
  },
  'sappUrl/tavoapp/MyFunds/verificationPassword': ({ fields, member }) => {
    if (joinedPassword(fields.password, fields.public_tk) !== member.payPassword) refuse('原支付密码错误')
  },
  'sappUrl/tavoapp/MyFunds/passwordChange': (call) => {
    takePassword(call)
    return { msg: '支付密码修改成功' }
  },

  // bank cards
  'sappUrl2/tavoapp/BankManage/bank_new_manage': ({ member }) => ({ data: cashOf(member).cards }),
  'sappUrl2/tavoapp/BankManage/add_bank_start_data': ({ fields }) => ({
    data: fields.type_id === '2' ? BANKS.filter((_, i) => i !== 1 && i !== 2 && i !== 3) : BANKS,
  }),
  'sappUrl2/tavoapp/BankManage/add_new_bank_tl': ({ fields, member }) => {
    // `bank_type` is the bank's id, unlike the `bid` of a settlement card, which is a place in
    // `BANKS`.
    const bank = BANKS.find(({ id }) => id === Number(fields.bank_type)) ?? refuse('请选择银行')
    const { cards } = cashOf(member)
    // Between 15 and 19 digits without spaces; a missing number fails here too.
    if (!/^\d{15,19}$/.test(fields.card_no)) refuse('银行卡号不正确')
    // Compares with this member's bank cards only, not with other members' or with settlement
    // cards.
    if (cards.some(({ card_no }) => card_no === fields.card_no)) refuse('该银行卡已绑定')
    cards.push(bankCard({ b_bank_name: bank.bank_name, card_no: fields.card_no, ...branchOf(fields) }))
  },
  'sappUrl2/tavoapp/BankManage/edit_card': ({ fields, member }) => {
    const { cards, settlementCards } = cashOf(member)
    // Searches both kinds of card, bank cards first, so the ids have to differ across the two
    // lists.
    const card =
      [...cards, ...settlementCards].find(({ id }) => id === Number(fields.card_id)) ?? refuse('请选择银行卡')
    // Changes the card in place and touches just the fields of `branchOf`; the card's number can't
    // be changed this way.
    Object.assign(card, branchOf(fields))
    return { msg: '保存成功' }
  },
  'sappUrl/tavoapp/MyFunds/relieveBankCard': ({ fields, member }) => {
    const { cards } = cashOf(member)
    // `findCard` refuses an unknown id before `splice` runs. Otherwise `indexOf` would give -1,
    // and `splice` would remove the last card.
    cards.splice(cards.indexOf(findCard(member, fields.id)), 1)
  },
  'sappUrl3/tavoapp/DrawPay/verify_bank_card': ({ fields, member }) => {
    const card = findCard(member, fields.card_id)
    // The check costs the member the fee, taken from the `former` account, and the card is marked
    // as usable only after the booking.
    book(cashOf(member).accounts.former, -FEE, 5, {
      remark: '银行卡验证',
      b_bank_name: card.b_bank_name,
      card_no: card.card_no,
    })
    card.is_use = 1
    return { msg: '验证成功' }
  },

  // the settlement card of the payout service
  'sappUrl3/tavoapp/UserAssets/adapay_bank_card_index': ({ member }) => ({ data: cashOf(member).settlementCards }),
  'sappUrl3/tavoapp/UserAssets/adapay_get_bank': () => ({ data: BANKS }),
  'sappUrl3/tavoapp/UserAssets/adapay_prov_city': ({ fields }) =>
    fields.prov_no
      ? { citys: citysOf(provs.findIndex(({ value }) => value === fields.prov_no)) }
      : { provs, citys: citysOf(0) },
  'sappUrl3/tavoapp/UserAssets/adapay_del_bank_card': ({ fields, member }) => {
    const { settlementCards } = cashOf(member)
    // Here too the finder has to refuse first, so that `splice` never gets -1. With the card gone,
    // another can be added.
    settlementCards.splice(settlementCards.indexOf(findSettlementCard(member, fields.cid)), 1)
  },
  'sappUrl3/tavoapp/UserAssets/adapay_add_bank_card': ({ fields, member }) => {
    // `bid` counts places in `BANKS` from 0, so reordering that list changes what it means. A
    // place outside the list is refused.
    const bank = BANKS[Number(fields.bid)] ?? refuse('请选择银行')
    const { settlementCards } = cashOf(member)
    // At most one settlement card per member; the old one has to be deleted before a new one is
    // added.
    if (settlementCards.length) refuse('只能绑定一张结算卡')
    // The city has to belong to the province: 0011 with 1102 passes, 0011 with 1301 doesn't. An
    // unknown province has no cities and so fails as well.
    if (
      !citysOf(provs.findIndex(({ value }) => value === fields.prov_code)).some(
        ({ value }) => value === fields.area_code,
      )
    )
      refuse('开户行所在地不正确')
    // `card_id` holds the card's number, while `id` is the key that deleting and withdrawing look
    // it up by.
    settlementCards.push({
      id: newId(),
      bank_name: bank.bank_name,
      card_id: fields.card_id,
      logo: logo(bank.bank_name),
      is_mobile: 0,
      is_addr: 0,
    })
  },

  // accounts and ledgers
  'sappUrl3/tavoapp/UserAssets/index': ({ member }) => {
    // The answer names the accounts differently from the code, so the pairs below are the only
    // link between the two.
    const { former, service, deal, report, bonus, recharge } = cashOf(member).accounts
    return {
      assets: balanceOf(former),
      adapay_assets: balanceOf(service),
      qnpay_assets: balanceOf(deal),
      qnpay_rep_assets: balanceOf(report),
      qnpay_kfb_assets: balanceOf(bonus),
      qnpay_rec_assets: balanceOf(recharge),
    }
  },
  'sappUrl3/tavoapp/UserAssets/assets_index': ({ fields, member }) =>
    ledger(cashOf(member).accounts.former.entries, fields, 10),
  'sappUrl3/tavoapp/UserAssets/adapay_assets_index': ({ fields, member }) =>
    ledger(cashOf(member).accounts.service.entries, fields, 10),
  'sappUrl/tavoapp/MyFunds/details': ({ fields, member }) => {
    // The request doesn't say which account the bill is in, so all are searched. The first match
    // wins, so ids have to be unique across accounts.
    const entries = Object.values(cashOf(member).accounts).flatMap((account) => account.entries)
    return { data: entries.find((entry) => entry.id === Number(fields.id)) ?? refuse('没有这条账单') }
  },
  'sappUrl3/tavoapp/QNPayDeal/qnpay_bill': ({ member }) => {
    const { usable, frozen } = cashOf(member).accounts.deal
    // The rest is found by subtraction so that no cent is lost: 10_001 splits into 5_000 and
    // 5_001. What is frozen is shown with the first half alone.
    const [half, rest] = [Math.floor(usable / 2), usable - Math.floor(usable / 2)]
    return {
      ...overage('yxg', half, frozen),
      ...overage('yxsyq', rest, 0),
      ...overage('hwjt', 0, 0),
      ...overage('js', 0, 0),
    }
  },
  'sappUrl3/tavoapp/QNPayBonusDeal/qnpay_bonus_bill': ({ member }) => {
    // The whole balance goes under the first name; the others are sent as zero so that their
    // fields are present.
    const { usable, frozen } = cashOf(member).accounts.bonus
    return {
      ...overage('yxg_gx', usable, frozen),
      ...overage('yxsyq_gx', 0, 0),
      ...overage('yxg_bonus', 0, 0),
      ...overage('yxsyq_bonus', 0, 0),
      ...overage('kfb_bonus', 0, 0),
    }
  },
  'sappUrl3/tavoapp/QNPayDeal/qnpay_index': ({ fields, member }) => ({
    data: bill(cashOf(member).accounts.deal.entries, ['发行费', '会务津贴', '晋升奖励'], fields),
  }),
  'sappUrl3/tavoapp/QNPayBonusDeal/qnpay_index': ({ fields, member }) => ({
    data: bill(
      cashOf(member).accounts.bonus.entries,
      ['客服部分红', '优先股分红', '收益权分红', '优先股股息', '收益权股息'],
      fields,
    ),
  }),

  // withdrawals
  'sappUrl/tavoapp/MyFunds/cashWithdrawal': ({ member }) => {
    const { accounts, cards } = cashOf(member)
    // Puts commas between thousands: 1234567.00 becomes 1,234,567.00. The pattern counts groups of
    // three back from the decimal point, so it needs one in the text, and `\B` prevents a comma at
    // the very start.
    return { data: cards, usable_assets: inYuan(accounts.former.usable).replace(/\B(?=(\d{3})+\.)/g, ',') }
  },
  'sappUrl3/tavoapp/DrawPay/getCode': () => ({ code: newChallenge() }),
  'sappUrl3/tavoapp/AdaPayDraw/getCode': () => ({ code: newChallenge() }),
  'sappUrl3/tavoapp/DrawPay/draw': (call) => {
    // Comes before everything else, so a wrong password ends the call with no money booked.
    checkPayment(call)
    const { fields, member } = call
    return withdraw(cashOf(member).accounts.former, fields.money, pick(findCard(member, fields.card_id)))
  },
  'sappUrl3/tavoapp/AdaPayDraw/draw': (call) => {
    checkPayment(call)
    const { fields, member } = call
    // Settlement cards call the bank `bank_name` and the number `card_id`; they are renamed below
    // to what the ledger entry uses.
    const { bank_name, card_id } = findSettlementCard(member, fields.c_id)
    return withdraw(cashOf(member).accounts.service, fields.money, { b_bank_name: bank_name, card_no: card_id })
  },
  'sappUrl3/tavoapp/DrawPay/draw_fails': ({ fields, member }) => ({
    data: pageOf(cashOf(member).fails.DrawPay, fields.page, 6),
  }),
  'sappUrl3/tavoapp/AdaPayDraw/draw_fails': ({ fields, member }) => ({
    data: pageOf(cashOf(member).fails.AdaPayDraw, fields.page, 6),
  }),
  'sappUrl3/tavoapp/DrawPay/fails_redraw': ({ fields, member }) => {
    // The result isn't used: the call is there to refuse a card that isn't the member's before the
    // failed withdrawal is taken off the list.
    findCard(member, fields.card_id)
    return redraw(member, 'DrawPay', fields.id)
  },
  'sappUrl3/tavoapp/AdaPayDraw/fails_redraw': ({ fields, member }) => {
    findSettlementCard(member, fields.c_id)
    return redraw(member, 'AdaPayDraw', fields.id)
  },

  // offline withdrawals
  'sappUrl2/tavoapp/PublicCashApplication/assets': ({ member }) => ({
    data: inYuan(cashOf(member).accounts.former.usable),
  }),
  ...applications('sappUrl2', 'PublicCashApplication', 'former'),
  ...applications('sappUrl3', 'PublicCashApplicationQnJy', 'deal'),
  ...applications('sappUrl3', 'PublicCashApplicationQnFh', 'bonus'),
  ...applications('sappUrl3', 'PublicCashApplicationQnCz', 'recharge'),
}

/**
 * `withdraw` spreads the card into the booking, so a whole card would bring its other fields
 * along, its id among them.
 */
const pick = ({ b_bank_name, card_no }: BankCard) => ({ b_bank_name, card_no })
/**
 * Builds the two field names from a prefix: `yxg` gives `yxg_available_overage` and
 * `yxg_unavailable_overage`. The results are spread into one answer, so the prefixes have to
 * differ.
 */
const overage = (name: string, usable: number, frozen: number) => ({
  [`${name}_available_overage`]: inYuan(usable),
  [`${name}_unavailable_overage`]: inYuan(frozen),
})
