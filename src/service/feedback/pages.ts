/*
 * Maps addresses to the pages for problem reports, once for planners and once under `agent` for
 * brokers. The list builds the addresses of form and details from its folder, so the keys here
 * must keep that pattern.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/problem': () => import('./reports').then((all) => all.plannerReports),
  'html/common/service_system/newly_added/newly_added': () =>
    import('./new_report').then((all) => all.newPlannerReport),
  'html/common/service_system/newly_added/details': () => import('./reports').then((all) => all.plannerReport),
  'html/common/service_system/agent/problem': () => import('./reports').then((all) => all.brokerReports),
  'html/common/service_system/agent/newly_added/newly_added': () =>
    import('./new_report').then((all) => all.newBrokerReport),
  'html/common/service_system/agent/newly_added/details': () => import('./reports').then((all) => all.brokerReport),
}
