/** Problems that service staff report to the platform, and what it answers. Planners and brokers have a set of pages each. */
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf, oneOrMore } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { noMore } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'

/**
 * List rows use the id, the text and the time. The details leave out a line whose text is absent
 * or empty.
 */
interface Report {
  id: number | string
  remark: string
  create_time?: string
  type_name?: string
  /** After `img_url`. */
  feedback_img?: string[]
  /** How far it is, in words. */
  is_deal?: string
  feedback_explain?: string
}

export const feedbackCall = (action: string) => `${settings.sappUrl}/tavoapp/ClientFeedback/${action}`

/** `folder` is where the pages of the set lie. */
const reports = (platform_id: number, folder: string) =>
  listPage<Report>(({ ask, openPage }) => ({
    title: '问题反馈',
    link: { text: '新增', tap: () => openPage(`${folder}/newly_added/newly_added`) },
    above: () => ['反馈列表'],
    fullPage: 6,
    // The platform goes with the list and the search alike, so neither set of pages asks for the
    // other's reports.
    ask: (page) => ask(feedbackCall('index'), { page, platform_id }),
    says: ({ last }) => last && noMore,
    row: ({ create_time, remark }) => ({ title: remark, lines: [create_time] }),
    // The details page reads the id under the name `data_id`, so both sides must keep it.
    tap: ({ id: data_id }) => openPage(`${folder}/newly_added/details`, { data_id }),
    reloadsOn: ['reload'],
    foot: { empty: '暂无反馈' },
    search: {
      placeholder: '请输入搜索内容……',
      blank: '请输入搜索内容',
      stays: true,
      ask: (search) => ask(feedbackCall('search'), { search, platform_id }),
      // A failed search gives undefined, which is distinct from an empty list of hits. The data
      // may be one report or several: `{ id: 9 }` becomes one row, and an entry without an id is
      // dropped, as it couldn't be opened.
      rows: ({ data, ok }) => (ok ? oneOrMore<Report>(data).filter(({ id }) => id !== undefined) : undefined),
    },
  }))

/**
 * `left` runs while the page is being set up, not when it is left: it is there to register a
 * handler for the way back.
 */
const details = (left?: (page: Page) => void) =>
  recordPage<Report>((page) => {
    left?.(page)
    const { data_id: id } = page.extras<{ data_id: Report['id'] }>()
    return {
      title: '问题反馈详情',
      load: () => page.ask(feedbackCall('show'), { id }),
      blocks: (it) => [
        { text: it.remark, pictures: entriesOf<string>(it.feedback_img).filter(Boolean).map(pictureUrl), pairs: true },
        {
          lines: [
            it.type_name && line('问题类型：', it.type_name),
            it.is_deal && line('处理状态：', it.is_deal),
            it.feedback_explain && line('处理意见说明：', it.feedback_explain),
            it.create_time && line('处理时间：', it.create_time),
          ],
        },
      ],
    }
  })

/**
 * The numbers 1 and 2 are the same platforms that the forms for new reports send.
 */
export const plannerReports = reports(1, 'html/common/service_system')
export const plannerReport = details()

export const brokerReports = reports(2, 'html/common/service_system/agent')
/** Leaving it loads the list anew. */
export const brokerReport = details(({ closePage, fire, onBack }) => {
  // The handler replaces the plain way back, so it has to close the page itself, after telling the
  // opener.
  onBack(() => {
    fire('opener', 'reload')
    closePage()
    return true
  })
})
