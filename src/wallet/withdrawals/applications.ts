/** Offline withdrawals out of four accounts: the member applies, the server's people review and pay. */
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import { inWallet } from '../in_wallet'
import ApplicationForm from './ApplicationForm.vue'
import ApplicationList from './ApplicationList.vue'

const application = family(ApplicationForm)
const applications = family(ApplicationList)

/** Who serves an account, by the type that its page hands over: transaction fees, dividends, recharges. */
const CONTROLLERS: Record<number, string> = { 2: 'QnJy', 4: 'QnFh', 5: 'QnCz' }

/** Where the calls of an account begin; without a type it is the former cash account. */
function callsOf(type = 0) {
  const controller = CONTROLLERS[type]
  return controller
    ? `${settings.sappUrl3}/tavoapp/PublicCashApplication${controller}`
    : `${settings.sappUrl2}/tavoapp/PublicCashApplication`
}

export const formerApplication = application(({ openPage }) => ({
  title: '线下提现申请',
  url: callsOf(),
  openRecords: () => openPage(inWallet('apply_draw_list')),
}))

export const accountApplication = application(({ extras, openPage }) => {
  const { type, money, type_name } = extras<{ type: number; money: string; type_name: string }>()
  return {
    title: type_name,
    url: callsOf(type),
    money: `${money ?? ''}`,
    noPoint: true,
    openRecords: () => openPage(inWallet('cash_assets/apply_draw_list'), { type }, { wait: true }),
  }
})

export const formerApplications = applications(() => ({ url: callsOf() }))
export const accountApplications = applications(({ extras }) => ({
  url: callsOf(extras<{ type?: number }>().type),
  remarks: true,
}))
