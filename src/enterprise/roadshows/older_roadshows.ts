/** Roadshows as the older pages of companies list them. */
import { askCompany } from '../../common/company'
import { dayOf } from '../../common/text/dates'
import { listPage } from '../../ui/list_pages/list_page'
import { line, type Row } from '../../ui/look/rows'

export interface OlderRoadshow {
  id: number | string
  title?: string
  province?: string
  meet_addr?: string
  meet_start_date?: string
  meet_end_date?: string
}

/**
 * Has to match the key in the table of pages.
 */
export const DETAIL = 'html/vbqw/meeting/history_meeting_detail'

/**
 * Draws the rows of both lists. Province and address are joined without a space, and one that is
 * absent counts as empty text.
 */
export const drawOlder = ({ meet_addr, meet_start_date, province, title }: OlderRoadshow): Row => ({
  day: meet_start_date,
  lines: [
    line('会议名称', title),
    line('会议地址', `${province ?? ''}${meet_addr ?? ''}`),
    line('开始时间', dayOf(meet_start_date)),
  ],
})

/** Those of the member organisation's companies, in which others can enrol. */
export const subsidiaries = listPage<OlderRoadshow>((page) => ({
  title: '沐辰之家子公司路演',
  fullPage: 4,
  // Sends the page number, so rows come in portions, while `past` asks for its whole history at
  // once.
  ask: (number) => askCompany(page, 'MeetingDetail/index', { page: number }, { base: 'vbqwDomain', wait: true }),
  foot: { pullDown: true },
  row: drawOlder,
  // `canEnter` goes along because these roadshows are open to enrolment. The rows of `past` have
  // no tap.
  tap: ({ id }) => page.openPage(DETAIL, { _id: id, canEnter: true }),
}))

export const past = listPage<OlderRoadshow>((page) => ({
  title: '历史路演',
  fullPage: Number.POSITIVE_INFINITY,
  ask: () => page.waiting('正在加载..', askCompany(page, 'MeetingDetail/historyDetail', {}, { base: 'vbqwDomain' })),
  refused: page.showAlert,
  foot: { empty: '暂无历史路演信息' },
  row: drawOlder,
}))
