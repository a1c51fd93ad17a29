/** What the other organs submit to the shareholders, a kind at a time. */
import { askCompany } from '../../common/company'
import type { Page } from '../../common/page'
import { entriesOf } from '../../common/server/reply'
import { toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { refusals } from '../../ui/lists/list'
import type { Shown } from '../../ui/look/rows'
import { REPORTS } from './report_kinds'

export interface Report {
  id: number
  title?: string
  content?: string
  create_time?: string
  /** Pictures and documents, after `img_url`. */
  img_url?: string[]
  doc_url?: string[]
  /** 0 waits for a verdict, 1 approved, 2 refused. */
  is_verify?: number | string
  /** Why it was refused. */
  verify_back?: string
  /** Who decided. */
  verify_head_portrait?: string | null
}

export const verdictOf = ({ is_verify }: Report): Shown =>
  (({ 1: toned('已同意', 'green'), 2: toned('已拒绝', 'red') }) as const)[Number(is_verify ?? 0)] ??
  toned('待审核', 'gold')

/** Where those stand that still wait: the newest come first. */
const PAGES = 5

/** How one of them stands now. The server tells only whole pages of a kind. */
export async function readAgain(page: Page, { id }: Report, kind?: string) {
  const type = REPORTS.findIndex(({ name }) => name === kind) + 1
  for (let number = 1; number <= PAGES; number++) {
    const reply = await askCompany(page, 'EnterpriseReportPlan/index', { type, page: number })
    const rows = entriesOf<Report>(reply?.ok && reply.data)
    const found = rows.find((it) => it.id === id)
    if (found || !rows.length) return found
  }
}

const kindOf = (type: unknown) => REPORTS[Number(type) - 1] ?? { name: '', organ: '高管' }

export const reports = listPage<Report>((page) => {
  const { extras, on, openPage, reload } = page
  const { i = 1 } = extras<{ i?: number | string }>()
  on('pageflowrefresh', reload)
  return {
    title: '审议列表',
    choose: [
      {
        options: REPORTS.map(({ name }, place) => ({ text: name, value: place + 1 })),
        first: Number(i),
      },
    ],
    ask: (number, _, type) => askCompany(page, 'EnterpriseReportPlan/index', { type, page: number }),
    ends: () => false,
    says: refusals,
    row: (it, _, type) => ({
      icon: toned('description-o', Number(it.is_verify ?? 0) ? 'grey' : 'gold'),
      title: it.title || kindOf(type).name,
      lines: [[kindOf(type).organ, `${it.create_time ?? ''}`.slice(0, 10)].filter(Boolean).join(' · ')],
      side: verdictOf(it),
    }),
    tap: (it, _, type) =>
      openPage(
        'html/vbqw/legalPerson/shareholders/approve_details',
        { data: [it, { department: kindOf(type).organ, type: kindOf(type).name }] },
        { id: 'html-vbqw-legalPerson-shareholders-approve_details.html' },
      ),
    foot: { empty: '暂无提交的报告' },
  }
})
