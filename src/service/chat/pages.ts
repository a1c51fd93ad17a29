/*
 * Maps two page paths to loaders that import the shared rooms module only when called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/agent/agent_chat': () => import('./rooms').then((all) => all.brokerRoom),
  'html/common/service_system/service_chat/chat': () => import('./rooms').then((all) => all.serviceRoom),
}
