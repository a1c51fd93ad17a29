/** What a place in the service organisation is worth: stars, fees and shares, and the ledgers behind them. */
import { inYuan } from '../../src/common/text/amounts'
import { type Call, type Calls, pageOf, refuse } from '../server/calls'
import { row } from '../wallet/ledgers'
import { type Entry, earnedBy } from '../world/cash'
import type { Member } from '../world/members'
import { codeOf, holderOf, type Node, nodeBy, nodesOf, superiorOf } from '../world/tree'
import { allottedTo, bonusOf, dividendsOf, type Lot, sharesIn } from './allotments'
import { countsOf } from './members'
import { starsOf } from './ratings'

/** The fee accounts of a node. Allowances are paid into the account for deals, and are shown apart. */
const EARNED: Record<string, (node: Node) => Entry[]> = {
  // Both the sums in `dashboard` and the ledgers below read these functions, so a filter changed
  // here changes both alike. `pub_assets` and `jl_assets` split the same deal entries by kind, so
  // no entry is in both.
  ada_assets: (node) => earnedBy(node, 'service'),
  pub_assets: (node) => earnedBy(node, 'deal').filter(({ kind }) => kind !== 'allowance'),
  jl_assets: (node) => earnedBy(node, 'deal').filter(({ kind }) => kind === 'allowance'),
  fh_assets: (node) => earnedBy(node, 'bonus'),
}

/**
 * Adds the cents with their signs and turns them into yuan only at the end. No entries give the
 * text for 0.
 */
export const yuanIn = (entries: Entry[]) => inYuan(entries.reduce((sum, { cents }) => sum + cents, 0))

/**
 * Takes a function from kind to lots, so that allotted shares and dividends come out in the same
 * shape.
 */
const stocks = (lots: (kind: Lot['kind']) => Lot[]) => ({
  all_stock: sharesIn(lots('stock')),
  all_income_right: sharesIn(lots('income right')),
})

/** All that the pages of a node show. */
function dashboard(node: Node) {
  // The top of a tree has nobody above it, and the app then gets empty texts instead of missing
  // fields.
  const superior = superiorOf(node)
  const { mobile, true_name } = superior ? holderOf(superior) : { mobile: '', true_name: '' }
  const isDepartment = node.role === 'department'
  // Spreading `false` adds nothing, so the dividend and bonus fields are absent, not empty, for
  // all roles but a department.
  return {
    ...countsOf(node),
    sup_info: { true_name, mobile },
    grade: starsOf(node),
    assets: Object.fromEntries(Object.entries(EARNED).map(([name, entries]) => [name, yuanIn(entries(node))])),
    kfb_stock: stocks((kind) => allottedTo(node, kind)),
    ...(isDepartment && {
      fh_stock: stocks((kind) => dividendsOf(node, kind)),
      cur_bonus_pro: '',
      bonus_pro: bonusOf(node),
    }),
  }
}

/** The member's place in the role that a ledger names; 7 is a founder's account for allowances. */
const ownNode = (member: Member, type_id: unknown) =>
  nodesOf(member).find(
    (node) => node.platform_id === 1 && codeOf(node) === (Number(type_id) === 7 ? 4 : Number(type_id)),
  ) ?? refuse('您没有该身份')

/**
 * The message appears on a page past the end as well as for an account without entries.
 */
const ledger = (entries: Entry[], p: unknown) => {
  const data = pageOf(entries, p).map(row)
  return { data, msg: data.length ? '' : '没有更多账单了' }
}

/**
 * Five to a page. The three fields are picked by name, which keeps buyer and company of a lot out
 * of the answer.
 */
const shareLedger = (lots: Lot[], { p }: Call['fields']) => ({
  data: pageOf(lots, p, 5).map(({ num, c_time, remark }) => ({ num, c_time, remark })),
})

const service = 'new_lanqi/user/CustomerService'
/**
 * All six names get the same answer: the role comes from the node that `oid` names, not from the
 * call.
 */
const nodeCalls = ['one_lcs', 'one_hhr', 'one_kfb', 'one_wy', 'one_cwwy', 'one_admin']

export const calls: Calls = {
  ...Object.fromEntries(
    nodeCalls.map((name) => [`${service}/${name}`, ({ fields }: Call) => dashboard(nodeBy(fields.oid))]),
  ),

  // The `one_user_` ledgers go by the caller's own place through `ownNode`, which refuses a member
  // without that role.
  [`${service}/one_user_ada_assets`]: ({ fields, member }) =>
    ledger(EARNED.ada_assets(ownNode(member, fields.type_id)), fields.p),
  // '7' chooses the allowances, and `ownNode` turns 7 into role 4, so both ledgers of a founder
  // read the same node.
  [`${service}/one_user_pub_assets`]: ({ fields, member }) =>
    ledger(EARNED[fields.type_id === '7' ? 'jl_assets' : 'pub_assets'](ownNode(member, fields.type_id)), fields.p),
  [`${service}/one_user_fh_assets`]: ({ fields, member }) =>
    ledger(EARNED.fh_assets(ownNode(member, fields.type_id)), fields.p),

  [`${service}/lcs_stock_detail2`]: ({ fields, member }) =>
    shareLedger(allottedTo(ownNode(member, fields.type_id), 'stock'), fields),
  [`${service}/lcs_income_right_detail2`]: ({ fields, member }) =>
    shareLedger(allottedTo(ownNode(member, fields.type_id), 'income right'), fields),
  // Dividends are reckoned from the allotted lots: 100 shares allotted in March, with ten partners
  // below, become one lot of 56, dated 15 April.
  [`${service}/fh_stock_detail2`]: ({ fields, member }) =>
    shareLedger(dividendsOf(ownNode(member, fields.type_id), 'stock'), fields),
  [`${service}/fh_income_right_detail2`]: ({ fields, member }) =>
    shareLedger(dividendsOf(ownNode(member, fields.type_id), 'income right'), fields),

  // From here on the node is the one that `oid` names, not the caller's own.
  [`${service}/lcs_service_account`]: ({ fields }) => stocks((kind) => allottedTo(nodeBy(fields.oid), kind)),
  [`${service}/lcs_stock_detail`]: ({ fields }) => shareLedger(allottedTo(nodeBy(fields.oid), 'stock'), fields),
  [`${service}/lcs_income_right_detail`]: ({ fields }) =>
    shareLedger(allottedTo(nodeBy(fields.oid), 'income right'), fields),
}
