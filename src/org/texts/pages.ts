/*
 * Maps the text pages to their imports; `privilegeDetails` is picked by name, the Vue files come
 * whole.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/customer_service/my_privilege': () => import('./PrivilegeList.vue'),
  'html/common/customer_service/privilege_detail': () => import('./privileges').then((all) => all.privilegeDetails),
  'html/common/customer_service/sj_explain': () => import('./RoleTexts.vue'),
}
