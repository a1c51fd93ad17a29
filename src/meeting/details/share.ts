import type { Times } from './period'

const MEETING = 22

interface Shared {
  /** 0 a director's meeting, 1 a platform's. */
  type_id: 0 | 1
  id: number
  title?: string
  type_name?: string
}

/** A meeting as a chat gets it: its name over three lines. */
export const meetingCard = (content: Shared, first: string, { sign_addr, sign_start_date }: Partial<Times>) => ({
  content_type: MEETING,
  content: {
    ...content,
    test: [first, `签到地点:${sign_addr ?? ''}`, `签到时间:${sign_start_date ?? ''}`].join('<br/>'),
  },
  gtk: 0,
  ftk: 0,
})
