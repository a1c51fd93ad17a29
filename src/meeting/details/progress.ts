import { now, timeOf } from '../../common/text/server_time'
import { stepsTo } from '../../ui/figures/steps'

/** How far a director's meeting is. */
export const STEP = { review: 0, preparation: 1, running: 2, over: 3 }

/** By its state at the server (0 under review, 1 approved, 2 ended) and the clock. */
export function stepOf({ status, meet_start_date }: { status?: unknown; meet_start_date?: string }) {
  const start = timeOf(meet_start_date)
  if (Number(status) === 2) return STEP.over
  if (Number(status) !== 1 || Number.isNaN(start)) return STEP.review
  return start > now() ? STEP.preparation : STEP.running
}

export const stepsFrom = (step: number) =>
  stepsTo(step + 1, [step === STEP.review ? '审核中' : '审核通过', '会议筹备', '会议进行中', '会议结束'])
