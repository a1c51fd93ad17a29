/**
 * What companies say of themselves: their people, papers, industry and texts. The certification, both profile pages and
 * the application for the mall show and change this one record; name and address are the company's own.
 */
import { between } from '../basics/draws'
import { draw, paper } from '../pictures/drawings'
import { type Calls, type Changes, refuse } from '../server/calls'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { type Upload, uploadAt } from '../server/uploads'
import type { Company } from '../world/companies/companies'
import { holdersOf, may, memberBehind } from '../world/companies/people'
import { industryBy, industryNamed } from './industries'

/** Papers are paths after `img_url`; "" while there is none. */
export type Paper = (typeof PAPERS)[number]
export const PAPERS = [
  'licence_img',
  'oper_id_card_front',
  'oper_id_card_back',
  'id_card_front',
  'id_card_back',
  'enterprise_logo',
] as const

const TEXTS = [
  'oper_name',
  'oper_mobile',
  'contact',
  'contact_mobile',
  'contact_id_card',
  'business_licence',
  'company_assets',
  'tel',
  'email',
  'team_introduction',
  'company_introduction',
  'development_planning',
  'product_introduction',
] as const

export type Profile = Record<Paper | (typeof TEXTS)[number] | 'oper_id_card', string>

const profiles = new Map<Company, Profile>()

export function profileOf(company: Company): Profile {
  const known = profiles.get(company)
  if (known) return known
  const made = begun(company)
  profiles.set(company, made)
  return made
}

/** Whoever was certified has handed in papers. */
function begun(company: Company): Profile {
  const { certification, company_name, id, introduce, type_name } = company
  const [leader] = holdersOf(company, 'legal representative')
  const [manager = leader] = holdersOf(company, 'deputy manager')
  const [head, contact] = [memberBehind(leader), memberBehind(manager)]
  const hasPapers = certification !== 'none'
  const handedIn = (title: string) => (hasPapers ? paper(title) : '')
  /** One that was registered just now hasn't said anything yet. */
  const known = (text: string) => (type_name ? text : '')
  return {
    oper_name: head.true_name,
    oper_mobile: head.mobile,
    oper_id_card: head.id_card,
    contact: contact.true_name,
    contact_mobile: contact.mobile,
    contact_id_card: contact.id_card,
    business_licence: `91330106MA${between(10_000_000, 99_999_999, id, 'licence')}`,
    company_assets: known(`${between(2, 90, id, 'assets') * 1_000_000}`),
    tel: known(`0571-8${between(1_000_000, 9_999_999, id, 'tel')}`),
    email: known(`company${id}@example.com`),
    team_introduction: known(`核心团队在${type_name}行业平均从业十年以上，研发、生产和客户服务各有专人负责。`),
    company_introduction: introduce,
    development_planning: known('三年内完善华东地区的服务网络，并把研发投入提高到营业收入的一成。'),
    product_introduction: known(
      `${company_name.replace('有限公司', '')}的产品和服务面向${type_name}领域的企业客户，可以按需求定制。`,
    ),
    licence_img: handedIn('营业执照'),
    oper_id_card_front: handedIn('法人证件正面'),
    oper_id_card_back: handedIn('法人证件反面'),
    id_card_front: handedIn('联系人证件正面'),
    id_card_back: handedIn('联系人证件反面'),
    enterprise_logo: company.image_logo,
  }
}

/** What the app calls the papers of an upload that names them by number. */
const SLOTS: Paper[] = ['oper_id_card_front', 'oper_id_card_back', 'id_card_front', 'id_card_back', 'licence_img']

/** Of two for one paper the later one counts. */
const papersIn = (files: Upload[]) =>
  Object.fromEntries(
    files
      .map(({ field, path }) => [SLOTS[Number(field)] ?? field, path])
      .filter(([paper]) => PAPERS.includes(paper as Paper)),
  ) as Partial<Profile>

const picked = (fields: Record<string, string>) =>
  Object.fromEntries(TEXTS.filter((name) => name in fields).map((name) => [name, fields[name]])) as Partial<Profile>

function profileData(company: Company) {
  const { addr, city, company_name, district, province, type_name } = company
  const industry = industryNamed(type_name)
  return {
    ...profileOf(company),
    company_name,
    province,
    city,
    district,
    addr,
    industry_name: type_name,
    industry_id: industry?.id ?? '',
    industry_parent_id: industry?.parent_id ?? '',
  }
}

export const calls: Calls = {
  'BaseMyCompany/index': ({ company }) => ({ data: profileData(company) }),
  /** The older address gives a list of one. */
  'website_url/BaseMyCompany/index': ({ company }) => ({ data: [profileData(company)] }),
  'BaseMyCompany/update': ({ company, fields, files, person }) => {
    may(person, 'legal representative')
    if (!fields.oper_name || !fields.contact) refuse('请填写企业法人和联系人')
    Object.assign(profileOf(company), picked(fields), papersIn(files))
    company.addr = fields.addr ?? company.addr
    company.image_logo = profileOf(company).enterprise_logo
    company.type_name = industryBy(fields.industry_id)?.industry_name ?? company.type_name
    return { msg: '保存成功' }
  },
}

export const changes: Changes = {
  'BaseMyCompany/update': ['tk', ...TEXTS, 'addr', 'industry_parent_id', 'industry_id'].join(' '),
}

export const routes: Subsystem['routes'] = {
  /** The profile's papers are fetched from here as well. */
  'sappUrl/vbqwapp/upload/': (request, response, below) =>
    send(request, response, below, draw(`upload/${below}`) ?? uploadAt(`upload/${below}`)),
}
