/**
 * Companies, and the people in them.
 * - Company: `id` (also `company_id`, `enterprise_id`), `company_name`, whether it is certified, and how far its application
 *   for the enterprise mall is.
 * - Person: one member in one company: `staff_id`, `client_id`, the token `tk` that the app sends for the two, offices,
 *   stake and claims.
 */
import { between, newId, someOf } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo, sometimeSince } from '../basics/times'
import { logo } from '../pictures/drawings'
import { li, type Member, members, wang } from './members'

export type Office =
  | 'legal representative'
  | 'shareholder'
  | 'hidden shareholder'
  | 'chair'
  | 'director'
  | 'chief supervisor'
  | 'supervisor'
  | 'general manager'
  | 'manager'
  | 'staff'
  | 'creditor'
  | 'committee'

export interface Company {
  id: number
  company_name: string
  /** After `img_url`. */
  image_logo: string
  type_name: string
  certification: 'none' | 'waiting' | 'refused' | 'passed'
  /** The step of the application for the enterprise mall, 1 to 8; members of the mall have reached 8. */
  step: number
  /** Where that step stands. */
  stepState: 'open' | 'waiting' | 'sent back' | 'done'
  province: string
  city: string
  district: string
  addr: string
  introduce: string
  create_time: string
}

export interface Person {
  staff_id: number
  company_id: number
  client_id: number
  tk: string
  offices: Office[]
  /** Of the whole company, in percent. */
  stock_percent: number
  /** What the company owes them, in cents. */
  creditor_rights: number
  /** Whether somebody disputes the stake, or the claim. */
  isDisputed: boolean
  create_time: string
}

export const companies: Company[] = []
export const people: Person[] = []

export const companyBy = (id: unknown) => companies.find((company) => company.id === Number(id)) ?? refuse('企业不存在')
/** The person behind the token that enterprise and governance calls bring, often alone. */
export const personBy = (tk: unknown) => people.find((person) => person.tk === tk) ?? refuse('请先选择企业')
export const peopleOf = ({ id }: Company) => people.filter(({ company_id }) => company_id === id)
export const holdersOf = (company: Company, office: Office) =>
  peopleOf(company).filter(({ offices }) => offices.includes(office))
/** A member's places in companies. */
export const placesOf = ({ id }: Member) => people.filter(({ client_id }) => client_id === id)

export function found(member: Member, known: Pick<Company, 'company_name'> & Partial<Company>): Company {
  if (companies.some(({ company_name }) => company_name === known.company_name)) refuse('该企业已存在')
  const company: Company = {
    id: newId(),
    image_logo: logo(known.company_name),
    type_name: '',
    certification: 'none',
    step: 1,
    stepState: 'open',
    province: member.province,
    city: member.city,
    district: member.district,
    addr: '',
    introduce: '',
    create_time: daysAgo(0),
    ...known,
  }
  companies.push(company)
  enter(company, member, ['legal representative'])
  return company
}

/** A member takes offices in a company, their first ones or more. */
export function enter(company: Company, { id: client_id }: Member, offices: Office[]): Person {
  const known = peopleOf(company).find((person) => person.client_id === client_id)
  if (known) {
    known.offices = [...new Set([...known.offices, ...offices])]
    return known
  }
  const staff_id = newId()
  const person: Person = {
    staff_id,
    company_id: company.id,
    client_id,
    tk: `T${staff_id}`,
    offices,
    stock_percent: 0,
    creditor_rights: 0,
    isDisputed: false,
    create_time: daysAgo(0),
  }
  people.push(person)
  return person
}

export const leave = (person: Person) => people.splice(people.indexOf(person), 1)

type Role = Partial<Person> & Pick<Person, 'offices'>
type Past = [id: number, name: string, type: string, state: Partial<Company>, ofWang?: Role, ofLi?: Role]

const LEADS: Role = { offices: ['legal representative', 'shareholder', 'chair', 'general manager'], stock_percent: 40 }
const step = (number: number, stepState: Company['stepState'] = 'open') => ({ step: number, stepState })
const MALL = step(8, 'done')

/** 208 stands first in 王芳's list. */
const PAST: Past[] = [
  [
    208,
    '砚汀仪器',
    '仪器制造',
    MALL,
    LEADS,
    {
      offices: ['shareholder', 'chief supervisor', 'creditor', 'committee'],
      stock_percent: 25,
      creditor_rights: 8_000_000,
    },
  ],
  [
    201,
    '槿泽茶业',
    '食品饮料',
    step(1),
    {
      offices: ['shareholder', 'supervisor', 'creditor'],
      stock_percent: 30,
      creditor_rights: 5_000_000,
      isDisputed: true,
    },
    { ...LEADS, stock_percent: 45 },
  ],
  [202, '柠屿家具', '家具制造', step(2), LEADS],
  [203, '霁禾软件', '软件服务', step(3), { ...LEADS, offices: [...LEADS.offices, 'hidden shareholder'] }],
  [204, '穗桐农业', '现代农业', step(4), LEADS],
  [205, '纸砚印务', '印刷包装', step(5, 'sent back'), LEADS],
  [
    206,
    '昀蓝照明',
    '照明电器',
    step(6),
    { ...LEADS, offices: [...LEADS.offices, 'creditor'], creditor_rights: 3_000_000 },
  ],
  [
    207,
    '漫屿文旅',
    '文化旅游',
    step(7, 'sent back'),
    { ...LEADS, offices: [...LEADS.offices, 'creditor', 'committee'], creditor_rights: 2_000_000 },
  ],
  [209, '杞安食品', '食品饮料', { ...step(1), certification: 'none' }, LEADS],
  [210, '听汀传媒', '广告传媒', { ...step(1), certification: 'refused' }, LEADS],
  [211, '杉序设计', '工业设计', { ...step(1), certification: 'waiting' }, LEADS],
  [212, '沐槿生物', '生物技术', MALL],
  [213, '驰屿物流', '仓储物流', MALL],
  [214, '帆棠贸易', '进出口贸易', MALL],
  [215, '竹笙里餐饮', '餐饮服务', MALL],
  [216, '晴砚医疗', '医疗器械', MALL],
  [217, '桐知教育', '职业教育', MALL],
  [218, '锦砾汽配', '汽车配件', MALL],
  [219, '鹭沅环保', '环保工程', MALL],
  [220, '昶象智能', '智能制造', MALL],
]

/** What the others do, in the order of their places; whoever comes after them is on the staff. */
const OFFICES: Office[][] = [
  ['shareholder', 'director'],
  ['shareholder', 'director'],
  ['shareholder', 'supervisor'],
  ['shareholder'],
  ['shareholder', 'creditor'],
  ['chief supervisor'],
  ['supervisor'],
  ['manager'],
  ['manager'],
  ['creditor', 'committee'],
  ['creditor'],
]
const HOLDERS = 5

for (const [id, name, type_name, state, ofWang, ofLi] of PAST) {
  const others = someOf(members.slice(3, 950), between(12, 60, id, 'people'), id, 'people')
  const [first] = others
  const create_time = daysAgo(between(200, 2500, id, 'founded'), 10)
  const company: Company = {
    id,
    company_name: `${name}有限公司`,
    image_logo: logo(name),
    type_name,
    certification: 'passed',
    step: 1,
    stepState: 'open',
    province: first.province,
    city: first.city,
    district: first.district,
    addr: first.address,
    introduce: `${name}专注${type_name}，服务全国客户，重视品质与诚信。`,
    create_time,
    ...state,
  }
  companies.push(company)

  const known: [Member, Role][] = []
  if (ofWang) known.push([wang, ofWang])
  if (ofLi) known.push([li, ofLi])
  if (!known.length) known.push([others.shift() as Member, LEADS])
  // The organs of 201 are still being formed: a tenth of its stakes has no owner yet.
  const rest = (id === 201 ? 90 : 100) - known.reduce((sum, [, { stock_percent = 0 }]) => sum + stock_percent, 0)
  others.forEach((member, i) => {
    const wanted = OFFICES[i] ?? ['staff']
    const offices: Office[] = ofLi?.offices.includes(wanted[0]) && !wanted[1] ? ['staff'] : wanted
    known.push([
      member,
      {
        offices,
        stock_percent: i < HOLDERS ? rest / HOLDERS : 0,
        creditor_rights: offices.includes('creditor') ? between(1, 90, member.id, `claim ${id}`) * 100_000 : 0,
      },
    ])
  })
  known.forEach(([member, role], i) => {
    const staff_id = id * 1000 + i + 1
    const time = sometimeSince(create_time, staff_id, 'entered')
    const place = { staff_id, company_id: id, client_id: member.id, tk: `T${staff_id}`, create_time: time }
    people.push({ ...place, stock_percent: 0, creditor_rights: 0, isDisputed: false, ...role })
  })
}
