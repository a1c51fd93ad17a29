/** What the supervisors suggest, as the board and the executives read it. */
import { silent } from '../../common/change'
import { askCompany } from '../../common/company'
import { rootedPicture } from '../../common/pictures/picture_address'
import { entriesOf } from '../../common/server/reply'
import { toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { line } from '../../ui/look/rows'
import { handedOver } from '../handed_over'
import { organOf } from '../organs'

/**
 * Most fields may be missing, so the pages below fill in or leave out what isn't there.
 */
interface Suggestion {
  id: number | string
  /** What it is about, in words. */
  suggestion_type?: string
  title?: string
  content?: string
  staff_name?: string
  create_time?: string
  /** After `img_urls` and "/". */
  suggestion_img?: string[]
}

/** Lists know the unread ones as 1; whoever opens one says "n", which marks it as read. */
const UNREAD = 'n'
/**
 * These values are handed on to the detail page unchanged; only the request for the list replaces
 * 'n'.
 */
const STATES = [
  { text: '未读', value: UNREAD },
  { text: '已读', value: 2 },
]

/**
 * The chosen state goes three ways: into the request, into the colour of the icon, and on to the
 * detail page. When that page has shown an unread suggestion it fires 'refresh', and the list asks
 * again.
 */
export const suggestions = listPage<Suggestion>((page) => {
  const { type_id } = handedOver<{ type_id?: number | string }>(page)
  return {
    title: '意见或建议',
    choose: [{ options: STATES }],
    above: () => [organOf('suggestions', type_id)],
    ask: (number, _, state) => {
      // 'n' becomes 1 here, while 2 passes as it is.
      const read_type = state === UNREAD ? 1 : state
      return askCompany(page, 'EnterpriseSupervisorSuggestion/index', { read_type, page: number, type: type_id })
    },
    fullPage: 2,
    reloadsOn: ['refresh'],
    // Only a refusal of the first page is told to the reader; for later pages this gives false.
    says: ({ refused, page, msg }) => refused && page === 1 && msg,
    row: (it, _, state) => ({
      icon: toned('comment-o', state === UNREAD ? 'gold' : 'grey'),
      title: it.title,
      lines: [[it.suggestion_type, it.staff_name].filter(Boolean).join(' · '), `${it.create_time ?? ''}`.slice(0, 10)],
    }),
    tap: ({ id }, _, read_type) =>
      page.openPage('html/vbqw/legalPerson/suggest/detail', { did: id, read_type }, { id: 'detail.html' }),
    foot: { pullDown: true, empty: '暂无建议' },
  }
})

export const suggestion = recordPage<Suggestion>((page) => ({
  title: '建议详情',
  // The list behind is told only after a good answer to an unread suggestion. A failed call, or
  // one that was read before, leaves it alone.
  async load() {
    const { did, read_type } = page.extras<{ did?: number | string; read_type?: number | string }>()
    const reply = await askCompany(page, 'EnterpriseSupervisorSuggestion/show', { id: did, read_type })
    if (reply?.ok && read_type === UNREAD) page.fire('opener', 'refresh')
    return reply
  },
  // The record comes in a list, of which the first entry counts.
  read: ({ data }) => entriesOf<Suggestion>(data)[0],
  refused: silent,
  head: ({ title, create_time }) => ({ caption: create_time, value: title }),
  blocks: ({ suggestion_type, staff_name, content, suggestion_img }) => [
    { lines: [line('建议类型', suggestion_type), line('提出人', staff_name)] },
    { heading: '建议内容', text: content, pictures: entriesOf<string>(suggestion_img).map(rootedPicture.all) },
  ],
}))
