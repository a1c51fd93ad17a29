/** Whom the company owes money, as the lists of its creditors tell. */
import { toned } from '../../platform/tone'
import type { Row } from '../../ui/look/rows'
import { type Colleague, colleague } from '../colleague'

export interface Creditor extends Colleague {
  /** Of the entry: what deletes it. */
  id: number | string
  /** Of the person: who is objected to, or gets a message. */
  staff_id: number | string
  /** 0 nobody objects to the claim. */
  is_doubt?: number | string
  /** 1 the member's own entry. */
  is_my?: number | string
  /** In yuan. */
  creditor_rights?: number | string
}

export const isDoubted = ({ is_doubt }: Pick<Creditor, 'is_doubt'>) => `${is_doubt ?? 0}` !== '0'

export const creditor = (it: Creditor, more: Row = {}) =>
  colleague(it, {
    title: it.staff_name || '未知',
    lines: [it.mobile || '电话号码未知'],
    side: isDoubted(it) ? toned('有异议', 'red') : '无异议',
    ...more,
  })

export const FOLDER = 'html/vbqw/legalPerson/creditor'

/** Most pages that only creditors see are known by an id of this spelling. */
export const creditorsOwn = (page: string) => `html-vbqw-lehalPerson-creditor-${page}`
