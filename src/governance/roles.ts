/** What the member is in the chosen company. Pages hand it on as it was at the tap. */
import { shallowRef } from 'vue'
import { askCompany } from '../common/company'
import type { Page } from '../common/page'

const NAMES = ['is_shareholder', 'is_director', 'is_supervisor', 'is_executive', 'is_creditor'] as const

/** 1, as number or text, is yes. */
export type Roles = Record<(typeof NAMES)[number], number | string>

const NONE: Roles = { is_shareholder: 0, is_director: 0, is_supervisor: 0, is_executive: 0, is_creditor: 0 }

export const isOne = (flag: unknown) => Number(flag) === 1

/** Asks the server at once; nobody has a role until it has answered. */
export function useRoles(page: Page) {
  const roles = shallowRef(NONE)
  void askCompany(page, 'Jurisdiction/index').then((reply) => {
    if (reply) roles.value = Object.fromEntries(NAMES.map((name) => [name, reply[name] ?? 0])) as Roles
  })
  return roles
}

export const hasAnyRole = (roles: Partial<Roles> = {}) => NAMES.some((name) => isOne(roles[name]))
