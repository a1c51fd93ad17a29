/*
 * Maps the path of each project screen to a function that imports its code once it is called, so
 * nothing is loaded before then. Two paths share './lists' and three './pads', and each takes its
 * own export.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/shop/index': () => import('./menu').then((all) => all.menu),
  'html/vbqw/shop/enterprise_project_release': () => import('./ProjectRelease.vue'),
  'html/vbqw/shop/project_product_display': () => import('./lists').then((all) => all.projectList),
  'html/vbqw/shop/project_product_displayall': () => import('./lists').then((all) => all.intentionList),
  'html/vbqw/shop/product_details': () => import('./ProjectDetails.vue'),
  'html/vbqw/shop/product_details_pay': () => import('./pads').then((all) => all.transfer),
  'html/vbqw/shop/pay_password': () => import('./pads').then((all) => all.newPassword),
  'html/vbqw/shop/set_pay_password': () => import('./pads').then((all) => all.setPassword),
}
