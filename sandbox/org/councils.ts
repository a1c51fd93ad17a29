/** District councils: who sits on them, the planners who live there, and what the seats earn. */
import { type Call, type Calls, pageOf, refuse } from '../server/calls'
import { row } from '../wallet/ledgers'
import { type AccountKind, accountOf, type Entry, type Seat } from '../world/cash'
import { type Member, memberById, wang } from '../world/members'
import { holderOf, type Node, nodes, titleOf } from '../world/tree'
import { yuanIn } from './accounts'
import { hasOffices } from './identity'
import { KINDS } from './members'

/**
 * `see_lcs` finds a council by `district_no`, while people are matched to it by city and district.
 */
interface Council {
  district_no: string
  /** Where it is, as members write their address. */
  city: string
  district: string
  holder: Member
}

/** 王芳 sits on the first, and above all of them. */
const COUNCILS: Council[] = [
  { district_no: '330106', city: '杭州市', district: '西湖区', holder: wang },
  { district_no: '330108', city: '杭州市', district: '滨江区', holder: memberById(1020) },
  { district_no: '330110', city: '杭州市', district: '余杭区', holder: memberById(1033) },
]

/**
 * Both names have to match exactly what the holder's address says; the district alone wouldn't do,
 * as cities may share a district's name.
 */
const livesIn =
  ({ city, district }: Council) =>
  (node: Node) =>
    holderOf(node).city === city && holderOf(node).district === district
/**
 * `client_id` is tested before the holder's address is asked for, so places without a holder drop
 * out first. `some` takes a node once, however many councils are given.
 */
const nodesIn = (councils: Council[]) =>
  nodes.filter((node) => node.platform_id === 1 && node.client_id && councils.some((council) => livesIn(council)(node)))

/** First all, then each kind. */
function countsIn(councils: Council[]) {
  const people = nodesIn(councils)
  // Two, three, none and one give [6, 2, 3, 0, 1]. The sum is right only because no node fits two
  // of the kinds asked for.
  const counted = (...kinds: string[]) => {
    const counts = kinds.map((kind) => people.filter(KINDS[kind]).length)
    return [counts.reduce((sum, count) => sum + count, 0), ...counts]
  }
  return { lcs: counted('sxlcs', 'cjlcs', 'zjlcs', 'gjlcs'), tzr: counted('yxtzr', 'hgtzr') }
}

/** The seats' part of the member's fees: the server knows their accounts by `client_type`. */
const ACCOUNTS: Record<number, [kind: AccountKind, seat: Seat]> = {
  8: ['service', 'council'],
  9: ['service', 'standing council'],
  13: ['deal', 'council'],
  14: ['deal', 'standing council'],
}
function earned(member: Member, client_type: number): Entry[] {
  // A number not in the table, or text that isn't a number, ends in the refusal.
  const [kind, seat] = ACCOUNTS[client_type] ?? refuse('没有该账户')
  // Only income of this very seat counts. The same account also holds entries of other seats or of
  // none, and money going out.
  return accountOf(member, kind).entries.filter((entry) => entry.cents > 0 && entry.seat === seat)
}

/**
 * `deals` and `exams` are numbers from `ACCOUNTS`: 13 and 8 for a council seat, 14 and 9 for the
 * standing council.
 */
const assets = (member: Member, deals: number, exams: number) => ({
  jy_money: yuanIn(earned(member, deals)),
  kz_money: yuanIn(earned(member, exams)),
  bg_money: '0.00',
})

/**
 * Serves both detail calls below: `client_type` alone decides which account is read, not the name
 * of the call.
 */
function ledger({ fields, member }: Call) {
  const data = pageOf(earned(member, Number(fields.client_type)), fields.p).map(row)
  return { data, msg: data.length ? '' : '没有更多账单了' }
}

const office = 'new_lanqi/user/UserOffice'
const nobody = () => refuse('您没有该职务')

export const calls: Calls = {
  [`${office}/ls_index`]: ({ member }) => {
    // Compares the member objects themselves, so the caller must be the same object that
    // `COUNCILS` holds, not a copy.
    const council = COUNCILS.find(({ holder }) => holder === member) ?? nobody()
    const { city, district, district_no } = council
    return {
      data: {
        cwls_true_name: wang.true_name,
        cwls_mobile: wang.mobile,
        area: city + district,
        district_no,
        assets: assets(member, 13, 8),
        lcs_info: countsIn([council]),
      },
    }
  },
  [`${office}/cwls_index`]: ({ member }) => {
    // No `return` is needed, as `nobody` ends in `refuse`; the code below relies on that.
    if (!hasOffices(member)) nobody()
    const ls = COUNCILS.map(({ city, district, holder: { mobile, true_name } }) => ({
      area: city + district,
      true_name,
      mobile,
    }))
    return { data: { ls, assets: assets(member, 14, 9), lcs_tzr: countsIn(COUNCILS) } }
  },
  [`${office}/see_lcs`]: ({ fields: { district_no, p, search = '' } }) => {
    // Compared as text, so the number must be sent as a string.
    const council = COUNCILS.find((one) => one.district_no === district_no) ?? refuse('没有该区域')
    const planners = nodesIn([council]).filter(({ role }) => role === 'planner')
    // The rows are made before the search, which reads name and mobile from them. Paging comes
    // last, so that pages count the matches only; an empty search fits everyone.
    const rows = planners.map((node) => {
      const { avatar_img, mobile, true_name } = holderOf(node)
      return { avatar_img, true_name, mobile, planner_level: titleOf(node) }
    })
    return {
      data: pageOf(
        rows.filter((one) => one.true_name.includes(search) || one.mobile.includes(search)),
        p,
      ),
    }
  },
  [`${office}/get_kz_detailed`]: ledger,
  [`${office}/get_jy_detailed`]: ledger,
}
