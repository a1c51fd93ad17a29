import { settings } from '../../common/shared/settings'

/** Calls about the money and the cards of the brokers' company. */
export const fundsCall = (action: string) => `${settings.sappUrl}/vbhyapp/CompanyFunds/${action}`

/** Opens a page of the company's money by its name. */
export const fundsPage = (name: string) => `html/common/service_system/agent/agent_money/${name}`
