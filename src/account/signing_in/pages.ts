/*
 * Maps the paths for signing in, registering and passwords to dynamic imports. Three of them load
 * the same module, `./passwords`, and each picks another export, so renaming one there breaks its
 * path here.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/login/login': () => import('./SignIn.vue'),
  'html/common/login/register': () => import('./Registration.vue'),
  'html/common/login/tel': () => import('./WeChatBinding.vue'),
  'html/common/login/change_pw': () => import('./passwords').then((all) => all.changePassword),
  'html/common/login/forget_pw': () => import('./PasswordRecovery.vue'),
  'html/common/login/set_new_pw': () => import('./passwords').then((all) => all.resetPassword),
  'html/common/login/login_fic': () => import('./SignInWrapper.vue'),
  'html/common/security/change_password': () => import('./passwords').then((all) => all.olderPassword),
}
