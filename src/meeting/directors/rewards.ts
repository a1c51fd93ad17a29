/** What a director has earned, and what one of their people has. */
import { withUnit } from '../../common/text/amounts'
import { toned } from '../../platform/tone'
import { recordPage } from '../../ui/details/record_page'
import { line } from '../../ui/look/rows'
import type { Block } from '../../ui/menus/block'
import { committeeCall } from './director'

/** The allowance in cash, in yuan; nothing while it is unknown. */
export const allowance = (money?: string | number): Block => ({
  heading: '会务津贴',
  lines: [
    line(
      '奖励状态',
      (money != null && (Number(money) === 0 ? toned('未发放', 'grey') : toned('已发放', 'green'))) || '',
    ),
    line('身份获得现金', withUnit(money, '(元)')),
  ],
})

/**
 * The page takes these as partial, since its blank record has none of them.
 */
interface Awards {
  money: string
  stock_num_jc: number
  stock_num_jx: number
  stock_num: number
}
/**
 * The unit for counts of shares, as `allowance` has one for cash.
 */
const shares = (count?: number) => withUnit(count, '(股)')

export const directorAwards = recordPage<Partial<Awards>>(({ ask, extras }) => ({
  title: '主任奖励',
  load: () => ask(committeeCall('directorSeeDirector'), { director_id: extras<{ director_id: number }>().director_id }),
  blank: {},
  // A `money` of '0.00' is 0 as a number and so reads 未发放, while '12.50' reads 已发放; if it is
  // missing, the status stays empty.
  blocks: (it) => [
    allowance(it.money),
    {
      heading: '股权奖励(优先受益权)',
      lines: [
        line('基础股权', shares(it.stock_num_jc)),
        line('绩效股权', shares(it.stock_num_jx)),
        line('获得总股数', shares(it.stock_num)),
      ],
    },
  ],
}))

/**
 * Sums may come as numbers or as text, so they are compared as text in `isThere`.
 */
interface Earned {
  stock_num?: number | string
  money?: number | string
  /** When they joined. */
  date?: string
}

export const memberFigures = recordPage<Earned>(({ ask, extras }) => {
  /** The opener spells it so. */
  const { director_id, cilent_id, name, mobile } =
    extras<Record<'director_id' | 'cilent_id' | 'name' | 'mobile', string>>()
  // A sum of 0 counts as there, since it becomes '0'; undefined and null become ''. Testing the
  // bare value would hide the figures of somebody who has earned 0.
  const isThere = (sum?: number | string) => `${sum ?? ''}` !== ''
  return {
    title: '成员信息',
    // The call wants `client_id`, so the opener's spelling ends here; renaming the extra means
    // changing the opener as well.
    load: () => ask(committeeCall('directorSeeTeam'), { director_id, client_id: cilent_id }, { wait: true }),
    blank: {},
    // Name and phone come from the opener and show even for a blank record. The figures follow as
    // soon as one of the two sums is there.
    blocks: ({ stock_num, money, date }) => [
      { lines: [line('姓名', name), line('电话', mobile)] },
      (isThere(stock_num) || isThere(money)) && {
        lines: [
          line('奖励股数', stock_num),
          line('现金奖励', money),
          line('添加时间:', date),
          line('所属股份:', '沐辰之家优先收益权'),
        ],
      },
    ],
  }
})
