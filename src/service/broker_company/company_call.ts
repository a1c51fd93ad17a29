import { settings } from '../../common/shared/settings'

/** Calls about the company that brokers belong to: "AgentCompany/index". */
export const companyCall = (action: string) => `${settings.sappUrl}/vbhyapp/${action}`
