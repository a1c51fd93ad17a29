/** Offline withdrawals out of four accounts: the member applies, the server's people review and pay. */
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import { inWallet } from '../in_wallet'
import { withdrawalFrom } from '../withdrawal_from'
import ApplicationForm from './ApplicationForm.vue'
import ApplicationList from './ApplicationList.vue'

const application = family(ApplicationForm)
const applications = family(ApplicationList)

/** Who serves an account, by the type that its page hands over. */
const ACCOUNTS = {
  2: { controller: 'QnJy', name: 'transactions' },
  4: { controller: 'QnFh', name: 'dividends' },
  5: { controller: 'QnCz', name: 'recharges' },
} as const

/** Where the calls of an account begin; without a type it is the former cash account. */
function accountOf(type = 0) {
  const account = ACCOUNTS[type as keyof typeof ACCOUNTS]
  return {
    url: account
      ? `${settings.sappUrl3}/tavoapp/PublicCashApplication${account.controller}`
      : `${settings.sappUrl2}/tavoapp/PublicCashApplication`,
    about: withdrawalFrom(account?.name ?? 'cash'),
  }
}

export const formerApplication = application(({ openPage }) => ({
  title: '线下提现申请',
  ...accountOf(),
  openRecords: () => openPage(inWallet('apply_draw_list')),
}))

export const accountApplication = application(({ extras, openPage }) => {
  const { type, money, type_name } = extras<{ type: number; money: string; type_name: string }>()
  return {
    title: type_name,
    ...accountOf(type),
    money: `${money ?? ''}`,
    noPoint: true,
    openRecords: () => openPage(inWallet('cash_assets/apply_draw_list'), { type }, { wait: true }),
  }
})

export const formerApplications = applications(() => ({ url: accountOf().url }))
export const accountApplications = applications(({ extras }) => ({
  url: accountOf(extras<{ type?: number }>().type).url,
  remarks: true,
}))
