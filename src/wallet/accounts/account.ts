/** What the pages of the cash accounts share. */
import { silent } from '../../common/change'
import type { Page } from '../../common/page'
import { type Sums, useSums } from '../../common/sums'
import { orDash } from '../../common/text/amounts'
import { family } from '../../ui/family'
import AccountPage from './AccountPage.vue'
import { type AccountName, type AllData, type CashAccount, fetchBalances } from './balances'

export const account = family(AccountPage)

/**
 * The balance of an account: what the hub handed over, and the server's own where it had none or as soon as money has
 * moved. A refusal shows in its place.
 */
export const balanceOf = (page: Page, name: AccountName) =>
  useSums(
    page,
    async () => (await fetchBalances(page, silent))?.[name],
    page.extras<{ all_data?: AllData }>().all_data?.[name],
  )

type Card = Pick<InstanceType<typeof AccountPage>['$props'], 'balance' | 'notes' | 'isMissed' | 'askAgain'>

/** What the card of an account says of its balance. */
export const cardOf = (label: string, { sums, isMissed, askAgain }: Sums<CashAccount>): Card => ({
  balance: [label, sums.value?.usable_assets],
  notes: [`冻结金额（元） ${orDash(sums.value?.unusable_assets)}`],
  isMissed: isMissed.value,
  askAgain,
})
