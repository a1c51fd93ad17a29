/** People who want to join the company become its staff. */
import { askCompany, changeCompany } from '../../common/company'
import type { Reply } from '../../common/server/reply'
import { pickPage } from '../../ui/list_pages/pick_page'
import { refusals } from '../../ui/lists/list'
import { type Person, person } from '../../ui/people/person'

interface Applicant extends Person {
  client_id: number | string
}

export const staffInvitation = pickPage<Applicant>((page) => {
  const { askAgain, fire, reload, toast } = page
  /** Why there is nobody to choose from. */
  let refusal = ''
  return {
    title: '添加员工',
    fullPage: Number.POSITIVE_INFINITY,
    async ask() {
      const reply = await askCompany(page, 'EnterpriseExecutive/auxiliary')
      // Set anew with each answer, so a later list lifts an earlier refusal. A missing reply
      // leaves it empty, since it gives no reason to show.
      refusal = reply && !reply.ok ? reply.msg : ''
      return reply
    },
    says: refusals,
    row: (it) => person(it, { lines: [it.mobile] }),
    foot: { end: '', empty: '暂无可邀请的人员' },
    button: '邀请',
    async submit(chosen) {
      if (refusal) return toast(refusal)
      // With nobody ticked this is an empty text, which is still sent.
      const client_ids = chosen.map(({ client_id }) => client_id).join()
      // The opener is told in any case; after a refusal the list here is asked for again as well.
      function changed(reply?: Reply) {
        fire('opener', 'render', {})
        if (reply && !reply.ok) askAgain()
      }
      // `as const` keeps `base` as the literal 'common_url' instead of a plain string.
      const how = { base: 'common_url', changed, rereads: true, seenIn: '管理成员' } as const
      // The page stays open for more invitations. Reloading asks for the people again, which also
      // renews `refusal`.
      if (await changeCompany(page, 'EnterpriseExecutive/invitation', { client_ids }, how)) reload()
    },
  }
})
