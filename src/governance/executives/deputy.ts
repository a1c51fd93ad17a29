/** Who stands in for the general manager. */
import { silent } from '../../common/change'
import { askCompany, changeCompany } from '../../common/company'
import type { Reply } from '../../common/server/reply'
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
    // With nobody ticked the page stays open and nothing is sent.
    if (!chosen) return
    // The opener is told to load again whatever the reply was. A refusal also renews this list,
    // since it may be out of date; a missing reply does not.
    function changed(reply?: Reply) {
      page.fire('opener', 'loading')
      if (reply && !reply.ok) page.askAgain()
    }
    const how = { changed, rereads: true, done: silent, seenIn: '公司成员' }
    // Closes only when the change went through, so after a refusal somebody else can be chosen
    // here.
    if (await changeCompany(page, 'EnterpriseExecutive/deputy', { id: chosen.id }, how)) page.closePage()
  },
}))
