/**
 * What waits for the organisation: applications, certifications, uploads. Whoever tries the app decides on a page of
 * its own, whose address stands on the terminal: pass, or send back with reasons.
 */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import type { Member } from './members'

export interface Review {
  id: number
  /** What is decided: "线下提现申请". */
  title: string
  client_id: number
  applicant: string
  /** What the organisation has to know, by its label. */
  facts: Record<string, string>
  /** What can be ticked as failed: "公司章程", "营业执照". */
  items: string[]
  create_time: string
  pass: () => void
  /** `failed` are the ticked items, all of them when none was ticked. */
  sendBack: (reason: string, failed: string[]) => void
}

export const reviews: Review[] = []

/**
 * Hands a case in: `review(member, '会员初审', { 企业: name }, { items: ['公司章程', '营业执照'], pass, sendBack })`.
 */
export function review(
  { id: client_id, true_name, nick_name }: Member,
  title: string,
  facts: Record<string, string>,
  { items = [], pass, sendBack }: Pick<Review, 'pass' | 'sendBack'> & Partial<Pick<Review, 'items'>>,
): Review {
  const known = { title, client_id, applicant: true_name || nick_name, facts, items }
  reviews.unshift({ id: newId(), ...known, create_time: daysAgo(0), pass, sendBack })
  return reviews[0]
}

/** Decides a case. Without a reason it passes. */
export function decide(id: unknown, reason?: string, failed: string[] = []) {
  const place = reviews.findIndex((review) => review.id === Number(id))
  if (place < 0) refuse('该申请已处理')
  const [{ items, pass, sendBack }] = reviews.splice(place, 1)
  if (reason) sendBack(reason, failed.length ? failed : items)
  else pass()
}
