/**
 * Companies: `id` (also `company_id`, `enterprise_id`), `company_name`, whether they are certified, and how far their
 * application for the enterprise mall is. Who is in them stands in `people.ts`; what they sell and where they present
 * themselves in `projects.ts` (to each other), `issues.ts` (shares, to members) and `roadshows.ts`.
 */
import { numberOf, type Step } from '../../../src/enterprise/mall_entry/steps'
import { between, newId, someOf } from '../../basics/draws'
import { refuse } from '../../basics/refusal'
import { daysAgo } from '../../basics/times'
import { logo } from '../../pictures/drawings'
import { type Member, settled } from '../members'

export interface Company {
  id: number
  company_name: string
  /** After `img_url`. */
  image_logo: string
  type_name: string
  certification: 'none' | 'waiting' | 'refused' | 'passed'
  /** The step of the application for the enterprise mall. */
  step: Step
  /** Where that step stands. */
  stepState: 'open' | 'waiting' | 'sent back' | 'done'
  province: string
  city: string
  district: string
  addr: string
  introduce: string
  /** The node of the broker through whom it was registered. */
  broker?: number
  create_time: string
}

export const companies: Company[] = []

export const companyBy = (id: unknown) => companies.find((company) => company.id === Number(id)) ?? refuse('企业不存在')
export const isInMall = ({ step, stepState }: Company) => step === 'membership' && stepState === 'done'

/** How far a company is on its way into the mall: `reach(company, 'first review', 'waiting')`. */
export function reach(company: Company, step: Step, stepState: Company['stepState'] = 'open') {
  Object.assign(company, { step, stepState })
}
export const hasReached = (company: Company, step: Step) => numberOf(company.step) >= numberOf(step)

/** A new company. `found` in `people.ts` also gives it its legal representative. */
export function register(
  { province, city, district }: Member,
  known: Pick<Company, 'company_name'> & Partial<Company>,
): Company {
  if (companies.some(({ company_name }) => company_name === known.company_name)) refuse('该企业已存在')
  const company: Company = {
    id: newId(),
    image_logo: logo(known.company_name),
    type_name: '',
    certification: 'none',
    step: 'contact',
    stepState: 'open',
    province,
    city,
    district,
    addr: '',
    introduce: '',
    create_time: daysAgo(0),
    ...known,
  }
  companies.push(company)
  return company
}

/** Who is in a company from the start, besides 王芳 and 李强. */
export const drawnPeople = ({ id }: Pick<Company, 'id'>) => someOf(settled, between(12, 60, id, 'people'), id, 'people')

const at = (step: Step, stepState: Company['stepState'] = 'open') => ({ step, stepState })
const MALL = at('membership', 'done')

/** 208 stands first in 王芳's list. */
const PAST: [id: number, name: string, type: string, state: Partial<Company>][] = [
  [208, '砚汀仪器', '仪器制造', MALL],
  [201, '槿泽茶业', '食品饮料', at('contact')],
  [202, '柠屿家具', '家具制造', at('company papers')],
  [203, '霁禾软件', '软件服务', at('agreements')],
  [204, '穗桐农业', '现代农业', at('deposit')],
  [205, '纸砚印务', '印刷包装', at('first review', 'sent back')],
  [206, '昀蓝照明', '照明电器', at('expert reports')],
  [207, '漫屿文旅', '文化旅游', at('final review', 'sent back')],
  [209, '杞安食品', '食品饮料', { certification: 'none' }],
  [210, '听汀传媒', '广告传媒', { certification: 'refused' }],
  [211, '杉序设计', '工业设计', { certification: 'waiting' }],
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
for (const [id, name, type_name, state] of PAST) {
  const [first] = drawnPeople({ id })
  register(first, {
    id,
    company_name: `${name}有限公司`,
    image_logo: logo(name),
    type_name,
    certification: 'passed',
    addr: first.address,
    introduce: `${name}专注${type_name}，服务全国客户，重视品质与诚信。`,
    create_time: daysAgo(between(200, 2500, id, 'founded'), 10),
    ...state,
  })
}
