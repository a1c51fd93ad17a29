import { settings } from '../../common/shared/settings'

/** Calls about the member's own branch. */
export const branchCall = (action: string) => `${settings.sappUrl}/tavoapp/MyBranch/${action}`

/** Opens a page of the branch by its name. */
export const branchPage = (name: string) => `html/common/service_system/my_division/${name}`
