import { silent } from '../../common/change'
import { firstFailure } from '../../common/flow'
import type { Page } from '../../common/page'
import type { Reply } from '../../common/server/reply'
import { changeMember, type Member, member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { type FormField, form, input, region } from '../../ui/forms/form'
import { type Region, regionText } from '../../ui/forms/region'

interface Wanted {
  /** In the member's record, and for the server. */
  name: keyof Member
  title: string
  /** How the screen calls it. */
  chinese: string
}

/** The present value stands in the field until something is typed. */
function fields({ extras }: Page): { value: FormField<string | Region | undefined> } {
  const { name, chinese } = extras<Wanted>()
  const present = `${member()?.[name] || '未设置'}`
  return { value: name === 'address' ? region(chinese, present) : input(chinese, present) }
}

/** Changes one thing that the member's record holds. */
export const oneField = form(fields, ({ change, closePage, extras, fire, refetchMember, toast }) => {
  const { name, title } = extras<Wanted>()
  return {
    title,
    button: '保存',
    inHeader: true,
    async submit({ value }) {
      const typed = typeof value === 'string' ? value : regionText(value)
      const wrong = firstFailure([
        [name === 'nick_name' && typed.length > 8, '昵称不能大于8个字符'],
        [name === 'nick_name' && !typed, '请输入昵称'],
      ])
      if (wrong) return toast(wrong)
      const url = `${settings.sappUrl}/tavoapp/PublicInfo/editPersonInfo`
      const changed = async (reply?: Reply) => {
        if (!reply) await refetchMember()
        fire('html-common-my', '_refresh')
        if (!reply) fire('opener', 'reload')
      }
      // One call changes them all: another one isn't the same again.
      const how = { changed, about: `own ${name}`, done: silent, seenIn: '个人中心' }
      if (!(await change(url, { [name]: typed }, how))) return
      changeMember({ [name]: typed })
      closePage({ page: 'opener' })
      closePage()
    },
  }
})
