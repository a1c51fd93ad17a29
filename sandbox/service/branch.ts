/** The branch of who founded a service department: its customers, its shares, and what it earns each month. */
import { inYuan } from '../../src/common/text/amounts'
import { between, oneOf } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { allottedTo, type Lot, sharesIn } from '../org/allotments'
import { type Call, type Calls, pageOf, refuse } from '../server/calls'
import { companyBy } from '../world/companies/companies'
import { holdersOf } from '../world/companies/people'
import { type Member, memberById } from '../world/members'
import { allBelow, type Node, nodeOf, type Role } from '../world/tree'

/**
 * Goes out as the code of the refusal, so the app can tell a member without a branch from other
 * refusals.
 */
const NO_RIGHT = 2
/**
 * The calls below get their branch through this, so a member who holds no department is refused
 * before any figures are made.
 */
const branchOf = (member: Member) => nodeOf(member, 'department') ?? refuse('您还不能成立分部', NO_RIGHT)

const KINDS: Record<string, Lot['kind']> = { 1: 'stock', 2: 'income right' }

/** What the shares of one company brought in the last months, in cents. */
const dividends = (company_id: number, shares: number) =>
  [1, 2, 3, 4].map((months) => {
    // Two to six cents a share, drawn by company and month. With 1,000 shares at 4 cents that is
    // 4,000 cents: 40 yuan, of which four fifths, 32 yuan, are available.
    const cents = Math.round(shares * between(2, 6, `${company_id}/${months}`, 'dividend'))
    // The money arrives twelve days after the day that gives the month its name: for the first
    // entry 18 days ago against 30, for the second 48 against 60.
    const time = daysAgo(months * 30 - 12, 10)
    return {
      distribution_month: daysAgo(months * 30, 10).slice(0, 7),
      dividend_money: inYuan(cents),
      available_overage: inYuan(Math.round(cents * 0.8)),
      create_time: time,
    }
  })

/**
 * One row per company, in the order in which the companies first appear among the lots. The set
 * drops repeats, and the shares of a company's several lots are added up.
 */
function allotmentsOf(branch: Node, kind: Lot['kind']) {
  const lots = allottedTo(branch, kind)
  return [...new Set(lots.map(({ company_id }) => company_id))].map((company_id) => {
    const { company_name, id } = companyBy(company_id)
    const shares = sharesIn(lots.filter((lot) => lot.company_id === id))
    return { company_name, all_stock: shares, enterprise_id: id, init_comp_id: id, guxi: dividends(id, shares) }
  })
}

const SOURCES = ['考证服务费分红', '交易服务费分红', '优先股分红', '报告服务费分红']

interface Entry {
  type_name: string
  create_time: string
  /** In cents. */
  bonus: number
  /**
   * In cents as well, and already contained in `bonus`: what the branch keeps is `bonus - cost`.
   */
  cost: number
}

/** Every other day something comes in. A fifth of it is for administration. */
const entriesOf = ({ oid }: Node) =>
  Array.from({ length: 200 }, (_, place): Entry => {
    // Whole yuan turned into cents, so that a fifth of it is a whole number too: 20 yuan are 2,000
    // cents, with a cost of 400. Place 0 is yesterday and place 199 is 399 days ago, which leaves
    // the entries newest first.
    const cents = between(20, 600, `${oid}/${place}`, 'bonus') * 100
    return {
      type_name: oneOf(SOURCES, `${oid}/${place}`, 'source'),
      create_time: daysAgo(2 * place + 1, 9 + (place % 8)),
      bonus: cents,
      cost: cents / 5,
    }
  })
const sum = (entries: Entry[], field: 'bonus' | 'cost') => entries.reduce((sum, it) => sum + it[field], 0)
/**
 * `month` is the beginning of a time, such as "2026-11".
 */
const inMonth = (entries: Entry[], month: string) => entries.filter(({ create_time }) => create_time.startsWith(month))

/** The month that is over, as "2026-11". */
function lastMonth() {
  const now = new Date()
  // In January the month becomes -1, which `Date` takes as December of the year before. The 15th
  // exists in any month, whereas the 31st could spill over into the next one. The Swedish locale
  // writes dates as "2026-11-15", whose first seven characters are the month.
  return new Date(now.getFullYear(), now.getMonth() - 1, 15).toLocaleDateString('sv').slice(0, 7)
}

function bill({ fields, member }: Call) {
  // An empty `time` or `month` falls through to the next choice, and in the end to last month.
  const entries = inMonth(entriesOf(branchOf(member)), fields.time || fields.month || lastMonth())
  // The sums cover the whole month, while the rows below are one page of it.
  const [bonus, cost] = [sum(entries, 'bonus'), sum(entries, 'cost')]
  return {
    data: {
      shouru: inYuan(bonus - cost),
      juti: { fh: inYuan(bonus), xz: inYuan(cost) },
      recod: pageOf(entries, fields.page).map(({ bonus, cost, ...entry }) => ({
        ...entry,
        able_bonus_money: inYuan(bonus),
        admin_cost_money: inYuan(cost),
      })),
    },
  }
}

/** Members of the branch that are companies. */
const COMPANIES = [212, 213, 214, 215, 216, 217]

function overview({ member }: Call) {
  const branch = branchOf(member)
  const entries = entriesOf(branch)
  // The shares in `shouyi` come from last month's income, but `yue` adds up the administration
  // costs of all 200 entries.
  const earned = sum(inMonth(entries, lastMonth()), 'bonus')
  const customers = allBelow(branch)
  const count = (wanted: Role) => customers.filter(({ role }) => role === wanted).length
  // The four parts, 56, 20, 16 and 8, make 100 percent. As `earned` is a multiple of 100 cents,
  // they come out exact: 10,000 cents give 5,600, 2,000, 1,600 and 800.
  const part = (percent: number) => inYuan(Math.round((earned * percent) / 100))
  return {
    data: {
      yue: inYuan(sum(entries, 'cost')),
      guimo: {
        tzr_count: count('investor'),
        lics_count: count('planner'),
        hhr_count: count('partner'),
        zgs_count: COMPANIES.length,
      },
      peigu: { yxg: sharesIn(allottedTo(branch, 'stock')), yxsy: sharesIn(allottedTo(branch, 'income right')) },
      shouyi: { fzr: part(56), frg: part(20), pt: part(16), bl: part(8) },
      fenb: COMPANIES.map(companyBy).map((company) => ({
        company_name: company.company_name,
        true_name: holdersOf(company, 'legal representative')
          .map(({ client_id }) => memberById(client_id).true_name)
          .join(),
        create_time: company.create_time.slice(0, 10),
        s_achievement: inYuan(between(20, 400, company.id, 'achievement') * 10_000),
      })),
    },
  }
}

const controller = 'sappUrl/tavoapp/MyBranch'

export const calls: Calls = {
  [`${controller}/index`]: overview,
  [`${controller}/list`]: ({ fields, member }) => ({ data: allotmentsOf(branchOf(member), KINDS[fields.type]) }),
  // The single lots behind one row of the list, by the `enterprise_id` which that row carried. The
  // field is turned into a number because company ids are compared strictly.
  [`${controller}/peiguShow`]: ({ fields, member }) => {
    const lots = allottedTo(branchOf(member), KINDS[fields.type])
    const ofCompany = lots.filter(({ company_id }) => company_id === Number(fields.enterprise_id))
    return {
      data: pageOf(ofCompany, fields.page).map(({ c_time, client_id, num }) => ({
        all_stock_number: num,
        client_type: 1,
        true_name: memberById(client_id).true_name,
        create_time: c_time,
      })),
    }
  },
  [`${controller}/billDetails`]: bill,
}
