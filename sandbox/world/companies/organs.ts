/**
 * How far a company's organs are: being formed, confirmed by whom, established. The shareholders' meeting is confirmed by
 * one of them, once the stakes are complete (`confirmShareholders` in `stakes.ts`), and established with the supervisors.
 * Board, supervisors and creditors are established once all shareholders have confirmed who is in them.
 */
import { refuse } from '../../basics/refusal'
import { played } from '../members'
import { type Company, companies } from './companies'
import { type Office, type Organ, organOf } from './offices'
import { companyOf, holdersOf, may, membersOf, type Person, peopleOf } from './people'

interface OrganState {
  company_id: number
  organ: Organ
  state: 'being formed' | 'confirmed' | 'established'
  /** The `staff_id` of each shareholder who confirmed it as it is now. */
  confirmed_by: number[]
}

export const organs: OrganState[] = []

/** `organIn(company, 'board').state`. Executives are never confirmed: they are established from the start. */
export function organIn({ id: company_id }: Pick<Company, 'id'>, organ: Organ): OrganState {
  const known = organs.find((one) => one.company_id === company_id && one.organ === organ)
  if (known) return known
  const made: OrganState = {
    company_id,
    organ,
    state: organ === 'executives' ? 'established' : 'being formed',
    confirmed_by: [],
  }
  organs.push(made)
  return made
}

export const hasConfirmed = (person: Person, organ: Organ) =>
  organIn(companyOf(person), organ).confirmed_by.includes(person.staff_id)

const NAMES: Partial<Record<Organ, string>> = { board: '董事会', supervisors: '监事会', creditors: '债权人' }

/** A shareholder confirms who is in the board, among the supervisors or the creditors. */
export function confirmOrgan(person: Person, organ: 'board' | 'supervisors' | 'creditors') {
  may(person, 'shareholders')
  const company = companyOf(person)
  const it = organIn(company, organ)
  if (it.state === 'established') refuse(`${NAMES[organ]}已成立`)
  if (it.confirmed_by.includes(person.staff_id)) refuse('您已确认，请等待其他股东确认')
  if (organIn(company, 'shareholders').state === 'being formed') refuse('请先确定股东成员到齐')
  if (!membersOf(company, organ).length) refuse('暂时没有添加任何成员')
  const holders = holdersOf(company, 'shareholder')
  // Nobody plays the others: they agree with the first who is played.
  const followers = holders.filter(({ client_id }) => !played.some(({ id }) => id === client_id))
  it.confirmed_by = [...new Set([...it.confirmed_by, person.staff_id, ...followers.map(({ staff_id }) => staff_id)])]
  if (holders.some(({ staff_id }) => !it.confirmed_by.includes(staff_id))) return
  it.state = 'established'
  if (organ === 'supervisors') organIn(company, 'shareholders').state = 'established'
}

/** The shareholders' meeting is complete; `confirmShareholders` in `stakes.ts` has seen to the stakes. */
export function closeShareholders(person: Person) {
  Object.assign(organIn(companyOf(person), 'shareholders'), { state: 'confirmed', confirmed_by: [person.staff_id] })
}

/**
 * Before somebody takes or loses an office. Board and supervisors stay as they are once they are established, named
 * shareholders once they are complete. Until then, a change voids what was confirmed.
 */
export function beforeChange(company: Company, office: Office) {
  const organ = organOf(office)
  if (!organ || organ === 'executives') return
  const it = organIn(company, organ)
  if (organ === 'shareholders' && it.state !== 'being formed') refuse('显名股东已确定到齐')
  if (organ !== 'creditors' && it.state === 'established') refuse(`${NAMES[organ]}已成立，不可变更成员`)
  if (it.state === 'being formed') it.confirmed_by = []
}

/** In 202 only the shareholders are confirmed; in 201 and where nobody is certified yet, nothing is. */
const UNFINISHED = [201, 209, 210, 211]
for (const company of companies.filter(({ id }) => !UNFINISHED.includes(id))) {
  const confirmed_by = holdersOf(company, 'shareholder').map(({ staff_id }) => staff_id)
  const [head] = peopleOf(company)
  if (company.id === 202) closeShareholders(head)
  else
    for (const organ of ['shareholders', 'board', 'supervisors', 'creditors'] as const)
      Object.assign(organIn(company, organ), { state: 'established', confirmed_by })
}
