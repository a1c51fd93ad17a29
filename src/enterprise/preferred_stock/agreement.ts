/** An agreement on the investment that a company looks for. */
export interface Agreement {
  id: number | string
  type_name: string
  /** Path of the form to sign; there may be none. */
  download?: string | null
  /** 0 waits, 1 has passed, 2 was refused. */
  is_verify: number | string
  /** Paths of the pictures that were sent. */
  finish_agreement_url?: string[] | null
}
