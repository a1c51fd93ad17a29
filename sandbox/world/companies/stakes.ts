/**
 * Stakes in companies: whose (`staff_id`), whether under their name or hidden, and how much in percent, in shares and in
 * money. The named ones of a company come to 100 % at most; hidden ones don't count.
 */
import { refuse } from '../../basics/refusal'
import { li } from '../members'
import { type Company, companies, companyBy } from './companies'
import type { Organ } from './offices'
import { closeShareholders, organIn } from './organs'
import { companyOf, holdersOf, may, type Person, peopleOf } from './people'

export interface Stake {
  staff_id: number
  company_id: number
  kind: 'named' | 'hidden'
  /** With at most four decimals. */
  stock_percent: number
  /** In units of 10,000 yuan. */
  invest_money: number
  stock_number: number
  /** Pictures that prove it, after `img_url`. */
  proofs: string[]
  /** The `staff_id` of who invited them, 0 for nobody. */
  invited_by: number
}

export const stakes: Stake[] = []

export const stakesOf = ({ id }: Company, kind: Stake['kind'] = 'named') =>
  stakes.filter((stake) => stake.company_id === id && stake.kind === kind)
export const findStake = (person: Pick<Person, 'staff_id'>, kind: Stake['kind'] = 'named') =>
  stakes.find((stake) => stake.staff_id === person.staff_id && stake.kind === kind)
export const stakeOf = (person: Pick<Person, 'staff_id'>, kind?: Stake['kind']) =>
  findStake(person, kind) ?? refuse('没有该股东')

/** In ten-thousandths of a percent, so that thirds add up. */
const parts = (percent: number) => Math.round(percent * 10_000)
/** What several stakes come to, in percent. */
export const percentOf = (some: Stake[]) =>
  some.reduce((sum, { stock_percent }) => sum + parts(stock_percent), 0) / 10_000

/** How much the named stakes of a company leave for this one. */
export const freeFor = (company: Company, stake?: Stake) =>
  (100 * 10_000 - parts(percentOf(stakesOf(company).filter((other) => other !== stake)))) / 10_000

/** Of every company, in units of 10,000 yuan; a share is one yuan. */
export const CAPITAL = 500

const worth = (stock_percent: number) => ({
  stock_percent,
  invest_money: (parts(stock_percent) * CAPITAL) / 1_000_000,
  stock_number: (parts(stock_percent) * CAPITAL) / 100,
})

/** What the shareholders who have confirmed an organ hold together, in percent: `all_stock_percent`. */
export const confirmedPercent = (company: Company, organ: Organ) =>
  percentOf(stakesOf(company).filter(({ staff_id }) => organIn(company, organ).confirmed_by.includes(staff_id)))

/** A shareholder says that all named ones are there. From then on nobody joins them, and their stakes stay. */
export function confirmShareholders(person: Person) {
  may(person, 'shareholders')
  const company = companyOf(person)
  if (organIn(company, 'shareholders').state !== 'being formed') refuse('已经确定成员到齐')
  if (freeFor(company)) refuse('当前所有股东股份总合未到100%，不能成立股东会')
  closeShareholders(person)
}

/** Whether a stake can still change: named ones can't once the shareholders are complete. */
export const isOpen = ({ kind, company_id }: Stake) =>
  kind === 'hidden' || organIn({ id: company_id }, 'shareholders').state === 'being formed'

/** Somebody becomes a shareholder, at first without a stake. `enter` or `appoint` gives them the office. */
export function holdStake({ staff_id, company_id }: Person, kind: Stake['kind'], by?: Person): Stake {
  const known = findStake({ staff_id }, kind)
  if (known) return known
  const stake = { staff_id, company_id, kind, ...worth(0), proofs: [], invited_by: by?.staff_id ?? 0 }
  stakes.push(stake)
  return stake
}

/** `changeStake(stake, { stock_percent: 12.5 })`. Money and shares follow the percentage where they aren't given. */
export function changeStake(
  stake: Stake,
  { stock_percent, ...rest }: Pick<Stake, 'stock_percent'> & Partial<Pick<Stake, 'invest_money' | 'stock_number'>>,
) {
  if (!isOpen(stake)) refuse('您已确定股东会成员或股东会已成立，不可修改持股比例')
  const change = { ...worth(stock_percent), ...rest }
  if (Object.values(change).some((value) => !(value >= 0))) refuse('请输入有效持股比例')
  const most = stake.kind === 'named' ? freeFor(companyBy(stake.company_id), stake) : 100
  if (stock_percent > most) refuse(`股份比例只剩下${most}%`)
  Object.assign(stake, change)
}

export const proveStake = (stake: Stake, pictures: string[]) => stake.proofs.push(...pictures)

export function giveUpStake(stake: Stake) {
  stakes.splice(stakes.indexOf(stake), 1)
}

// Whoever leads begins with 40 %, and the other shareholders share the rest. A tenth of 201 has no owner yet.
const CAST: Record<number, [ofWang: number, ofLi: number, free: number]> = { 201: [30, 45, 10], 208: [40, 25, 0] }
for (const company of companies) {
  const { id } = company
  const [ofWang, ofLi, free] = CAST[id] ?? [40, 0, 0]
  const [head] = peopleOf(company)
  const others = holdersOf(company, 'shareholder').filter(
    ({ client_id }) => client_id !== li.id && client_id !== head.client_id,
  )
  for (const kind of ['named', 'hidden'] as const) {
    for (const { staff_id, client_id } of holdersOf(company, kind === 'named' ? 'shareholder' : 'hidden shareholder')) {
      const percent =
        kind === 'hidden'
          ? 10
          : staff_id === head.staff_id
            ? ofWang
            : client_id === li.id
              ? ofLi
              : (100 - free - ofWang - ofLi) / others.length
      stakes.push({ staff_id, company_id: id, kind, ...worth(percent), proofs: [], invited_by: 0 })
    }
  }
}
