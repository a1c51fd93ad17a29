/*
 * Maps the address of each exam page to a function that imports it, so a page's module is loaded
 * when it is first opened. A module with several pages has its export picked in `then`; a Vue file
 * is passed on as the whole module. The two learning addresses share one page.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/examination/exam': () => import('./PracticePage.vue'),
  'html/common/examination/exam_mock': () => import('./paper').then((all) => all.mockExam),
  'html/common/examination/exam_formal': () => import('./paper').then((all) => all.formalExam),
  'html/common/examination/index': () => import('./entrances').then((all) => all.examEntrance),
  'html/common/examination/new_index': () => import('./entrances').then((all) => all.ownEntrance),
  'html/common/examination/see_certificate': () => import('./ScoresPage.vue'),
  'html/common/service_system/learning_training': () => import('./learning').then((all) => all.learning),
  'html/common/service_system/agent/agent_learning': () => import('./learning').then((all) => all.learning),
  'html/common/power_detail': () => import('../../org/texts/privileges').then((all) => all.privilegeDetails),
  'html/common/examination/train_center': () => import('./training_centre').then((all) => all.trainingCentre),
}
