/** What the member has reported to the platform, and how it was handled. */
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { dayOf } from '../../common/text/dates'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { noMore } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'

interface Report {
  id: number | string
  title: string
  content: string
  /**
   * The list shows this as it came, the details pass it through `dayOf`.
   */
  create_time: string
  /** How far it is, in words. */
  is_deal: string
  /**
   * Can be missing, so the details read it through `entriesOf` before they make addresses of it.
   */
  img?: string[]
  true_name?: string
  deal_opinion?: string
}

/**
 * A function, so that the address is read from the settings at each call and not while the module
 * loads, when they may not be filled yet.
 */
const calls = () => `${settings.sappUrl}/home/ClientComplaint`

export const reports = listPage<Report>(({ ask, openPage }) => ({
  title: '举报列表',
  link: { text: '添加举报', tap: () => openPage('html/common/complaint/add') },
  fullPage: 6,
  ask: (page) => ask(`${calls()}/index`, { page }),
  // Silent until the last page has come. Then it is the server's own words after a refusal, else
  // the usual end of a list.
  says: ({ last, refused, msg }) => last && (refused ? msg : noMore),
  row: (it) => ({ title: it.title, lines: [it.content, it.create_time], cutsLines: 'all', side: it.is_deal }),
  // The id travels as `data_id`; `reportDetails` reads it under that name and sends it to the
  // server as `id`.
  tap: ({ id }) => openPage('html/common/complaint/details', { data_id: id }),
  reloadsOn: ['reload'],
  foot: { empty: '暂无举报' },
}))

export const reportDetails = recordPage<Report>(({ ask, extras }) => ({
  title: '举报详情',
  load: () => ask(`${calls()}/show`, { id: extras<{ data_id: number | string }>().data_id }),
  head: ({ title }) => ({ value: title }),
  // A line whose value is missing or empty leaves only that falsy value in `lines`, so a report
  // that nobody has decided on shows no label without an opinion behind it.
  blocks: (it) => [
    { text: it.content, pictures: entriesOf<string>(it.img).map(pictureUrl) },
    {
      lines: [
        it.true_name && line('举报人：', it.true_name),
        it.is_deal && line('处理状态：', it.is_deal),
        it.create_time && line('处理时间：', dayOf(it.create_time)),
        it.deal_opinion && line('处理意见：', it.deal_opinion),
      ],
    },
  ],
}))
