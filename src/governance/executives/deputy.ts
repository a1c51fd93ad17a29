/** Who stands in for the general manager. */
import { askCompany } from '../../common/company'
import { changed, silent } from '../../common/flow'
import { pickPage } from '../../ui/list_pages/pick_page'
import { refusalOr } from '../../ui/lists/list'
import { colleague } from '../colleague'
import type { Staff } from './staff'

export const deputy = pickPage<Staff>((page) => ({
  title: '添加普通员工',
  one: true,
  fullPage: Number.POSITIVE_INFINITY,
  ask: () => askCompany(page, 'EnterpriseExecutive/choiceDeputyList'),
  row: (it) => colleague(it, { lines: [it.head_portrait && it.mobile] }),
  foot: { end: '', empty: refusalOr('暂无可选择的员工') },
  button: '完成',
  async submit([chosen]) {
    if (!chosen) return
    const asked = askCompany(page, 'EnterpriseExecutive/deputy', { id: chosen.id }, { wait: true })
    if (!(await changed(asked, () => page.fire('opener', 'loading'), page.toast, silent))) return
    page.closePage()
  },
}))
