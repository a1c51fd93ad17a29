import type { Step } from '../../ui/figures/steps'

/** How far a director is, by the server's number, in the words of each page. */
interface State {
  /** On the meeting home. */
  home: string
  /** In the list of former identities. */
  history: string
  /** Why no meeting can be launched now; empty where one can. */
  launch: string
  /** How much of the way is done. */
  percent: number
}

export const STATES: Record<number, State> = {
  0: { home: '待审核', history: '待沐辰审核', launch: '主任身份审核中', percent: 10 },
  1: { home: '审核通过', history: '沐辰审核通过(可以选择讲师)', launch: '尚未选择讲师', percent: 30 },
  2: { home: '讲师添加完成', history: '讲师选择完成', launch: '组员人数不足', percent: 53 },
  3: { home: '添加市场组员完成', history: '选择市场组组员完成', launch: '', percent: 53 },
  4: {
    home: '已发起会议',
    history: '发起会议',
    launch: '每个主任存续期内只能同时发起一场会议，当前已发起会议',
    percent: 75,
  },
  5: {
    home: '会议结束',
    history: '会议结束',
    launch: '您会议已结束，需取得主任连任资格后，方可再次发起会议',
    percent: 100,
  },
  6: { home: '资质取消', history: '资质取消', launch: '主任资质被取消', percent: 30 },
}

/** One whose qualification was taken away has launched a meeting, but hasn't brought it to its end. */
export function stepsAt(status: number) {
  const steps: [title: string, isReached: boolean][] = [
    ['等待审核', status >= 0],
    ['审核通过', status >= 1],
    ['添加市场组完成', status >= 3],
    [status >= 4 ? '已发起会议' : '会议进行中', status >= 4],
    ['会议结束', status === 5],
  ]
  return steps.map(([title, isReached]): Step => ({ title, state: isReached ? 'done' : undefined }))
}
