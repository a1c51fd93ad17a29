/*
 * Shows the member's current address and lets them choose another, which is sent only after a
 * confirmation. A successful change goes into the session's member, and the page then closes.
 */
import { ref } from 'vue'
import { ifLost } from '../../common/change'
import { changeMember, member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { form, region } from '../../ui/forms/form'
import { regionText } from '../../ui/forms/region'

const fields = { area: region('常驻地址', '请输入您常驻地址') }
const ONCE = '，3年内仅可修改一次，请谨慎操作'

/** Where the member lives. */
export const residentArea = form(fields, ({ change, closePage, refetchMember, showAlert, showConfirm }) => {
  // A ref, so that the note shows the new text once `lookAgain` has fetched the member.
  const known = ref(regionText(member(), ''))
  async function lookAgain() {
    await refetchMember()
    known.value = regionText(member(), '')
  }
  return {
    title: '实名认证',
    note: () => `当前地址为：${known.value}${ONCE}`,
    async submit({ area }) {
      // Without a code there is no `area_number` to send.
      if (!area?.code) return showAlert('请选择一个地址')
      const question = `已选择地址为：${regionText(area, '')}${ONCE}`
      if (!(await showConfirm(question, { title: '注意', yes: '确认' }))) return
      // The names serve twice: in the request, beside the code as a number, and as the change to
      // the member.
      const { code, ...names } = area
      const url = `${settings.sappUrl3}/tavoapp/EditPersonInfo/edit_live_area`
      const changed = ifLost(lookAgain)
      function done(msg: string) {
        changeMember(names) // before the member reads the box: the app may be left with it open
        return showAlert(msg)
      }
      if (await change(url, { ...names, area_number: Number(code) }, { changed, tell: showAlert, done })) closePage()
    },
  }
})
