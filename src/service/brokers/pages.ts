/*
 * Maps the path of each page to a function that imports its code when called, so listing a page
 * here doesn't load it. Two paths share one module and each picks its own export.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/agent/index': () => import('./BrokerHub.vue'),
  'html/common/service_system/agent/broker_applyFor': () => import('./ApplicationPage.vue'),
  'html/common/service_system/agent/enterprise_serve/customer_information': () => import('./ManagerDetails.vue'),
  'html/common/service_system/agent/user_info': () => import('./identity').then((all) => all.identity),
  'html/common/service_system/agent/service_broker': () => import('./identity').then((all) => all.servedPeople),
  'html/common/service_system/agent/evaluation_details': () => import('./RatingsPage.vue'),
}
