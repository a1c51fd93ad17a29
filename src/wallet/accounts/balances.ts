/** What the cash accounts that the server keeps for a member hold. */
import { orTell } from '../../common/flow'
import type { Page } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { sumOf } from '../../common/text/amounts'
import type { Say } from '../../common/words'

/** One account's balance, as text in yuan. */
export interface CashAccount {
  usable_assets: string | number
  unusable_assets: string | number
}

/** By the names that the server's reply gives them. */
const ACCOUNTS = ['adapay_assets', 'qnpay_assets', 'qnpay_rep_assets', 'qnpay_kfb_assets', 'qnpay_rec_assets'] as const
type Accounts = Record<(typeof ACCOUNTS)[number], CashAccount>

/** An account of the snapshot. */
export type AccountName = keyof Accounts | 'msg'

/** What the cash hub has fetched. It hands it on to the pages of the accounts. */
export interface AllData extends Accounts {
  /** The former cash account: in neither total. */
  msg: CashAccount
  all_usable_assets: string | number
  all_unusable_assets: string | number
}

const nothing: CashAccount = { usable_assets: 0, unusable_assets: 0 }

/** Who doesn't have an account has an empty list in its place. What isn't there at all hasn't come. */
export const orEmpty = <A>(account: A | [] | undefined, empty: A) =>
  Array.isArray(account) && !account.length ? empty : (account as A | undefined)

/**
 * The hub's snapshot out of the reply that holds the accounts. One that the server leaves out, or sends as an empty list,
 * is empty.
 */
function snapshot(reply: Reply): AllData {
  const accounts = Object.fromEntries(ACCOUNTS.map((name) => [name, { ...nothing, ...reply[name] }])) as Accounts
  const all = Object.values(accounts)
  return {
    msg: { ...nothing, ...reply.assets },
    ...accounts,
    all_usable_assets: sumOf(...all.map(({ usable_assets }) => usable_assets)),
    all_unusable_assets: sumOf(...all.map(({ unusable_assets }) => unusable_assets)),
  }
}

/** Fetches them all. A refusal gives nothing. */
export async function fetchBalances({ ask }: Page, refused: Say): Promise<AllData | undefined> {
  const reply = await orTell(ask(`${settings.sappUrl3}/tavoapp/UserAssets/index`), refused)
  return reply && snapshot(reply)
}
