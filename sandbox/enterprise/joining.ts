/** How a member finds a company and asks to be let in. */
import { type Calls, type Changes, refuse } from '../server/calls'
import { type Company, companies, companyBy } from '../world/companies/companies'
import { applicationsOf, applyToJoin } from '../world/companies/joining'
import type { Office } from '../world/companies/offices'
import { companyOf, placesOf } from '../world/companies/people'
import { profileOf } from './profiles'

/** What somebody is called in a company, by the first of these that they are. */
const TITLES: [office: Office, title: string][] = [
  ['legal representative', '法定代表人'],
  ['chair', '董事长'],
  ['director', '董事'],
  ['chief supervisor', '监事会主席'],
  ['supervisor', '监事'],
  ['general manager', '总经理'],
  ['shareholder', '股东'],
  ['hidden shareholder', '隐名股东'],
  ['creditor', '债权人'],
]
/**
 * The order of `TITLES` decides: a director who is also a shareholder is called 董事, as that stands
 * first. Whoever holds none of these offices is 员工.
 */
const titleOf = ({ offices }: { offices: Office[] }) =>
  TITLES.find(([office]) => offices.includes(office))?.[1] ?? '员工'

const row = (company: Company) => {
  const { company_name, id, image_logo } = company
  return { id, image_logo, company_name, tel: profileOf(company).tel }
}

const joining = 'sappUrl/tavoapp/EnterpriseAuxiliaryCompany'

export const calls: Calls = {
  // `is_input` is the place of the state in the list: 0 waiting, 1 accepted, 2 refused.
  [`${joining}/applyList`]: ({ member }) => ({
    data: applicationsOf(member).map(({ company_id, create_time, state }) => ({
      ...row(companyBy(company_id)),
      create_time,
      is_input: ['waiting', 'accepted', 'refused'].indexOf(state),
    })),
  }),
  // Here `type_name` holds the member's title in the company, whereas a company's own `type_name`
  // is its industry.
  [`${joining}/index`]: ({ member }) => ({
    data: placesOf(member).map((place) => ({
      ...row(companyOf(place)),
      create_time: place.create_time,
      type_name: titleOf(place),
    })),
  }),
  [`${joining}/searchCompany`]: ({ fields }) => {
    // A missing name becomes an empty text, and so does one of nothing but spaces. Every name
    // includes the empty text, so without the check in the next line such a search would list all
    // companies instead of being refused.
    const name = `${fields.company_name ?? ''}`.trim()
    const found = name ? companies.filter(({ company_name }) => company_name.includes(name)) : []
    if (!found.length) refuse('没有找到该企业', 2)
    return { data: found.map(row) }
  },
  [`${joining}/create`]: ({ fields, member }) => {
    applyToJoin(member, companyBy(fields.company_id))
    return { msg: '申请成功，请等待企业确认' }
  },
  [`${joining}/show`]: ({ fields }) => ({ data: row(companyBy(fields.company_id)) }),
}

export const changes: Changes = {
  [`${joining}/create`]: 'company_id',
}
