import type { PageTable } from '../common/screen'

/** The five tabs. */
export const pages: PageTable = {
  'html/common/home': () => import('./home/HomeTab.vue'),
  'html/common/new_service': () => import('./service/ServiceTab.vue'),
  'html/common/lingguo': () => import('./assistant/AssistantTab.vue'),
  'html/common/new_experience': () => import('./experience/ExperienceTab.vue'),
  'html/common/new_my': () => import('./my/MyTab.vue'),
}
