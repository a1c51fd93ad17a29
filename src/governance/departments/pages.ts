/*
 * Ties the paths of the department pages to functions that import them on demand. `choices` serves
 * three paths and `texts` two, each entry picking its export, so opening one of them loads the
 * code of its siblings too.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/legalPerson/executive/addDepartment': () => import('./NewDepartment.vue'),
  'html/vbqw/legalPerson/executive/departmentShow': () => import('./DepartmentPage.vue'),
  'html/vbqw/legalPerson/executive/addManager': () => import('./choices').then((all) => all.leaderChoice),
  'html/vbqw/legalPerson/executive/addStaff': () => import('./choices').then((all) => all.staffChoice),
  'html/vbqw/legalPerson/executive/addUpDepartment': () => import('./choices').then((all) => all.upperDepartment),
  'html/vbqw/legalPerson/executive/editLabel': () => import('./texts').then((all) => all.textEditor),
  'html/vbqw/legalPerson/executive/newPost': () => import('./texts').then((all) => all.newPost),
}
