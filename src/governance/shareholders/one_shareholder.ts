import { askCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { entriesOf, type Reply } from '../../common/server/reply'
import { isNamed, type Kind, type Shareholder } from './shareholder'

/** Who answers for the named shareholders, and who for the hidden ones. */
export const controllerOf = (kind?: Kind) => (isNamed(kind) ? 'BaseShareholder' : 'EnterpriseHiddenShareholder')

/** One shareholder, with the objections to the stake. */
export const askShareholder = (page: Page, kind: Kind | undefined, staff_id: unknown) =>
  askCompany(page, `${controllerOf(kind)}/${isNamed(kind) ? 'getShareholderAllInfo' : 'show'}`, { staff_id })

export const firstOf = ({ data }: Reply) => entriesOf<Shareholder>(data)[0]

/** The list that opened a shareholder shows what has changed. The one of the hidden shareholders has its own word for it. */
export function tellList({ fire }: Page, list: 'opener' | 'opener.opener' = 'opener') {
  fire(list, 'doubtSuccess')
  fire(list, 'reloads')
}
