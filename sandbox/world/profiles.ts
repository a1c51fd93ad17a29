/**
 * What companies say about themselves, in the words of the calls: who represents them and how to reach them, the pictures
 * that prove it, and the texts that introduce them. The organisation certifies a company by it.
 */
import { between } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { photo } from '../pictures/drawings'
import { inform } from './articles'
import { type Company, companies } from './companies'
import { companyOf, holdersOf, may, memberBehind, type Person, peopleOf } from './people'
import { review } from './reviews'

const EMPTY = {
  oper_name: '',
  oper_mobile: '',
  oper_id_card: '',
  contact: '',
  contact_mobile: '',
  contact_id_card: '',
  tel: '',
  email: '',
  business_licence: '',
  company_assets: '',
  industry_parent_id: '',
  industry_id: '',
  team_introduction: '',
  company_introduction: '',
  development_planning: '',
  product_introduction: '',
  // Pictures, after `img_url`.
  licence_img: '',
  oper_id_card_front: '',
  oper_id_card_back: '',
  id_card_front: '',
  id_card_back: '',
}
export type Profile = typeof EMPTY

/** What else belongs to it stands in the company's own record. */
const OF_COMPANY = [
  'company_name',
  'image_logo',
  'type_name',
  'province',
  'city',
  'district',
  'addr',
  'introduce',
] as const
type OfCompany = Pick<Company, (typeof OF_COMPANY)[number]>

const profiles = new Map<number, Profile>()

/** All of it in one record, the company's own part too. */
export function profileOf(company: Company): Profile & OfCompany {
  const own = Object.fromEntries(OF_COMPANY.map((key) => [key, company[key]])) as unknown as OfCompany
  return { ...(profiles.get(company.id) ?? EMPTY), ...own }
}

/** Takes whatever belongs to a profile from the fields of a call, and leaves the rest as it is. */
export function editProfile(company: Company, fields: Record<string, unknown>) {
  const taken = (keys: readonly string[]) =>
    Object.fromEntries(keys.filter((key) => typeof fields[key] === 'string').map((key) => [key, fields[key]]))
  if (companies.some((other) => other !== company && other.company_name === fields.company_name)) refuse('该企业已存在')
  profiles.set(company.id, { ...(profiles.get(company.id) ?? EMPTY), ...taken(Object.keys(EMPTY)) })
  Object.assign(company, taken(OF_COMPANY))
}

export const mayCertify = ({ certification }: Company) => certification === 'none' || certification === 'refused'

/** Hands a company's papers in. Until the organisation has decided, they stay as they are. */
export function certify(person: Person, fields: Record<string, unknown>) {
  may(person, 'legal representative')
  const company = companyOf(person)
  if (!mayCertify(company)) refuse(company.certification === 'passed' ? '企业已认证' : '企业认证审核中')
  editProfile(company, fields)
  wait(person)
}

function wait(person: Person) {
  const [company, member] = [companyOf(person), memberBehind(person)]
  const decide = (certification: Company['certification'], text: string) => {
    company.certification = certification
    inform(member, '企业认证', `${company.company_name}${text}`)
  }
  company.certification = 'waiting'
  const { oper_name, tel } = profileOf(company)
  review(
    member,
    '企业认证',
    { 企业: company.company_name, 法人: oper_name, 电话: tel },
    {
      pass: () => decide('passed', '已通过认证。'),
      sendBack: (reason) => decide('refused', `未通过认证：${reason}`),
    },
  )
}

for (const company of companies) {
  const { id, type_name, introduce, certification } = company
  const [head] = holdersOf(company, 'legal representative')
  const second = peopleOf(company).find((person) => person !== head) as Person
  const [oper, contact] = [head, second].map(memberBehind)
  const isProved = certification !== 'none'
  editProfile(company, {
    oper_name: oper.true_name,
    oper_mobile: oper.mobile,
    oper_id_card: oper.id_card,
    contact: contact.true_name,
    contact_mobile: contact.mobile,
    contact_id_card: contact.id_card,
    tel: `0571-8${between(1_000_000, 9_999_999, id, 'tel')}`,
    email: `qiye${id}@example.com`,
    business_licence: `91330100MA2${between(1_000_000, 9_999_999, id, 'licence')}`,
    company_assets: `${between(2, 80, id, 'assets') * 100}`,
    team_introduction: '核心团队来自行业一线，平均从业十年以上。',
    company_introduction: introduce,
    development_planning: '三年内完善产品线，建立覆盖全国的服务网络。',
    product_introduction: `主营${type_name}相关产品与服务。`,
    ...(isProved && {
      licence_img: photo(id),
      oper_id_card_front: photo(id + 1),
      oper_id_card_back: photo(id + 2),
      id_card_front: photo(id + 3),
      id_card_back: photo(id + 4),
    }),
  })
  // 211 has handed its papers in, and waits.
  if (certification === 'waiting') wait(head)
}
