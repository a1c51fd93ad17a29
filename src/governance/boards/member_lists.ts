/** Who is in an organ, to look up. */
import { askCompany } from '../../common/company'
import { type ListPage, listPage } from '../../ui/list_pages/list_page'
import { refusalOr } from '../../ui/lists/list'
import { colleague } from '../colleague'
import { handedOver } from '../handed_over'
import { OFFICES, officeOf } from '../organs'
import { isOne } from '../roles'
import type { OrganMember } from './roster'

/** What the server says when it refuses stands in place of the rows. */
const members = (offices: readonly string[]): Pick<ListPage<OrganMember>, 'fullPage' | 'row' | 'foot'> => ({
  fullPage: Number.POSITIVE_INFINITY,
  row: (it) => colleague(it, { badge: officeOf(offices, it.level), lines: [it.mobile] }),
  foot: { end: '', empty: refusalOr('暂无成员') },
})

/** Shareholders elect them, and found the board, from here. */
export const directors = listPage<OrganMember>((page) => ({
  title: '董事成员',
  link: {
    text: '成立',
    tap: () => page.openPage('html/vbqw/legalPerson/shareholders/directors_supervisors', { i: 1 }),
  },
  ask: () => askCompany(page, 'EnterpriseDirector/index'),
  reloadsOn: ['renovate'],
  ...members(OFFICES.directors.listed),
}))

export const supervisors = listPage<OrganMember>((page) => ({
  title: '监事成员',
  ask: () => askCompany(page, 'EnterpriseSupervisor/index'),
  ...members(OFFICES.supervisors.listed),
}))

/** Directors appoint them from here. */
export const executives = listPage<OrganMember>((page) => ({
  title: '高管成员',
  link: isOne(handedOver<{ is_director: number | string }>(page).is_director)
    ? { text: '邀请', tap: () => page.openPage('html/vbqw/legalPerson/directorate/add_executive') }
    : undefined,
  ask: () => askCompany(page, 'EnterpriseDirector/executive'),
  reloadsOn: ['reload'],
  ...members(OFFICES.executives.appointed),
}))
