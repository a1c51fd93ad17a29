/** Whom creditors invite, and whom they recommend for their committee. */
import { nowhere } from '../../common/change'
import { askCompany, changeCompany } from '../../common/company'
import type { Page } from '../../common/page'
import type { Fields } from '../../common/text/form_body'
import { family } from '../../ui/family'
import { person } from '../../ui/people/person'
import { FOLDER } from './creditor'
import PeoplePicker from './PeoplePicker.vue'

/** Named in one way or the other. */
export interface Somebody {
  id: number | string
  /**
   * Comes first in the row; staff_name steps in when this is missing or empty.
   */
  true_name?: string
  staff_name?: string
  mobile?: string | number
  avatar_img?: string | null
}

const picker = family(PeoplePicker)
/**
 * The lines given here take the place of the masked number, so the whole one can be read.
 */
const row = (it: Somebody) =>
  person({ ...it, true_name: it.true_name || it.staff_name }, { lines: [`${it.mobile ?? ''}`] })

const MOST = 100
/** As what somebody is invited. `type` is its number on the page that invites a single one. */
const KINDS = {
  creditor: {
    title: '债权人邀请',
    link: '添加债权人',
    type: 2,
    fields: { type_id: 2 },
    call: 'Invitation/creditorPushCreditor',
  },
  shareholder: {
    title: '邀请成为股东',
    link: '添加股东',
    type: 1,
    fields: {},
    call: 'Invitation/creditorPushShareholder',
  },
}

/**
 * Both kinds differ only in their entry in KINDS; the list, the limit and the sending are shared.
 */
const invitation = (kind: keyof typeof KINDS) =>
  picker((page) => {
    const { title, link, type, fields, call } = KINDS[kind]
    const { openPage, toast } = page
    return {
      title,
      placeholder: '请输入手机或电话号码',
      link: { text: link, tap: () => openPage(`${FOLDER}/add_person`, { type }) },
      // Without a name the list is asked for as a whole, and the field is left out rather than
      // sent empty.
      ask: (name?: string) =>
        askCompany(page, 'Invitation/getPreUser', name === undefined ? fields : { ...fields, name }),
      row,
      button: '一键邀请',
      // Too many are not refused: with 101 ticked the toast appears and the first 100 are invited.
      // The list is then read again through askAgain, also after a lost reply.
      async submit(ids, askAgain) {
        if (ids.length > MOST) toast(`最多推荐${MOST}位`)
        return !!(await changeCompany(page, call, { data: ids.slice(0, MOST) }, { changed: askAgain, rereads: true }))
      },
    }
  })

export const creditorInvitation = invitation('creditor')
export const shareholderInvitation = invitation('shareholder')

const find = (page: Page, mobile?: string) => askCompany(page, 'EnterpriseCreditor/getStaffByMobile', { mobile })

/** Who has recommended somebody goes on to all that they recommend. */
async function recommend(page: Page, call: string, fields: Fields) {
  // No page has to be refreshed for this change.
  const reply = await changeCompany(page, call, fields, { changed: nowhere, seenIn: '我的推荐' })
  // The wording of the reply decides: with any other message the member stays on the picker.
  if (reply?.msg === '推荐成功') page.openPage(`${FOLDER}/my_recommended`)
}

const SEATS = 8
export const creditorRecommendation = picker((page) => ({
  title: '推荐债权人',
  placeholder: '搜索',
  note: ['联系人', `债权人最多可选${SEATS}位,包括本人`],
  // The whole list comes from one call, a search from another that looks among the staff by
  // number.
  ask: (word?: string) => (word === undefined ? askCompany(page, 'EnterpriseCreditor/creditorList') : find(page, word)),
  row,
  stay: true,
  button: '确定',
  // Unlike an invitation, nine are not cut to eight: nothing is sent until the choice is between
  // one and eight.
  submit(ids) {
    if (!ids.length) return page.toast('最少推荐一位')
    if (ids.length > SEATS) return page.toast(`最多推荐${SEATS}位，请重新选择！`)
    return recommend(page, 'EnterpriseCreditor/membersRecommend', { data: ids })
  },
}))

export const workerRecommendation = picker((page) => ({
  title: '职工推荐',
  placeholder: '请输入电话号码或姓名',
  waits: true,
  ask: (word?: string) => find(page, word),
  row,
  one: true,
  button: '推荐员工',
  // With nobody ticked staff_id is undefined, and the result is false without a call.
  submit: ([staff_id]) => staff_id !== undefined && recommend(page, 'EnterpriseCreditor/worker', { staff_id }),
}))
