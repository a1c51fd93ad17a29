import { Field } from 'vant'
import { settings } from '../../common/shared/settings'
import { field, form } from '../../ui/forms/form'
import { keepEmail } from './kept_email'

/**
 * What the server takes for an address: small letters only, and at least two characters in every part of the domain but
 * the last.
 */
const ADDRESS = /^[a-z\d](?:[._-]*[a-z\d])*@(?:[a-z\d][a-z\d-]*[a-z\d]\.){1,63}[a-z\d]+$/

const fields = { email: field(Field, { placeholder: '请填写邮箱', type: 'email', autocomplete: 'email' }, '') }

export const mailbox = form(fields, ({ change, closePage, fire, toast }) => ({
  title: '填写邮箱',
  async submit({ email }) {
    if (!ADDRESS.test(email)) return toast('请检查邮箱格式')
    const how = { changed: () => fire('opener', 'reload'), repeatable: true }
    if (!(await change(`${settings.sappUrl}/tavoapp/PublicInfo/editPersonInfo`, { email }, how))) return
    keepEmail(email)
    closePage()
  },
}))
