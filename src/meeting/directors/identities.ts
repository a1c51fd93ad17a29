/** What the member was and is as a director. */
import { member } from '../../common/server/session'
import { toned } from '../../platform/tone'
import { listPage } from '../../ui/list_pages/list_page'
import { line } from '../../ui/look/rows'
import { committeeCall } from './director'
import { STATES } from './states'

export interface Identity {
  id: number
  title: string
  /**
   * Key into `STATES`, from 0 to 6; turned into a number before each use.
   */
  status: number
  create_time: string
}

export const identities = listPage<Identity>(({ ask, showAlert }) => ({
  title: '申请历史',
  above: () => ['历史身份信息'],
  fullPage: Number.POSITIVE_INFINITY,
  ask: () => ask(committeeCall('getDirectorInfo')),
  refused: showAlert,
  // Above 4, so with the meetings over (5) or the qualification lost (6), the day is grey. A
  // status that `STATES` doesn't know, such as 7, is worded like 6.
  row: (it) => ({
    day: Number(it.status) > 4 ? toned(it.create_time ?? '', 'grey') : it.create_time,
    lines: [
      line('主任:', it.title),
      line('电话:', member()?.mobile),
      line('状态:', (STATES[Number(it.status)] ?? STATES[6]).history),
      line('时间:', it.create_time),
    ],
  }),
  foot: { end: '', empty: '暂无数据' },
}))
