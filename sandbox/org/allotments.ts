/**
 * Shares that the service organisation earns. Of every lot that an investor buys, 15 % more is allotted to those above:
 * planner and partner take their part, the service department the rest. Each month a department shares its part with its
 * founder.
 */
import { daysAgo } from '../basics/times'
import { type Grant, grants } from '../world/shares'
import { below, holderOf, type Level, type Node, nodes, superiorOf } from '../world/tree'

export interface Lot {
  kind: Grant['kind']
  num: number
  c_time: string
  remark: string
  /** Whose shares were bought, and by whom; a month's dividends are those of all. */
  company_id?: number
  client_id?: number
}

const ALLOTTED = 0.15
/** By the level of the planner who serves the investor. */
const OF_PLANNER: Record<Level, number> = { trainee: 0, junior: 0.2, intermediate: 0.25, senior: 0.3 }
const OF_PARTNER = 0.2
const OF_DEPARTMENT: Record<Level, number> = { trainee: 0.6, junior: 0.6, intermediate: 0.55, senior: 0.5 }

const KIND_NAMES = { stock: '优先股', 'income right': '收益权' }
export const BOUGHT = '购买'

/** What was allotted, by the node that got it. Purchases come while the server runs, so it is reckoned anew. */
export function allotments(): Map<Node, Lot[]> {
  const investors = new Map(nodes.filter(({ role }) => role === 'investor').map((node) => [node.client_id, node]))
  const lots = new Map<Node, Lot[]>()
  for (const { all_stock_number, client_id, company_id, give_time, kind, source } of grants) {
    const investor = investors.get(client_id)
    if (!investor || source !== BOUGHT || !(kind in KIND_NAMES)) continue
    const planner = superiorOf(investor)
    const partner = planner && superiorOf(planner)
    const department = partner && superiorOf(partner)
    const parts: [Node | undefined, number][] = [
      [planner, planner ? OF_PLANNER[planner.level] : 0],
      [partner, OF_PARTNER],
      [department, planner ? OF_DEPARTMENT[planner.level] : 0],
    ]
    const remark = `${holderOf(investor).true_name}购买${KIND_NAMES[kind as keyof typeof KIND_NAMES]}`
    for (const [node, part] of parts) {
      const num = Math.round(all_stock_number * ALLOTTED * part)
      if (node && num)
        lots.set(node, [...(lots.get(node) ?? []), { kind, num, c_time: give_time, remark, company_id, client_id }])
    }
  }
  return lots
}

const newest = (lots: Lot[]) => lots.sort((a, b) => b.c_time.localeCompare(a.c_time))

export const allottedTo = (node: Node, kind: Lot['kind']) =>
  newest((allotments().get(node) ?? []).filter((lot) => lot.kind === kind))

/** The founder's part of a month's income, in percent: 5.6 for each partner, up to ten. */
export const bonusOf = (department: Node) => (56 * Math.min(10, below(department).length)) / 10

/** What the founder got of the department's lots, once for each month that has been paid for. */
export function dividendsOf(department: Node, kind: Lot['kind']) {
  const months = new Map<string, number>()
  for (const { c_time, num } of allottedTo(department, kind)) {
    const month = c_time.slice(0, 7)
    months.set(month, (months.get(month) ?? 0) + num)
  }
  return newest(
    [...months]
      .map(([month, num]) => ({
        kind,
        num: Math.round((num * bonusOf(department)) / 100),
        c_time: paidFor(month),
        remark: `${month}分红`,
      }))
      .filter(({ c_time, num }) => num > 0 && c_time <= daysAgo(0)),
  )
}

/** The middle of the month after. */
function paidFor(month: string) {
  const [year, number] = month.split('-').map(Number)
  return `${new Date(year, number, 15, 12).toLocaleDateString('sv')} 10:00:00`
}

export const sharesIn = (lots: Lot[]) => lots.reduce((sum, { num }) => sum + num, 0)
