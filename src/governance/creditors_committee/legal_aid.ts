/** Where creditors will ask for legal aid. Nothing is sent yet. */
import { area, date, form, input } from '../../ui/forms/form'
import { line } from '../../ui/look/rows'
import { fixed } from '../../ui/menus/fixed_page'
import { FOLDER } from '../creditors/creditor'

/** What an application will tell. */
export const application = () => ['申请人：', '申请时间：', '申请理由：'].map((label) => line(label, '', { hint: '—' }))

/**
 * Only the first block carries a tap, which leads to the details. The second shows the same labels
 * and leads nowhere.
 */
export const legalAid = fixed(({ openPage }) => {
  // The path opened below ends in `info` and this id in `details`, so the id can't be derived from
  // the path and has to be passed along with it.
  const id = 'html-vbqw-legalPerson-creditor-apply_for_legal_details'
  const details = () => openPage(`${FOLDER}/apply_for_legal_info`, {}, { id })
  return {
    title: '申请法律援助',
    link: { text: '申请援助', tap: () => openPage(`${FOLDER}/apply_for_law`) },
    blocks: [{ rows: [{ lines: application(), tap: details }] }, { rows: [{ lines: application() }] }],
  }
})

export const legalAidForm = form(
  {
    name: input('申请人', '请输入姓名'),
    time: date('申请时间', '请输入时间'),
    reason: area('申请理由', '请输入原由'),
  },
  ({ toast }) => ({
    title: '申请法律援助填写',
    button: '提交申请',
    later: true,
    // Takes no argument, so the typed values aren't looked at, and the page stays open after the
    // toast.
    submit: () => toast('敬请期待'),
  }),
)
