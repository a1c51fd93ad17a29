import { settings } from '../../common/shared/settings'

/** Calls of the platform that brokers belong to. */
export const agentCall = (action: string) => `${settings.sappUrl}/vbhyapp/Agent/${action}`

/** Opens a page of brokers by its name. */
export const agentPage = (name: string) => `html/common/service_system/agent/${name}`
