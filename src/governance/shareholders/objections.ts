/** What somebody has against a stake. */
export interface Objection {
  id: number | string
  /** Whose stake it is: the shareholder's record. */
  shareholder_id?: number | string
  /** Who objects. */
  staff_name: string
  head_portrait?: string | null
  doubt_text: string
  create_time?: string
}
