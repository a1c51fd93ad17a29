/** How lists of the service organisation show somebody. */
import { type Tone, toned } from '../../platform/tone'
import type { Maybe, Row, Shown } from '../../ui/look/rows'
import { type Person, person } from '../../ui/people/person'
import { LEVELS } from './roles'

/** A place in the tree, and who has it. */
export interface MemberNode extends Person {
  oid: number | string
  /** The level of a planner or broker: a place in `LEVELS`. */
  sl: number | string
  /** What became of the exam fee: 0 unpaid, 1 paid, 2 passed. */
  st: number | string
  /** When the member took the role; the date comes first. */
  create_time: string
  /** The level in the server's words, where it doesn't send `sl`. */
  planner_level?: string
}

const [RED, BLUE]: Tone[] = ['#CF2D28', '#1975FF']
export const GREEN: Tone = '#1DCC6D'
const FEES = [toned('未缴费', RED), toned('已缴费', GREEN), toned('已合格', BLUE)]

/** What became of the exam fee. */
export const feeBadge = ({ st }: MemberNode): Maybe<Shown> => FEES[+st]

/** The same with the level below it: nobody has one before the fee is paid. */
export function levelBadge({ st, sl }: MemberNode): Maybe<Shown> {
  const fee = FEES[+st]
  const level = LEVELS[+st ? +sl : 0]
  return fee && { ...fee, text: level ? `${fee.text}\n(${level})` : fee.text }
}

/** Fee and level of a planner, red for trainees. */
export const plannerBadge = ({ st, sl }: MemberNode, trained: Tone = BLUE): Maybe<Shown> =>
  toned(`${FEES[+st]?.text ?? ''}(${LEVELS[+sl] ?? ''})`, +sl ? trained : RED)

const INVESTORS = [toned('未缴费\n(意向)', RED), toned('已缴费\n(意向)', GREEN), toned('考试通过\n(合格)', BLUE)]
export const investorBadge = ({ st }: MemberNode): Maybe<Shown> => INVESTORS[+st]

/** `memberRow(it, feeBadge(it), '时间：')`. */
export const memberRow = (it: MemberNode, badge: Maybe<Shown>, since: string): Row =>
  person(it, {
    lines: [it.mobile],
    side: [badge, `${since}${`${it.create_time ?? ''}`.slice(0, 11).trim()}`],
    keepsSide: true,
  })
