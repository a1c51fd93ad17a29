/** The chosen company as its home loads it, and its certification form gets it. */
export interface CompanyRecord extends Record<CertifiedField, string | undefined> {
  image_logo?: string
  /** See `CERTIFICATION`. */
  is_verify?: number | string
  /** 1: the certification can be handed in; 0: it is only shown. */
  is_edit?: number | string
  /** Its membership of the mall. */
  card_type?: string
  licence_img?: string
  oper_id_card_front?: string
  oper_id_card_back?: string
  id_card_front?: string
  id_card_back?: string
}

/** What a certification states, in the order in which it is checked. */
export const CERTIFIED_FIELDS = [
  'company_name',
  'oper_name',
  'oper_mobile',
  'oper_id_card',
  'tel',
  'email',
  'contact',
  'contact_mobile',
  'province',
  'city',
  'district',
  'addr',
] as const
export type CertifiedField = (typeof CERTIFIED_FIELDS)[number]

/** What `is_verify` says. Only a certified company has the services for companies. */
export const CERTIFICATION: Record<string, string> = { 0: '未认证', 1: '已认证', 2: '认证(未通过)', 3: '认证(审核中)' }
export const isCertified = (company?: CompanyRecord) => Number(company?.is_verify) === 1
