/*
 * Maps the paths of the directors' pages to functions that import them, so a page's code is
 * fetched when its function is called. The keys have to match the paths given to `openPage`:
 * `openDirector`, for one, opens the entry that ends in director_detail.
 */
import type { PageTable } from '../../common/screen'

/**
 * A Vue module is handed over whole, while from the others `then` picks the page by its export;
 * `rewards` and `posts` hold two pages each, so the right name matters.
 */
export const pages: PageTable = {
  'html/common/meeting/meet_ger/customer_infor': () => import('./MeetingHome.vue'),
  'html/common/meeting/meet_ger/apply_director': () => import('./DirectorStanding.vue'),
  'html/common/meeting/meet_ger/apply_history': () => import('./identities').then((all) => all.identities),
  'html/common/meeting/meet_ger/director_detail': () => import('./DirectorCard.vue'),
  'html/common/meeting/meet_ger/director_list': () => import('./director_list').then((all) => all.directorList),
  'html/common/meeting/meet_ger/director_award': () => import('./rewards').then((all) => all.directorAwards),
  'html/common/meeting/meet_ger/team_member': () => import('./Team.vue'),
  'html/common/meeting/meet_ger/rest_member': () => import('./TeamMembers.vue'),
  'html/common/meeting/meet_ger/distribution': () => import('./assignment').then((all) => all.assignment),
  'html/common/meeting/meet_ger/member_info': () => import('./rewards').then((all) => all.memberFigures),
  'html/common/meeting/meet_ger/send_rewards': () => import('./Rewards.vue'),
  'html/common/meeting/meet_ger/personnel_info': () => import('./posts').then((all) => all.posts),
  'html/common/meeting/meet_ger/mine': () => import('./posts').then((all) => all.post),
  'html/common/meeting/meet_ger/responsibilities': () => import('./duties').then((all) => all.duties),
}
