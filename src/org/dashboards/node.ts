/** What the server tells of a node of the tree: who is above it, who is below it, and what it earned. */
import { type Page, usePage } from '../../common/page'
import { toCents, whole } from '../../common/text/amounts'
import { NOT_RECEIVED, useAnswer } from '../answer'
import { nodeCall, openOrg, ROLES } from '../tree/roles'

/** Counts and amounts come as numbers or as texts; one that is 0 may be empty or left out. */
export type Figure = number | string

type Shares = { all_stock?: Figure; all_income_right?: Figure } | null

/** The counts and rates are named after the roles: `hhr_count`, `sxlcs_count`, `cjlcs_ratio`. */
export interface NodeReply {
  sup_info?: { true_name?: string; mobile?: string } | null
  /** Stars for the service, the newest first. */
  grade?: { grade: Figure; time: Figure }[] | null
  /** Fees for exams and for deals, allowances, dividends. */
  assets?: { ada_assets?: Figure; pub_assets?: Figure; jl_assets?: Figure; fh_assets?: Figure } | null
  kfb_stock?: Shares
  fh_stock?: Shares
  /** A department's share of its income: this month's and last month's, in percent. */
  cur_bonus_pro?: Figure | null
  bonus_pro?: Figure | null
  [field: string]: unknown
}

/** Asks for a node once. Whatever the server refuses or leaves out counts as 0. */
export function useNode(action: string, fields: object) {
  const { ask } = usePage()
  const { answer: node, ...rest } = useAnswer<NodeReply>(() => ask(nodeCall(action), { ...fields }, { wait: true }))
  return { node, ...rest }
}

/** Stands for a figure that hasn't come. */
export const UNKNOWN = '—'

/** Whether the server has answered, and said yes. */
export const isTold = (node?: NodeReply) => node?.err_code !== undefined

/** How many there are of a role, and of each of its kinds. */
export interface Counted {
  code: number
  /** "理财师数量:" */
  label: string
  count: Figure
  kinds?: { name: string; count: Figure; rate?: Figure }[]
}

/** Reads the members of one role out of a node. */
export function countIn(node: NodeReply | undefined, code: number): Counted {
  const { kinds, key, name } = ROLES[code]
  const figure = (field: string) => (node ? (node[field] as Figure) || 0 : UNKNOWN)
  const sum = () => kinds?.reduce((all, kind) => all + whole(node?.[`${kind.key}_count`]), 0) ?? 0
  return {
    code,
    label: `${name}数量:`,
    count: node && kinds ? sum() : figure(`${key}_count`),
    kinds: kinds?.map((kind, place) => ({
      name: kind.name,
      count: figure(`${kind.key}_count`),
      rate: place ? `(${figure(`${kind.key}_ratio`)}%)` : '转化率:',
    })),
  }
}

/** Leads on from a figure, unless that is 0: then there is nothing to see. */
export const unlessNone = ({ showAlert }: Page, figure: unknown, lead: () => unknown) =>
  toCents(figure) ? lead() : showAlert(figure === UNKNOWN ? NOT_RECEIVED : '暂无数据')

/** The roles below one, from the highest. */
export const rolesBelow = (code: number) => Array.from({ length: code - 1 }, (_, place) => code - 1 - place)

/** How the members below a node grew in number: `need_oid` is the node, `need_type` its role, `my_oid` the viewer's node. */
export const growthOf =
  (page: Page, node: { my_oid?: Figure; need_oid?: Figure; need_type: number }) =>
  ({ code, count }: Counted) =>
    unlessNone(page, count, () => openOrg(page, 'service_chart', { type_id: code, ...node }))
