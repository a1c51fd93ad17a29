/** No page asks this yet. */
import { askCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'

/** By the number that the server has for them. */
const ROLES = { shareholder: 1, director: 2, supervisor: 3, executive: 4, 'credit manager': 5, editor: 6 } as const

/**
 * Asks whether the member holds a role in the chosen company; `editor` may change what it says of itself. The reply's
 * code says it.
 */
export const askRole = (page: Page, role: keyof typeof ROLES) =>
  page.waiting(
    '',
    askCompany(
      page,
      'BaseStaff/isSureJoin',
      { oauth_type: ROLES[role] },
      {
        base: 'vbqwDomain',
        token: 'address',
        method: 'GET',
        timeout: 10_000,
        bare: true,
        texts: {
          timeout: `[请求权限]${settings.errTips.timeout}`,
          ...Object.fromEntries(
            ['abort', 'error', 'parsererror'].map((kind) => [kind, `[请求权限]${settings.errTips.sysError}`]),
          ),
        },
      },
    ),
  )
