import { orDash } from '../../common/text/amounts'
import { type Line, line } from '../../ui/look/rows'

/** Another company's wish to invest in a project. */
export interface Intention {
  id: number | string
  company_name: string
  actual_money: number | string
}

/** A part of a company's shares that it offers. */
export interface Project {
  id: number | string
  /** Of the chosen company itself. */
  is_self?: number | string
  /** The company's. */
  name?: string
  introduce?: string
  /** Whom to ask there. */
  true_name?: string
  actual_stock?: number | string
  actual_money?: number | string
  create_time?: string
  image_url?: string
  /** Only own projects bring them. */
  intentions?: Intention[]
}

export const projectPage = (name: string) => `html/vbqw/shop/${name}`

export const projectCall = (action: string) => `EnterpriseProjectRelease/${action}`

export const offerLines = ({ actual_money, actual_stock }: Project): Line[] => [
  line('出售股份', `${orDash(actual_stock)}股`),
  line('投资金额', `${orDash(actual_money)}元`),
]
