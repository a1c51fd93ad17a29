/** Whom the board can make an executive. A tap on somebody does it. */
import { askCompany, changeCompany } from '../../common/company'
import type { Reply } from '../../common/server/reply'
import { listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import { type Person, person } from '../../ui/people/person'
import { isOne } from '../roles'

interface Candidate extends Person {
  /** 1 for the company's own staff. */
  inside?: number | string
  staff_id?: number | string
  /** Stands for everybody else. */
  auxiliary_id?: number | string
}

export const appointment = listPage<Candidate>((page) => {
  const { askAgain, closePage, fire } = page
  async function appoint({ inside, staff_id, auxiliary_id }: Candidate) {
    // Somebody from outside may come with `staff_id` 0 and `auxiliary_id` 31; then 31 is sent, and
    // `inside` goes along to say which of the two ids it is.
    const id = isOne(inside) ? staff_id : auxiliary_id
    // The opener is told to reload whatever the reply. This list is read again only after a
    // refusal: success closes the page, and without a reply this function leaves the list alone.
    function changed(reply?: Reply) {
      fire('opener', 'reload')
      if (reply && !reply.ok) askAgain()
    }
    const how = { changed, rereads: true, seenIn: '高管成员' }
    if (await changeCompany(page, 'EnterpriseDirector/choiceManager', { inside, id }, how)) closePage()
  }
  return {
    title: '高管邀请',
    fullPage: Number.POSITIVE_INFINITY,
    // The candidates come in one answer, hence no limit for a full page.
    ask: () => askCompany(page, 'EnterpriseDirector/staffList'),
    says: refusals,
    row: (it) => person(it),
    tap: appoint,
    foot: { end: '', empty: '暂无可邀请的人员' },
  }
})
