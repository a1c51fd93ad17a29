import { accepted, eachAs, firstFailure } from '../common/flow'
import { settings } from '../common/settings'
import { code2 } from '../common/text/code2'
import { gbkBase64 } from '../common/text/gbk'
import { form, input } from '../ui/forms/form'

const newPassword = { type: 'password', autocomplete: 'new-password' } as const

/** The new password comes before its repeat, after whatever else there is. */
function checks(typed: { user_password: string; repassword: string }): [boolean, string][] {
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
  old_password: input('输入旧密码', '请输入旧密码', { type: 'password', autocomplete: 'current-password' }),
  user_password: input('输入新密码', '请输入新密码', newPassword),
  repassword: input('确认新密码', '请确认新密码', newPassword),
}

/** Change the sign-in password while signed in. The server reads these three as GBK. */
export const changePassword = form(changeFields, ({ ask, closePage, showAlert, toast }) => ({
  title: '修改密码',
  button: '确认',
  busy: '修改中',
  async submit(typed) {
    const wrong = firstFailure(checks(typed))
    if (wrong) return showAlert(wrong)
    const sent = ask(`${settings.sappUrl}/tavoapp/NewLogin/editPassword`, eachAs(gbkBase64, typed))
    if (await accepted(sent, showAlert, () => toast('修改成功'))) closePage()
  },
}))

const resetFields = {
  user_password: input('新密码', '请输入新密码', newPassword),
  repassword: input('确认密码', '请确认新密码', newPassword),
}

/** The last step of a recovery: an SMS has proved the number. Going back leads to the sign-in page. */
export const resetPassword = form(resetFields, ({ ask, closePage, extras, showAlert, toast }) => {
  const { tk, stoken } = extras<{ tk: string; stoken: string }>()
  closePage({ page: 'opener' })
  return {
    title: '修改密码',
    button: '确认',
    busy: '修改密码',
    async submit(typed) {
      const wrong = firstFailure(checks(typed))
      if (wrong) return showAlert(wrong)
      const proof = code2(stoken, typed.user_password, typed.repassword)
      const sent = ask(`${settings.sappUrl}/tavoapp/NewLogin/resetPassword`, proof ? { tk, ...proof } : {})
      if (await accepted(sent, toast, () => toast('修改成功'))) closePage()
    },
  }
})
