/** The matters of an organ: those that it submitted, received or passed on. */
import { askCompany } from '../../common/company'
import { type Tone, toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { line } from '../../ui/look/rows'
import { handedOver } from '../handed_over'
import { organOf } from '../organs'
import { type Approval, BOARD, EXECUTIVES, SHAREHOLDERS, STATES } from './approval'

const FOLDER = 'html/vbqw/legalPerson/approval'

/** What can be chosen, by its value: which matters that are, and whether the organ decides on them. */
const CHOICES = [
  { text: '我提交的', kind: 2 },
  { text: '我接收的', kind: 1, decides: true },
  { text: '我转交的', kind: 3 },
  { text: '董事提交', kind: 2, decides: true },
  { text: '董事转交', kind: 3, decides: true },
]
/**
 * Places in `CHOICES`, not kinds: places 0 and 3 are both kind 2, but only with 3 does the organ
 * decide. The board's 0, 1, 2 thus stand for kinds 2, 1, 3.
 */
const OFFERED: Record<number, number[]> = { [EXECUTIVES]: [0], [BOARD]: [0, 1, 2], [SHAREHOLDERS]: [3, 4] }

/**
 * In the order of `STATES`: state 2, '未通过', is red.
 */
const TONES: Tone[] = ['gold', 'blue', 'red', 'green', 'grey']
const FAILED = 2

export const approvals = listPage<Approval>((page) => {
  const { type_id } = handedOver<{ type_id?: number | string }>(page)
  const organ = Number(type_id)
  // The executives' own matters are kind 1, although the choice they share with the board says 2.
  // A choice that isn't in the table gives 0.
  const kindOf = (choice: unknown) => (organ === EXECUTIVES ? 1 : (CHOICES[Number(choice)]?.kind ?? 0))

  return {
    title: '审批列表',
    link:
      organ === SHAREHOLDERS
        ? undefined
        : { text: '添加', tap: () => page.openPage(`${FOLDER}/add`, { type_id }, { id: 'add.html' }) },
    choose: [
      { options: (OFFERED[organ] ?? []).map((value) => ({ text: CHOICES[value].text, value })) },
      { options: STATES.map((text, value) => ({ text, value })) },
    ],
    // The two choices come in the order of `choose`. The second is a place in `STATES` and is sent
    // as it is.
    ask: (number, _, choice, approval_result) =>
      askCompany(page, 'EnterpriseResolutionApproval/index', {
        type_id: kindOf(choice),
        page: number,
        approval_result,
      }),
    fullPage: 2,
    reloadsOn: ['refresh'],
    // The state shown is the one chosen in the menu, not the row's own `approval_result`. The time
    // is cut to its first ten characters, the day; without one it stays empty.
    row: (it, _, choice, state) => ({
      lines: [
        line('审批类型:', it.type_title),
        line('提交者:', it.staff_name),
        line('职位:', organOf('approvals', kindOf(choice) === 2 ? BOARD : EXECUTIVES)),
        line('时间:', `${it.create_time ?? ''}`.slice(0, 10)),
      ],
      side: toned(Number(state) === FAILED ? '不通过' : STATES[Number(state)], TONES[Number(state)]),
    }),
    tap({ id }, _, choice) {
      // The board's choice 1 opens `detail_opra`, its choices 0 and 2 open `detail`, where it only
      // looks.
      const name = CHOICES[Number(choice)]?.decides ? 'detail_opra' : 'detail'
      const extras = { did: id, person_type: type_id }
      page.openPage(`${FOLDER}/${name}`, extras, { id: `/app/legalPerson/approval/${name}.html` })
    },
    foot: { pullDown: true, end: '全部数据已加载', empty: '暂无审批' },
  }
})
