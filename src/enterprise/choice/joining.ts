import { settings } from '../../common/shared/settings'

/** Calls about joining a company. They name the member, not the company that was chosen. */
export const joiningCall = (action: string) => `${settings.sappUrl}/tavoapp/EnterpriseAuxiliaryCompany/${action}`

/** A company as somebody sees it who isn't in it yet. */
export interface FoundCompany {
  id: number
  image_logo?: string
  company_name: string
  tel?: string
}
