/**
 * The roles of the service organisation, by the code that the server and all pages know them by. It is a tree: each member
 * stands directly below one of the next role, the standing committee below the root (7), which is nobody.
 */
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'

interface Named {
  /** As members read it. */
  name: string
  /** Begins what the server names after it: `lcs_count`, `one_lcs`, and the pages `lcs_list` and `lcs_detail`. */
  key: string
}

export interface Role extends Named {
  /** Its members are counted by these, from below. All but the first have a rate: who came that far from the one before. */
  kinds?: readonly Named[]
}

export const ROLES: Record<number, Role> = {
  1: {
    name: '投资人',
    key: 'tzr',
    kinds: [
      { name: '意向投资人', key: 'yxtzr' },
      { name: '合格投资人', key: 'hgtzr' },
    ],
  },
  2: {
    name: '理财师',
    key: 'lcs',
    kinds: [
      { name: '实习理财师', key: 'sxlcs' },
      { name: '初级理财师', key: 'cjlcs' },
      { name: '中级理财师', key: 'zjlcs' },
      { name: '高级理财师', key: 'gjlcs' },
    ],
  },
  3: { name: '合伙人', key: 'hhr' },
  4: { name: '客服部', key: 'kfb' },
  5: { name: '委员', key: 'wy' },
  6: { name: '常务委员', key: 'cwwy' },
}

/** Levels of planners and brokers. The place is what the server calls `sl`, or `level`. */
export const LEVELS = ['实习', '初级', '中级', '高级']

export const INVESTOR = 1
export const PLANNER = 2
export const PARTNER = 3
/** A service department, which stands for its founder. */
export const DEPARTMENT = 4
export const COMMITTEE = 5
export const STANDING = 6

/** The address of a call about nodes of the tree. */
export const nodeCall = (action: string) => `${settings.new_lanqi}user/CustomerService/${action}`

/** The path of a page of the organisation, such as `wy_list`. */
export const orgPage = (name: string) => `html/common/customer_service/${name}`

export const openOrg = ({ openPage }: Page, name: string, extras: object = {}) =>
  openPage(orgPage(name), extras, { wait: true })
