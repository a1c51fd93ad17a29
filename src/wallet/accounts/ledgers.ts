/** The ledgers of the former cash account and of the exam service-fee account. */
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import { inWallet } from '../in_wallet'
import LedgerPage from './LedgerPage.vue'

const ledger = family(LedgerPage)
const entries = (action: string) => `${settings.sappUrl3}/tavoapp/UserAssets/${action}`

export const formerLedger = ledger(() => ({
  url: entries('assets_index'),
  fullPage: 10,
  time: 'update_time',
  hasTotals: true,
  detail: inWallet('bill_detail'),
}))

export const serviceFeeLedger = ledger(() => ({
  url: entries('adapay_assets_index'),
  fullPage: 10,
  time: 'create_time',
  detail: inWallet('service_assets_one_detail'),
}))

/** The older page of the same account. */
export const olderServiceFeeLedger = ledger(() => ({
  url: entries('adapay_assets_index'),
  fullPage: 6,
  time: 'update_time',
  hasTotals: true,
  detail: inWallet('bill_detail'),
}))
