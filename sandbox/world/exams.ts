/**
 * Exams for the service roles. A type has the `id` that the app knows it by, a track (1 planners, 2 brokers, 3 credit
 * managers, 4 lecturers) and a fee in cents; a result says whether a member has paid for one, and how they did in the
 * end. Every try, mock exams too, is kept beside it. Whoever passes rises to the level that the exam is for.
 */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { li, type Member, wang } from './members'
import { type Level, nodeOf, promote, type Role } from './tree'

export interface ExamType {
  id: number
  track: 1 | 2 | 3 | 4
  type_name: string
  cents: number
  /** What a pass makes of the member. Lecturers have no place in the tree. */
  leadsTo?: { role: Role; level: Level }
}

interface ExamResult {
  client_id: number
  type_id: number
  isPaid: boolean
  /** Out of 100; none before the first try. */
  score?: number
  /** When the fee was paid, or the exam taken last. */
  create_time: string
}

interface Try {
  id: number
  client_id: number
  type_id: number
  kind: 'mock' | 'formal'
  score: number
  create_time: string
}

const type = (
  id: number,
  track: ExamType['track'],
  type_name: string,
  yuan: number,
  role?: Role,
  level: Level = 'trainee',
): ExamType => ({ id, track, type_name, cents: yuan * 100, leadsTo: role && { role, level } })

export const examTypes = [
  type(1, 1, '会员资格认证', 100, 'investor'),
  type(2, 1, '初级客服认证', 200, 'planner', 'junior'),
  type(3, 2, '初级经纪人认证', 200, 'broker', 'junior'),
  type(4, 1, '中级客服认证', 400, 'planner', 'intermediate'),
  type(5, 1, '高级客服认证', 800, 'planner', 'senior'),
  type(6, 2, '中级经纪人认证', 400, 'broker', 'intermediate'),
  type(7, 2, '高级经纪人认证', 12_800, 'broker', 'senior'),
  type(8, 3, '初级信用管理师认证', 200, 'credit manager', 'junior'),
  type(9, 3, '中级信用管理师认证', 400, 'credit manager', 'intermediate'),
  type(10, 3, '高级信用管理师认证', 800, 'credit manager', 'senior'),
  type(11, 4, '讲师集训', 12_800),
]

/** What is enough to pass. */
export const PASS = 80

export const results: ExamResult[] = []
/** Newest first. */
export const tries: Try[] = []

export const examTypeBy = (id: unknown) => examTypes.find((type) => type.id === Number(id)) ?? refuse('没有该项考试')
export const resultOf = ({ id }: Member, type_id: number) =>
  results.find((result) => result.client_id === id && result.type_id === type_id)
export const hasPassed = (member: Member, type_id: number) => (resultOf(member, type_id)?.score ?? 0) >= PASS
export const triesOf = ({ id }: Member) => tries.filter(({ client_id }) => client_id === id)

/** The fee of an exam is paid, or a try has a score. */
export function record(member: Member, type_id: number, change: Partial<Pick<ExamResult, 'isPaid' | 'score'>>) {
  const known = resultOf(member, type_id)
  if (known) return Object.assign(known, change, { create_time: daysAgo(0) })
  const result: ExamResult = { client_id: member.id, type_id, isPaid: false, create_time: daysAgo(0), ...change }
  results.push(result)
  return result
}

/** The fee is paid, or has been paid back. */
export function settleFee(member: Member, { id, leadsTo }: ExamType, isPaid: boolean) {
  record(member, id, { isPaid })
  const node = leadsTo && nodeOf(member, leadsTo.role)
  if (node && node.fee !== 'qualified') promote(node, { fee: isPaid ? 'paid' : 'unpaid' })
}

/** A paper has been scored. Only the formal one counts, and a pass is never lost again. True when it was one. */
export function takeExam(member: Member, type: ExamType, kind: Try['kind'], score: number) {
  const { id: type_id, leadsTo } = type
  tries.unshift({ id: newId(), client_id: member.id, type_id, kind, score, create_time: daysAgo(0) })
  if (kind === 'mock') return false
  record(member, type_id, { score: Math.max(score, resultOf(member, type_id)?.score ?? 0) })
  const node = leadsTo && nodeOf(member, leadsTo.role)
  if (score >= PASS && node) promote(node, { level: leadsTo.level, fee: 'qualified' })
  return score >= PASS
}

/**
 * 王芳 is a senior planner, an intermediate broker and a trainee credit manager. As a lecturer she is a trainee: the exam
 * is passed, the training isn't.
 */
const SCORES: [Member, type_id: number, score?: number][] = [
  [wang, 1, 96],
  [wang, 2, 88],
  [wang, 4, 81],
  [wang, 5, 84],
  [wang, 3, 90],
  [wang, 6, 87],
  [wang, 7],
  [wang, 8],
  [wang, 11, 92],
  [li, 1, 82],
]
SCORES.forEach(([{ id: client_id }, type_id, score], i) => {
  const days = 30 + i * 60
  results.push({ client_id, type_id, isPaid: type_id !== 11, score, create_time: daysAgo(days, 14) })
  if (score === undefined) return
  // Most tried it once or twice before.
  tries.push({ id: 601 + 3 * i, client_id, type_id, kind: 'formal', score, create_time: daysAgo(days, 14) })
  tries.push({
    id: 602 + 3 * i,
    client_id,
    type_id,
    kind: 'mock',
    score: score - 8,
    create_time: daysAgo(days + 1, 20),
  })
  tries.push({
    id: 603 + 3 * i,
    client_id,
    type_id,
    kind: 'mock',
    score: score - 24,
    create_time: daysAgo(days + 4, 21),
  })
})
