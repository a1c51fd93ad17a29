/** Companies that want to present themselves at a meeting, or lecturers who want to teach there: one is chosen. */
import { replyWith } from '../../common/server/reply'
import { dayOf } from '../../common/text/dates'
import { maskMobile } from '../../common/text/masks'
import { pickPage } from '../../ui/list_pages/pick_page'
import { line, type Row } from '../../ui/look/rows'
import type { Company, Lecturer } from './managed_meetings'

/** What the page that opened the choice hears, beside who was chosen. */
export const [COMPANY, LECTURER] = [1, 2]

const companyRow = (it: Company): Row => ({
  title: it.company_name,
  lines: [line('联系人：', `${it.true_name ?? ''} ${maskMobile(it.mobile)}`)],
  side: dayOf(it.create_time),
})
const lecturerRow = (it: Lecturer): Row => ({ title: it.true_name, lines: [maskMobile(it.mobile), it.type_name] })

export const candidates = pickPage<Company | Lecturer>(({ closePage, extras, fire, toast }) => {
  const { type, _data } = extras<{ type: number; _data: unknown }>()
  const isCompany = Number(type) === 0
  return {
    title: isCompany ? '选择企业' : '选择讲师',
    button: '确定',
    one: true,
    fullPage: Number.POSITIVE_INFINITY,
    ask: async () => replyWith(_data),
    row: (it) => (isCompany ? companyRow(it as Company) : lecturerRow(it as Lecturer)),
    submit([data]) {
      if (!data) return toast('请选择后提交')
      fire('opener', 'checked', { data, flag: isCompany ? COMPANY : LECTURER })
      closePage()
    },
    foot: { end: '', empty: isCompany ? '暂无企业报名' : '暂无讲师报名' },
  }
})
