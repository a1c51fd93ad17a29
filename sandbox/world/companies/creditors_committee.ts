/**
 * The creditors' committee of a company: up to eight creditors and one of the staff. Each creditor recommends people, and
 * confirms that once and for good; who has most votes has a seat.
 */
import { refuse } from '../../basics/refusal'
import { li, played, wang } from '../members'
import { type Company, companyBy } from './companies'
import { companyOf, holdersOf, may, type Person, peopleOf, placesOf } from './people'

export interface Recommendation {
  company_id: number
  /** The `staff_id` of the creditor who recommends. */
  by: number
  staff_id: number
  /** What they are to be on the committee. */
  as: 'creditor' | 'worker'
  isSure: boolean
}

export interface Seat {
  person: Person
  votes: number
}

const SEATS = { creditor: 8, worker: 1 }

export const recommendations: Recommendation[] = []

export const recommendationsOf = ({ staff_id }: Person) => recommendations.filter(({ by }) => by === staff_id)

/** `seatsOf(company, 'creditor')`, the most votes first. */
export function seatsOf(company: Company, as: Recommendation['as']): Seat[] {
  const sure = recommendations.filter((one) => one.company_id === company.id && one.as === as && one.isSure)
  return (as === 'creditor' ? holdersOf(company, 'creditor') : peopleOf(company))
    .map((person) => ({ person, votes: sure.filter(({ staff_id }) => staff_id === person.staff_id).length }))
    .filter(({ votes }) => votes)
    .sort((a, b) => b.votes - a.votes)
    .slice(0, SEATS[as])
}

/** Takes the place of what the creditor recommended before, until they are sure. */
export function recommend(by: Person, chosen: Person[], as: Recommendation['as']) {
  may(by, 'creditor')
  if (recommendationsOf(by).some(({ isSure }) => isSure)) refuse('您已确认推荐，不能再修改')
  if (!chosen.length) refuse('最少推荐一位')
  if (chosen.length > SEATS[as]) refuse(`最多推荐${SEATS[as]}位，请重新选择！`)
  if (as === 'creditor' && chosen.some(({ offices }) => !offices.includes('creditor'))) refuse('只能推荐债权人')
  for (const one of recommendationsOf(by)) if (one.as === as) recommendations.splice(recommendations.indexOf(one), 1)
  for (const { staff_id, company_id } of chosen)
    recommendations.push({ company_id, by: by.staff_id, staff_id, as, isSure: false })
}

/** Whoever has recommended somebody who leaves the company may choose anew. */
export function dropRecommendationsOf({ staff_id }: Person) {
  const kept = recommendations.filter((one) => one.staff_id !== staff_id)
  recommendations.splice(0, recommendations.length, ...kept)
}

export function confirmRecommendations(by: Person) {
  const mine = recommendationsOf(by).filter(({ isSure }) => !isSure)
  if (!mine.length) refuse(recommendationsOf(by).length ? '您已确认推荐' : '暂无推荐')
  for (const one of mine) one.isSure = true
  // Nobody plays the others: who hasn't voted agrees with the first who is played.
  for (const other of holdersOf(companyOf(by), 'creditor')) {
    if (played.some(({ id }) => id === other.client_id) || recommendationsOf(other).length) continue
    for (const one of mine) recommendations.push({ ...one, by: other.staff_id })
  }
}

// Where 王芳 or 李强 is on a committee, another creditor has voted for them and for themselves.
for (const [member, id] of [
  [li, 208],
  [wang, 207],
] as const) {
  const place = placesOf(member).find(({ company_id }) => company_id === id) as Person
  const other = holdersOf(companyBy(id), 'creditor').find((person) => person !== place) as Person
  recommend(other, [place, other], 'creditor')
  for (const one of recommendationsOf(other)) one.isSure = true
}
