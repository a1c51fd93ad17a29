/*
 * Maps the addresses of the lecturer pages to functions that import them when called. Vue files
 * are handed over as whole modules, while pages written in TypeScript are picked by their export;
 * the learning page and the materials share one module.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/service_system/lecturer/index': () => import('./LecturerCentre.vue'),
  'html/common/service_system/lecturer/learning_training': () =>
    import('./learning').then((all) => all.lecturerLearning),
  'html/common/service_system/lecturer/see_achievement': () => import('./AchievementPage.vue'),
  'html/common/service_system/lecturer/sign_up': () => import('./sign_up').then((all) => all.signUp),
  'html/common/service_system/lecturer/training': () => import('./TrainingProgress.vue'),
  'html/common/service_system/lecturer/video': () => import('./CourseList.vue'),
  'html/common/service_system/lecturer/video_intro': () => import('./CoursePage.vue'),
  'html/common/service_system/lecturer/data_area': () => import('./learning').then((all) => all.materials),
}
