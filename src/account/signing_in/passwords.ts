/*
 * Builds three password forms: two for a member who is signed in and one for the end of a
 * recovery. Each puts the typed texts through the same checks and sends nothing when one fails.
 * The first two share one submit function and differ there only in the address and in how the
 * texts are coded. After a reply that function stores the new password, then tells the member and
 * closes the page. The reset form stores none.
 */
import { nowhere, silent } from '../../common/change'
import { eachAs, firstFailure } from '../../common/flow'
import type { Page } from '../../common/page'
import { changeCredential } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { code2 } from '../../common/text/code2'
import { gbkBase64 } from '../../common/text/gbk'
import { field, form } from '../../ui/forms/form'
import PasswordField from './PasswordField.vue'

const password = (label: string, placeholder: string, more = {}) =>
  field(PasswordField, { label, placeholder, ...more }, '')

/** The new password comes before its repeat, after whatever else there is. */
function checks(typed: { user_password: string; repassword: string }): [boolean, string][] {
  // A pair is true when its check fails, and the order decides which text the member gets. An old
  // password, where the form has one, is checked for being empty and for illegal characters, but
  // not against passwordReg, which only the new one must match.
  return [
    ...Object.values(typed).flatMap((password): [boolean, string][] => [
      [!password, '没填完呢'],
      [settings.illegal_string.test(password), '密码不可包含非法字符！'],
    ]),
    [!settings.passwordReg.test(typed.user_password), '密码格式错误！'],
    [typed.user_password !== typed.repassword, '两次输入的密码不一致！'],
  ]
}

const changeFields = {
  old_password: password('输入旧密码', '请输入旧密码', { kind: 'present' }),
  user_password: password('输入新密码', '请输入新密码'),
  repassword: password('确认新密码', '请确认新密码', { kind: 'repeated' }),
}

/**
 * Both signed-in forms submit this shape, so olderFields must keep the same three keys.
 */
type Change = { [K in keyof typeof changeFields]: string }

/** Changes the password of whoever is signed in, who stays so. */
const changer =
  (action: string, coded: (typed: Change) => Change, { change, closePage, showAlert, toast }: Page) =>
  async (typed: Change) => {
    const wrong = firstFailure(checks(typed))
    if (wrong) return showAlert(wrong)
    const { user_password } = typed
    // Only the request body is coded: signsInWith gets the password as typed.
    const reply = await change(`${settings.sappUrl}/tavoapp/${action}`, coded(typed), {
      changed: nowhere,
      signsInWith: { password: user_password },
      lost: '网络中断，结果未知。下次登录时，新密码无效的话请用旧密码',
      tell: showAlert,
      done: silent,
    })
    // Without a reply the stored password stays the old one, and the page stays open.
    if (!reply) return
    // Awaited first, so that success is told only once the stored password is the new one.
    await changeCredential(user_password)
    toast('修改成功')
    closePage()
  }

/** The server reads these three as GBK. */
export const changePassword = form(changeFields, (page) => ({
  title: '修改密码',
  button: '确认',
  busy: '修改中',
  submit: changer('NewLogin/editPassword', (typed) => eachAs(gbkBase64, typed), page),
}))

const olderFields = {
  old_password: password('输入原密码', '请输入6位以上密码', { kind: 'present', canShow: true }),
  user_password: password('输入新密码', '请输入6位以上密码', { canShow: true }),
  repassword: password('确认密码', '请确认密码', { kind: 'repeated', canShow: true }),
}

/** The same for a server that reads them as they were typed. */
export const olderPassword = form(olderFields, (page) => ({
  title: '修改密码',
  button: '确认修改',
  busy: '修改中',
  submit: changer('Login/editPassword', (typed) => ({ ...typed }), page),
}))

const resetFields = {
  user_password: password('新密码', '请输入新密码'),
  repassword: password('确认密码', '请确认新密码', { kind: 'repeated' }),
}

/** The last step of a recovery: an SMS has proved the number. Going back leads to the sign-in page. */
export const resetPassword = form(resetFields, ({ change, closePage, extras, showAlert, toast }) => {
  const { tk, stoken } = extras<{ tk: string; stoken: string }>()
  // Runs while the form is being set up, not on submit.
  closePage({ page: 'opener' })
  return {
    title: '修改密码',
    button: '确认',
    busy: '修改密码',
    async submit(typed) {
      const wrong = firstFailure(checks(typed))
      if (wrong) return showAlert(wrong)
      // When code2 gives nothing, the request goes out without any fields, tk included.
      const proof = code2(stoken, typed.user_password, typed.repassword)
      const how = {
        changed: nowhere,
        lost: '网络中断，结果未知。请先用新密码登录，登录不了再重新找回',
        done: () => toast('修改成功'),
      }
      const url = `${settings.sappUrl}/tavoapp/NewLogin/resetPassword`
      if (await change(url, proof ? { tk, ...proof } : {}, how)) closePage()
    },
  }
})
