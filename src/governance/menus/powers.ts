/** What the shareholders decide on, and the organs that they elect. */
import { getVbqwStorage } from '../../common/shared/storage'
import type { Entry } from '../../ui/menus/block'
import { fixed } from '../../ui/menus/fixed_page'
import { ORGANS } from '../organs'
import { REPORTS } from '../reports/report_kinds'
import { isOne, type Roles } from '../roles'

const FOLDER = 'html/vbqw/legalPerson'
/**
 * Matched to `REPORTS` by place, so a report that is added or moved there needs the same change
 * here.
 */
const REPORT_ICONS = [
  'description-o',
  'shield-o',
  'chart-trending-o',
  'balance-list-o',
  'gold-coin-o',
  'bill-o',
  'edit',
]
/**
 * Matched by place to `ORGANS.powers`.
 */
const ORGAN_ICONS = ['cluster-o', 'manager-o', 'balance-list-o', 'shield-o']

/**
 * Shows the reports to decide on and the organs as tiles. The roles aren't asked for here: the
 * page goes by the `tab` it was opened with.
 */
export const shareholdersPowers = fixed(({ extras, toast }) => {
  // Without a `tab` the flag is undefined, which `isOne` takes for no.
  const isShareholder = () => isOne(extras<{ tab?: Partial<Roles> }>().tab?.is_shareholder)
  // Shared by the reports and the last two organs. Who is no shareholder gets the toast, and the
  // entry doesn't open.
  const needs = [() => isShareholder() || !!toast('您还还不是股东！没有权限')]

  /** Board and executives can't be opened from here yet. */
  const organ = (text: string, place: number): Entry => {
    const entry = { text, icon: ORGAN_ICONS[place] }
    // Places count from 0, the organs' numbers from 1: 监事会 at place 3 becomes 4 and hands on `i:
    // 4`.
    const number = place + 1
    // Without `needs`, so shareholders and others get the same answer.
    if (number <= 2) return { ...entry, tone: 'grey', tap: () => toast('敬请期待……') }
    if (number === 3) return { ...entry, needs, to: `${FOLDER}/creditor/member` }
    return { ...entry, needs, to: `${FOLDER}/shareholders/directors_supervisors`, extras: { i: number } }
  }

  return {
    title: '职权',
    blocks: [
      {
        heading: '审议',
        tiles: true,
        entries: REPORTS.map(({ name }, place) => ({
          text: name,
          icon: REPORT_ICONS[place],
          needs,
          to: `${FOLDER}/shareholders/considering_approving`,
          extras: { i: place + 1 },
        })),
      },
      { heading: '组织机构', tiles: true, entries: ORGANS.powers.map(organ) },
    ],
  }
})

/** The older page: its entries hand on what the opened lists choose by, and the company. */
const OLDER: [text: string, icon: string, path: string, type: number][] = [
  ['历史会议', 'clock-o', 'meeting/meetingList', 1],
  ['会议决议', 'records-o', 'resolution/resolutionList', 1],
  ['审批列表', 'todo-list-o', 'approval/list', 3],
]

/**
 * The same number goes out as `type_id` and as `type`. Its meaning depends on the list: 1 among
 * the meetings and 3 among the approvals both stand for 股东会.
 */
export const olderPowers = fixed(() => ({
  title: '职权',
  blocks: [
    {
      tiles: 3,
      entries: OLDER.map(([text, icon, path, type]): Entry => {
        // The full path also serves as the id of the opened page.
        const to = `${FOLDER}/${path}`
        return { text, icon, to, id: to, extras: { title: text, type_id: type, type, tk: getVbqwStorage('tk') } }
      }),
    },
  ],
}))
