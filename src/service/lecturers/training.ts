import { line } from '../../ui/look/rows'

/** A course that makes trainees lecturers. */
export interface Training {
  id: number | string
  title: string
  apply_start_date: string
  apply_end_date: string
  sign_start_date: string
  sign_end_date: string
  sign_addr: string
  meet_start_date: string
  meet_end_date: string
  /** The member's own part in it: 1 done. */
  pay_status: number | string
  apply: number | string
  sign: number | string
  /** 0 not held yet, 1 passed, 2 failed. */
  exam_status: number | string
}

/** Its fee, as the fee page takes it. */
export const TRAINING_FEE = { id: '11', type_name: '讲师集训费' }

const span = (...ends: string[]) => ends.filter(Boolean).join('至')

/** `course` is what the days of the course are called. */
export const courseLines = (it: Training, course: string) => [
  line('集训标题:', it.title),
  line('报名时间', span(it.apply_start_date, it.apply_end_date)),
  line('签到时间', span(it.sign_start_date, it.sign_end_date)),
  line(`${course}(段)`, span(it.meet_start_date, it.meet_end_date)),
  line('地点', it.sign_addr),
]
