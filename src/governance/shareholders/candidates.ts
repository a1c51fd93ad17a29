/** Who can be invited as a shareholder: people who want to join the company, or who may hold a stake behind a name. */
import { askCompany } from '../../common/company'
import { listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import { type Person, person } from '../../ui/people/person'

export interface Candidate extends Person {
  id: number | string
  /** 0 or nothing for who isn't on the staff. */
  staff_id?: number | string
  /** Stands for those. */
  auxiliary_id?: number | string
  inside?: number | string
}

export const candidates = listPage<Candidate>((page) => {
  const { extras, openPage } = page
  const { is_btn } = extras<{ is_btn?: number | string }>()
  const isEstablished = Number(is_btn) === 2
  return {
    title: '邀请股东',
    link: {
      text: '手机号邀请',
      tap: () => openPage('html/vbqw/legalPerson/shareholders/postinvite', { is_btn }),
    },
    fullPage: Number.POSITIVE_INFINITY,
    ask: () => askCompany(page, `BaseShareholder/${isEstablished ? 'hiddenShareholderList' : 'applyList'}`),
    says: refusals,
    row: (it) => person(it),
    tap: (tab) => openPage('html/vbqw/legalPerson/shareholders/inviteMember', { is_btn, tab }),
    foot: { end: '', empty: '暂无可邀请的人员' },
  }
})
