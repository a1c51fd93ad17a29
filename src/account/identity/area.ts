import { silent } from '../../common/change'
import { changeMember, member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { form, region } from '../../ui/forms/form'
import type { Region } from '../../ui/forms/region'

const fields = { area: region('常驻地址', '请输入您常驻地址') }
const ONCE = '，3年内仅可修改一次，请谨慎操作'
const joined = ({ province = '', city = '', district = '' }: Partial<Region> = {}) => province + city + district

/** Where the member lives. */
export const residentArea = form(fields, ({ change, closePage, refetchMember, reload, showAlert, showConfirm }) => ({
  title: '实名认证',
  note: `当前地址为：${joined(member())}${ONCE}`,
  async submit({ area }) {
    if (!area?.code) return showAlert('请选择一个地址')
    const question = `已选择地址为：${joined(area)}${ONCE}`
    if (!(await showConfirm(question, { title: '注意', yes: '确认' }))) return
    const { code, ...names } = area
    const url = `${settings.sappUrl3}/tavoapp/EditPersonInfo/edit_live_area`
    const reply = await change(
      url,
      { ...names, area_number: Number(code) },
      // The page says at its foot where the member lives now.
      { refresh: (answer) => answer || refetchMember().then(reload), isYes: () => true, tell: silent },
    )
    if (!reply) return
    // Kept before the member reads the box: the app may be left with it open.
    if (reply.ok) changeMember(names)
    await showAlert(reply.msg)
    closePage()
  },
}))
