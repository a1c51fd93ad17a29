/*
 * Maps five page addresses to loaders: calling one imports the code and resolves to the page. Four
 * share the `payment_password` module and differ in the export they take.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/money/password/index': () => import('./payment_password').then((all) => all.menu),
  'html/common/money/password/set_password': () => import('./payment_password').then((all) => all.setPassword),
  'html/common/money/password/retrieve': () => import('./PasswordRetrieval.vue'),
  'html/common/money/password/get_password': () => import('./payment_password').then((all) => all.olderSetPassword),
  'html/common/money/password/modify': () => import('./payment_password').then((all) => all.changePassword),
}
