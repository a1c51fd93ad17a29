/**
 * People in companies: one member in one company, with `staff_id`, `client_id`, the token `tk` that the app sends for the
 * two, and offices. Calls begin with `may(person, ...)`, and go on in the file that has their record:
 * - `offices.ts`: the offices, the organs they belong to, and the numbers that calls use for them
 * - `appointments.ts`: `appoint`, `dismiss` and `remove`, the only way into an organ and out of it
 * - `joining.ts`: who has applied or was invited, and who can be appointed
 * - `organs.ts`: whether an organ is being formed, confirmed by whom, established
 * - `stakes.ts`, `claims.ts`, `objections.ts`, `creditors_committee.ts`: what shareholders and creditors have, and dispute
 */
import { newId } from '../../basics/draws'
import { refuse } from '../../basics/refusal'
import { daysAgo, sometimeSince } from '../../basics/times'
import { li, type Member, memberById, played, wang } from '../members'
import { type Company, companies, companyBy, drawnPeople, register } from './companies'
import { isIn, type Office, ORGANS, type Organ, organOf } from './offices'

export interface Person {
  staff_id: number
  company_id: number
  client_id: number
  tk: string
  offices: Office[]
  create_time: string
}

export const people: Person[] = []

/** The person behind the token that enterprise and governance calls bring, often alone. */
export const personBy = (tk: unknown) => people.find((person) => person.tk === tk) ?? refuse('请先选择企业')
/** Somebody in a company by what its calls name them with, `id`, `sid` or `staff_id`. */
export const personIn = (company: Company, staff_id: unknown) =>
  peopleOf(company).find((person) => person.staff_id === Number(staff_id)) ?? refuse('该成员不存在')
export const companyOf = ({ company_id }: Person) => companyBy(company_id)
export const memberBehind = ({ client_id }: Person) => memberById(client_id)

export const peopleOf = ({ id }: Company) => people.filter(({ company_id }) => company_id === id)
export const holdersOf = (company: Company, office: Office) =>
  peopleOf(company).filter(({ offices }) => offices.includes(office))
/** All in an organ: `membersOf(company, 'board')`. */
export const membersOf = (company: Company, organ: Organ) => peopleOf(company).filter((person) => isIn(person, organ))
/** A member's places in companies. */
export const placesOf = ({ id }: Member) => people.filter(({ client_id }) => client_id === id)

/**
 * Whether 王芳, 李强 or 周宁 leads a company. Elsewhere nobody would ever decide, so what waits for its people is agreed to
 * at once, or decided by the organisation.
 */
export const isPlayed = (company: Company) =>
  holdersOf(company, 'legal representative').some(({ client_id }) => played.some(({ id }) => id === client_id))

/** Ends the call unless the person holds one of these offices, or is in one of these organs: `may(person, 'board')`. */
export function may(person: Person, ...who: (Office | Organ)[]) {
  if (!who.some((one) => (one in ORGANS ? isIn(person, one as Organ) : person.offices.includes(one as Office))))
    refuse('您没有该权限')
}

export function found(member: Member, known: Parameters<typeof register>[1]): Company {
  const company = register(member, known)
  enter(company, member, ['legal representative'])
  return company
}

/** A member takes offices in a company, their first ones or more. Calls use `appoint`, which looks after the rest. */
export function enter(company: Company, { id: client_id }: Member, offices: Office[]): Person {
  const known = peopleOf(company).find((person) => person.client_id === client_id)
  if (known) {
    for (const office of offices) take(known, office)
    return known
  }
  const staff_id = newId()
  const person = { staff_id, company_id: company.id, client_id, tk: `T${staff_id}`, offices, create_time: daysAgo(0) }
  people.push(person)
  return person
}

const ONE_EACH: (Organ | undefined)[] = ['board', 'supervisors', 'executives']

function take(person: Person, office: Office) {
  const organ = organOf(office)
  const kept = person.offices.filter(
    (held) => held !== office && !(ONE_EACH.includes(organ) && organOf(held) === organ),
  )
  person.offices = [...kept, office]
}

/** Takes an office away; who has no other is on the staff. Calls use `dismiss`. */
export function lose(person: Person, office: Office) {
  const kept = person.offices.filter((held) => held !== office)
  person.offices = kept.length ? kept : ['staff']
}

/** Calls use `remove`. */
export const leave = (person: Person) => people.splice(people.indexOf(person), 1)

const LEADS: Office[] = ['legal representative', 'shareholder', 'chair', 'general manager']

/** Where 王芳 doesn't just lead. She is in 201 to 211; who leads the others is drawn. */
const OF_WANG: Record<number, Office[]> = {
  201: ['shareholder', 'supervisor', 'creditor'],
  203: [...LEADS, 'hidden shareholder'],
  206: [...LEADS, 'creditor'],
  207: [...LEADS, 'creditor'],
}
const OF_LI: Record<number, Office[]> = {
  201: LEADS,
  208: ['shareholder', 'chief supervisor', 'creditor'],
}

/** What the others do, in the order of their places; whoever comes after them is on the staff. */
const OFFICES: Office[][] = [
  ['shareholder', 'director'],
  ['shareholder', 'director'],
  ['shareholder', 'supervisor'],
  ['shareholder'],
  ['shareholder', 'creditor'],
  ['chief supervisor'],
  ['supervisor'],
  ['finance manager'],
  ['deputy manager'],
  ['creditor'],
  ['creditor'],
  ['staff'],
  ['hidden shareholder'],
  ['hidden shareholder'],
]

for (const company of companies) {
  const { id } = company
  const others = drawnPeople(company)
  const known: [Member, Office[]][] = []
  if (id < 212) known.push([wang, OF_WANG[id] ?? LEADS])
  if (OF_LI[id]) known.push([li, OF_LI[id]])
  if (!known.length) known.push([others.shift() as Member, LEADS])
  others.forEach((member, i) => {
    const offices = OFFICES[i] ?? ['staff']
    // A company has one chief supervisor.
    known.push([member, offices[0] === 'chief supervisor' && OF_LI[id]?.includes(offices[0]) ? ['staff'] : offices])
  })
  known.forEach(([member, offices], i) => {
    const staff_id = id * 1000 + i + 1
    const create_time = sometimeSince(company.create_time, staff_id, 'entered')
    people.push({
      staff_id,
      company_id: id,
      client_id: member.id,
      tk: `T${staff_id}`,
      offices: [...offices],
      create_time,
    })
  })
}
