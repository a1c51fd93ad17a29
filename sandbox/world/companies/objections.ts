/**
 * Objections of one person in a company to another's stake or claim. Each stands until whom it is about has answered it
 * with pictures; an answer about the stake leaves those about the claim as they are.
 */
import { newId } from '../../basics/draws'
import { refuse } from '../../basics/refusal'
import { daysAgo } from '../../basics/times'
import { li, wang } from '../members'
import { type Person, placesOf } from './people'

export interface Objection {
  id: number
  company_id: number
  matter: 'stake' | 'claim'
  /** The `staff_id` of whose stake or claim it is. */
  staff_id: number
  /** The `staff_id` of who objects. */
  by: number
  text: string
  /** Pictures, after `img_url`; none until it is answered. */
  answer: string[]
  create_time: string
}

export const objections: Objection[] = []

/** All of them, answered ones too, newest first. */
const objectionsTo = ({ staff_id }: Pick<Person, 'staff_id'>, matter: Objection['matter']) =>
  objections.filter((one) => one.staff_id === staff_id && one.matter === matter)
export const openObjectionsTo = (person: Pick<Person, 'staff_id'>, matter: Objection['matter']) =>
  objectionsTo(person, matter).filter(({ answer }) => !answer.length)

/** `object(viewer, owner, 'stake', '出资金额与登记不符')`. */
export function object(by: Person, { staff_id, company_id }: Person, matter: Objection['matter'], text: string) {
  if (by.company_id !== company_id) refuse('您没有该权限')
  if (by.staff_id === staff_id) refuse('不能对自己提出异议')
  if (!text.trim()) refuse('请填写异议内容')
  if (openObjectionsTo({ staff_id }, matter).some((one) => one.by === by.staff_id)) refuse('您已提出异议')
  const create_time = daysAgo(0)
  const made = {
    id: newId(),
    company_id,
    matter,
    staff_id,
    by: by.staff_id,
    text: text.trim(),
    answer: [],
    create_time,
  }
  objections.unshift(made)
  return made
}

/** Answers all that stand against somebody in a matter. */
export function answerObjections(person: Person, matter: Objection['matter'], pictures: string[]) {
  if (!pictures.length) refuse('请选择图片')
  for (const one of openObjectionsTo(person, matter)) one.answer = pictures
}

const drop = (ended: (one: Objection) => boolean) => {
  for (const one of objections.filter(ended)) objections.splice(objections.indexOf(one), 1)
}
/** Somebody has no stake, or no claim, any more that could be disputed. */
export const dropObjectionsTo = ({ staff_id }: Person, matter: Objection['matter']) =>
  drop((one) => one.staff_id === staff_id && one.matter === matter)
/** Somebody leaves, and what they objected to with them. */
export const withdrawObjections = ({ staff_id }: Person) =>
  drop(({ by, staff_id: of }) => by === staff_id || of === staff_id)

// In 201 李强 disputes both what 王芳 holds and what she claims.
const [his, hers] = [li, wang].map((member) => placesOf(member).find(({ company_id }) => company_id === 201) as Person)
object(his, hers, 'claim', '债权金额缺少凭证')
object(his, hers, 'stake', '出资金额与登记不符')
for (const one of objections) one.create_time = daysAgo(one.matter === 'stake' ? 3 : 5, 10)
