/**
 * How members come into a company. They apply, by themselves or because somebody invited them, and wait as candidates
 * until its people give them a first office (`appoint` in `appointments.ts`). Where nobody plays the company's legal
 * representative, the organisation decides.
 */
import { newId, someOf } from '../../basics/draws'
import { refuse } from '../../basics/refusal'
import { daysAgo } from '../../basics/times'
import { inform } from '../articles'
import { findByMobile, type Member, memberById, played, settled, wang } from '../members'
import { review } from '../reviews'
import { type Company, companies, companyBy } from './companies'
import { isIn, type Office, type Organ, organOf } from './offices'
import { enter, isPlayed, memberBehind, type Person, peopleOf, placesOf } from './people'

export interface Application {
  id: number
  company_id: number
  client_id: number
  state: 'waiting' | 'accepted' | 'refused'
  create_time: string
}

/** Somebody whom a company can take into an organ, in the words of the calls that list them. */
export interface Candidate {
  member: Member
  /** 1 for who is in the company already. */
  inside: 0 | 1
  /** 0 for who isn't. */
  staff_id: number
  /** The id of the application, for who isn't in the company yet; else 0. */
  auxiliary_id: number
}

export const applications: Application[] = []

/** A member's applications, newest first. */
export const applicationsOf = ({ id }: Member) => applications.filter(({ client_id }) => client_id === id)
const waitingAt = ({ id }: Company) =>
  applications.filter(({ company_id, state }) => company_id === id && state === 'waiting')

export function applyToJoin(member: Member, company: Company): Application {
  if (placesOf(member).some(({ company_id }) => company_id === company.id)) refuse('您已是该企业成员')
  if (waitingAt(company).some(({ client_id }) => client_id === member.id)) refuse('您已提交申请，请等待企业确认')
  const made: Application = {
    id: newId(),
    company_id: company.id,
    client_id: member.id,
    state: 'waiting',
    create_time: daysAgo(0),
  }
  applications.unshift(made)
  if (!isPlayed(company)) {
    const pass = () => {
      enter(company, member, ['staff'])
      settle(made, 'accepted')
    }
    review(member, '进入企业申请', { 企业: company.company_name }, { pass, sendBack: () => settle(made, 'refused') })
  }
  return made
}

/** Ends an application, and tells the member. */
export function settle(application: Application, state: 'accepted' | 'refused') {
  application.state = state
  const { company_name } = companyBy(application.company_id)
  const text = state === 'accepted' ? `您已成为${company_name}的成员。` : `${company_name}未通过您的进入申请。`
  inform(memberById(application.client_id), '进入企业申请', text)
}

/** Who can come into an organ, or take an office: the company's people who aren't there yet, then who has applied. */
export function candidatesFor(company: Company, where: Organ | Office): Candidate[] {
  const isThere = (person: Person) =>
    organOf(where as Office) || person.offices.includes(where as Office)
      ? person.offices.includes(where as Office)
      : isIn(person, where as Organ)
  return [
    ...peopleOf(company)
      .filter((person) => !isThere(person))
      .map((person) => ({
        member: memberBehind(person),
        inside: 1 as const,
        staff_id: person.staff_id,
        auxiliary_id: 0,
      })),
    ...applicantsAt(company),
  ]
}

/** Who has applied and waits. */
export const applicantsAt = (company: Company): Candidate[] =>
  waitingAt(company).map(({ id, client_id }) => ({
    member: memberById(client_id),
    inside: 0,
    staff_id: 0,
    auxiliary_id: id,
  }))

/** The member behind what a call sends of a candidate: `candidateBy(company, fields.id, fields.inside)`. */
export function candidateBy(company: Company, id: unknown, inside: unknown): Member {
  const found =
    Number(inside) === 1
      ? peopleOf(company).find(({ staff_id }) => staff_id === Number(id))
      : waitingAt(company).find((application) => application.id === Number(id))
  return found ? memberById(found.client_id) : refuse('该成员不存在')
}

/**
 * Invites somebody by mobile number. Gives them back when they are in the company or have applied, so that they can be
 * appointed at once. To anybody else goes a message; those whom nobody plays apply as soon as they have it.
 */
export function invite(company: Company, mobile: unknown): Candidate | undefined {
  const member = findByMobile(`${mobile}`.trim())
  if (!member) return
  const place = placesOf(member).find(({ company_id }) => company_id === company.id)
  if (place) return { member, inside: 1, staff_id: place.staff_id, auxiliary_id: 0 }
  const applicant = applicantsAt(company).find((one) => one.member === member)
  if (applicant) return applicant
  if (played.includes(member)) {
    const way = '请在【服务中心】【进入企业】发出进入企业申请。'
    inform(member, '企业邀请', `${company.company_name}邀请您成为企业成员，${way}`)
  } else applyToJoin(member, company)
}

// Three wait in each company that 王芳 or 李强 leads.
for (const company of companies.filter(isPlayed)) {
  const { id } = company
  const strangers = settled.filter((member) => !placesOf(member).some(({ company_id }) => company_id === id))
  someOf(strangers, 3, id, 'applied').forEach((member, i) => {
    const create_time = daysAgo(2 + i * 5, 10)
    applications.push({ id: id * 10 + i, company_id: id, client_id: member.id, state: 'waiting', create_time })
  })
}
// 王芳 has applied at three.
applyToJoin(wang, companyBy(216)).create_time = daysAgo(2, 15)
for (const [i, state] of (['accepted', 'refused'] as const).entries()) {
  const create_time = daysAgo(60 + i * 90, 15)
  applications.push({ id: i + 1, company_id: [201, 217][i], client_id: wang.id, state, create_time })
}
