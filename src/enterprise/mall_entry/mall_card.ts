/** A company as the mall shows it. */
export interface MallCard {
  company_name?: string | null
  image_logo?: string | null
  /** Its membership. */
  card_type?: string | null
  /** Its industry. */
  type_name?: string | null
  addr?: string | null
}
