/** A meeting at which companies present themselves. */
export interface Roadshow {
  id: number | string
  title: string
  province: string
  /** From 0 on: planned, open, under way, over, cancelled. Each page has words of its own for it. */
  meeting_status: number | string
  meet_start_date: string
  meet_end_date: string
  max_person: number | string
  /** Who called it, and who teaches there. */
  staff_name: string
  lector_name: string
  meet_addr: string
  /** 1: the company has enrolled. */
  is_join: number | string
  /** 0: companies can enrol. */
  is_select: number | string
}

/** With whom the company goes there, and whom the organiser has chosen: 0 for nobody yet. */
export interface Trip extends Roadshow {
  enterprise_id: number | string
  true_name?: string
  mobile?: string
}

export const isOver = ({ meeting_status }: Pick<Roadshow, 'meeting_status'>) => Number(meeting_status) > 2
