/** A meeting of one of the company's organs, as all of its calls tell. */
export interface GovernanceMeeting {
  id: number | string
  title: string
  /** "2027-01-16 14:00" */
  meeting_start_time: string
  meeting_addr: string
  /** Who called it. */
  host_name?: string
  host_id?: number | string
  /** Whose meeting it is: `ORGANS.meetings`. */
  type_id?: number | string
  attendance?: string
  content?: string
  /** 0 before it starts, 1 until its summary is there, 2 from then on. */
  meeting_status?: number | string
  /** 0 until there is a resolution. */
  result_type?: number | string
}

export const MEETINGS = 'html/vbqw/legalPerson/meeting'
/** The list is shown again, not opened anew, whoever opened it. */
export const LIST_ID = 'html-vbqw-legalPerson-meeting-meetingList'
