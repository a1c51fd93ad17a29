/*
 * Maps page paths to functions that import the page's code when called. The jjr and xygls folders
 * share the same learning pages, while their centre and contact pages come from partner_pages with
 * the role already bound. A path therefore says which role a page serves only where that binding
 * differs.
 */
import type { PageTable } from '../../common/screen'

/**
 * The outer call only fixes role and page. The import runs when the returned function is called,
 * so building the table below loads no screen.
 */
const partner = (role: 'brokerPages' | 'creditPages', page: 'centre' | 'contact' | 'contactChoice') => () =>
  import('./partner_pages').then((all) => all[role][page])

export const pages: PageTable = {
  'html/common/service_system/index': () => import('./ServiceHub.vue'),
  'html/common/service_system/lcs_index': () => import('./PlannerCentre.vue'),
  'html/common/service_system/system': () => import('./PlannerCentre.vue'),
  'html/common/service_system/apply': () => import('./applications').then((all) => all.applications),
  'html/common/service_system/jjr_info': () => import('./BrokerInfo.vue'),
  'html/common/jjr/index': partner('brokerPages', 'centre'),
  'html/common/jjr/write_kf': partner('brokerPages', 'contact'),
  'html/common/jjr/choose_kf': partner('brokerPages', 'contactChoice'),
  'html/common/jjr/learn_file': () => import('./LearningFile.vue'),
  'html/common/jjr/more_mean': () => import('./samples').then((all) => all.materials),
  'html/common/jjr/learn_video': () => import('./LearningVideo.vue'),
  'html/common/xygls/index': partner('creditPages', 'centre'),
  'html/common/xygls/write_kf': partner('creditPages', 'contact'),
  'html/common/xygls/choose_kf': partner('creditPages', 'contactChoice'),
  'html/common/xygls/learn_file': () => import('./LearningFile.vue'),
  'html/common/xygls/more_mean': () => import('./samples').then((all) => all.materials),
  'html/common/xygls/learn_video': () => import('./LearningVideo.vue'),
}
