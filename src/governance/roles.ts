/** What the member is in the chosen company. Pages hand it on as it was at the tap. */
import { shallowRef } from 'vue'
import { askCompany } from '../common/company'
import type { Page } from '../common/page'

const NAMES = ['is_shareholder', 'is_director', 'is_supervisor', 'is_executive', 'is_creditor'] as const

/** 1, as number or text, is yes. */
export type Roles = Record<(typeof NAMES)[number], number | string>

const NONE: Roles = { is_shareholder: 0, is_director: 0, is_supervisor: 0, is_executive: 0, is_creditor: 0 }

export const isOne = (flag: unknown) => Number(flag) === 1

/**
 * Asks the server at once; nobody has a role until it has answered. An entry that goes by the roles `needs: [answered]`: a
 * tap on it waits for them, and has them asked for again when they were lost.
 */
export function useRoles(page: Page) {
  const roles = shallowRef(NONE)
  let isKnown = false
  async function ask() {
    const reply = await askCompany(page, 'Jurisdiction/index')
    if (!reply) return
    isKnown = true
    roles.value = Object.fromEntries(NAMES.map((name) => [name, reply[name] ?? 0])) as Roles
  }
  const first = ask()
  async function answered() {
    if (!isKnown)
      await page.waiting(
        '',
        first.then(() => (isKnown ? undefined : ask())),
      )
    return true
  }
  return { roles, answered }
}

export const hasAnyRole = (roles: Partial<Roles> = {}) => NAMES.some((name) => isOne(roles[name]))
