/**
 * Exams for the service roles. A type has the `id` that the app knows it by, a track (1 planners, 2 brokers, 3 credit
 * managers, 4 lecturers) and a fee in cents; a result says whether a member has paid for one, and how they did.
 */
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { li, type Member, wang } from './members'

export interface ExamType {
  id: number
  track: 1 | 2 | 3 | 4
  type_name: string
  cents: number
}

export interface ExamResult {
  client_id: number
  type_id: number
  isPaid: boolean
  /** Out of 100; none before the first try. */
  score?: number
  /** When the fee was paid, or the exam taken last. */
  create_time: string
}

const type = (id: number, track: ExamType['track'], type_name: string, yuan: number): ExamType => ({
  id,
  track,
  type_name,
  cents: yuan * 100,
})

export const examTypes = [
  type(1, 1, '会员资格认证', 100),
  type(2, 1, '初级客服认证', 200),
  type(3, 2, '初级经纪人认证', 200),
  type(4, 1, '中级客服认证', 400),
  type(5, 1, '高级客服认证', 800),
  type(6, 2, '中级经纪人认证', 400),
  type(7, 2, '高级经纪人认证', 800),
  type(8, 3, '初级信用管理师认证', 200),
  type(9, 3, '中级信用管理师认证', 400),
  type(10, 3, '高级信用管理师认证', 800),
  type(11, 4, '讲师集训', 1200),
]

/** What is enough to pass. */
export const PASS = 60

export const results: ExamResult[] = []

export const examTypeBy = (id: unknown) => examTypes.find((type) => type.id === Number(id)) ?? refuse('没有该项考试')
export const resultOf = ({ id }: Member, type_id: number) =>
  results.find((result) => result.client_id === id && result.type_id === type_id)
export const hasPassed = (member: Member, type_id: number) => (resultOf(member, type_id)?.score ?? 0) >= PASS

/** The fee of an exam is paid, or a try has a score. */
export function record(member: Member, type_id: number, change: Partial<Pick<ExamResult, 'isPaid' | 'score'>>) {
  const known = resultOf(member, type_id)
  if (known) return Object.assign(known, change, { create_time: daysAgo(0) })
  const result: ExamResult = { client_id: member.id, type_id, isPaid: false, create_time: daysAgo(0), ...change }
  results.push(result)
  return result
}

/** 王芳 is a senior planner, an intermediate broker and a trainee credit manager; the lecturer's training she didn't pass yet. */
const SCORES: [Member, type_id: number, score?: number][] = [
  [wang, 1, 96],
  [wang, 2, 88],
  [wang, 4, 81],
  [wang, 5, 74],
  [wang, 3, 90],
  [wang, 6, 67],
  [wang, 8],
  [wang, 11, 52],
  [li, 1, 78],
]
SCORES.forEach(([{ id: client_id }, type_id, score], i) => {
  results.push({ client_id, type_id, isPaid: true, score, create_time: daysAgo(30 + i * 60, 14) })
})
