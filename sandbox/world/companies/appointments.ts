/** Offices in companies are given and taken here, with all that goes along: stakes, claims, confirmations, messages. */
import { refuse } from '../../basics/refusal'
import type { Member } from '../members'
import { claim, giveUpClaim } from './claims'
import type { Company } from './companies'
import { dropRecommendationsOf } from './creditors_committee'
import { applications, settle } from './joining'
import { dropObjectionsTo, withdrawObjections } from './objections'
import { type Office, organOf } from './offices'
import { beforeChange } from './organs'
import { companyOf, enter, leave, lose, type Person, peopleOf } from './people'
import { findStake, giveUpStake, holdStake } from './stakes'

const STAKES = { shareholder: 'named', 'hidden shareholder': 'hidden' } as const

/**
 * `appoint(company, member, 'director')`. Who comes from outside is in the company from then on. A new shareholder begins
 * without a stake, a new creditor without a claim; `by` is who invited them.
 */
export function appoint(company: Company, member: Member, office: Office, by?: Person): Person {
  const known = peopleOf(company).find(({ client_id }) => client_id === member.id)
  if (known?.offices.includes(office)) refuse('该成员已担任此职务')
  beforeChange(company, office)
  const person = enter(company, member, [office])
  if (office in STAKES) holdStake(person, STAKES[office as keyof typeof STAKES], by)
  if (office === 'creditor') claim(person, 0)
  const waiting = applications.find(
    ({ company_id, client_id, state }) => company_id === company.id && client_id === member.id && state === 'waiting',
  )
  if (waiting) settle(waiting, 'accepted')
  return person
}

/** Takes an office away: `dismiss(person, 'director')`. Who has no other stays on the staff. */
export function dismiss(person: Person, office: Office) {
  if (!person.offices.includes(office)) refuse('该成员不存在')
  beforeChange(companyOf(person), office)
  lose(person, office)
  const stake = office in STAKES && findStake(person, STAKES[office as keyof typeof STAKES])
  if (stake) giveUpStake(stake)
  if (!findStake(person) && !findStake(person, 'hidden')) dropObjectionsTo(person, 'stake')
  if (office === 'creditor') {
    giveUpClaim(person)
    dropObjectionsTo(person, 'claim')
  }
}

/** Somebody leaves the company. Who is in one of its organs has to be dismissed there first. */
export function remove(person: Person) {
  const isBound = ({ offices }: Person) =>
    offices.some((office) => office === 'legal representative' || office in STAKES || organOf(office))
  if (isBound(person)) refuse('该成员在企业中担任职务，不能删除')
  withdrawObjections(person)
  dropRecommendationsOf(person)
  leave(person)
}
