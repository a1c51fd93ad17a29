/** What a company says of itself, beyond what it was certified with. */
import type { typedAs } from '../../ui/forms/typing/typed_as'

/**
 * The keys under which the texts are loaded and saved. A new one also needs a line in `ROWS` or
 * `TEXTS`, since `TEXT_FIELDS` is gathered from those.
 */
export type TextField =
  | 'oper_name'
  | 'oper_mobile'
  | 'contact'
  | 'contact_mobile'
  | 'contact_id_card'
  | 'business_licence'
  | 'company_assets'
  | 'tel'
  | 'email'
  | 'addr'
  | 'team_introduction'
  | 'company_introduction'
  | 'development_planning'
  | 'product_introduction'

/**
 * `SLOTS` of the newer editor has numbers for these except `enterprise_logo`, whose row is marked
 * `onlyOlder`.
 */
export type DocumentField =
  'oper_id_card_front' | 'oper_id_card_back' | 'enterprise_logo' | 'id_card_front' | 'id_card_back' | 'licence_img'

/**
 * Texts and documents may be absent or null. The company's name and the province, city and
 * district are no `TextField`, so `TEXT_FIELDS` leaves them out.
 */
export interface CompanyProfile extends Partial<Record<TextField | DocumentField, string | null>> {
  company_name?: string
  province?: string
  city?: string
  district?: string
  industry_name?: string
  /**
   * Belongs with `industry_id`: picking another industry changes both, as from 1 and 101 to 2 and
   * 201.
   */
  industry_parent_id?: number | string
  industry_id?: number | string
}

/** A document that the member chose on the phone. */
export interface ChosenFile {
  path: string
  /** Default: its path. */
  name?: string
}

/**
 * The property `text` tells such a row from a document, so a document row must not have one.
 */
export interface TextRow {
  label: string
  text: TextField
  type?: keyof typeof typedAs
}

/** A line of the editors: a text, a document, or the industry. */
export type Row = TextRow | { label: string; document: DocumentField; onlyOlder?: boolean } | 'industry'

/**
 * Used for two persons, so both labels occur twice and only the field tells the rows apart.
 */
const idCard = (front: DocumentField, back: DocumentField): Row[] => [
  { label: '身份证(正面)', document: front },
  { label: '身份证(反面)', document: back },
]

/** One card each. */
export const ROWS: Row[][] = [
  [
    { label: '企业法人', text: 'oper_name' },
    ...idCard('oper_id_card_front', 'oper_id_card_back'),
    { label: '公司logo', document: 'enterprise_logo', onlyOlder: true },
    { label: '法人电话', text: 'oper_mobile', type: 'phone' },
  ],
  [
    { label: '联系人姓名', text: 'contact' },
    { label: '联系人电话', text: 'contact_mobile', type: 'phone' },
    { label: '联系人证件', text: 'contact_id_card', type: 'id' },
    ...idCard('id_card_front', 'id_card_back'),
  ],
  [
    { label: '营业执照号', text: 'business_licence', type: 'id' },
    'industry',
    { label: '公司资产', text: 'company_assets' },
    { label: '公司电话', text: 'tel', type: 'phone' },
    { label: '公司邮箱', text: 'email' },
    { label: '公司地址', text: 'addr' },
    { label: '营业执照', document: 'licence_img' },
  ],
]

/** Longer ones, a card each. */
export const TEXTS: [heading: string, field: TextField][] = [
  ['团队介绍', 'team_introduction'],
  ['公司概述', 'company_introduction'],
  ['发展规划', 'development_planning'],
  ['产品介绍', 'product_introduction'],
]

/**
 * Gathered from the layout, so a text that gets a row is included by itself: ten come from `ROWS`,
 * four from `TEXTS`. The check for `industry` has to come first, because `in` throws on a string.
 */
export const TEXT_FIELDS: TextField[] = [
  ...ROWS.flat().flatMap((row) => (row !== 'industry' && 'text' in row ? [row.text] : [])),
  ...TEXTS.map(([, field]) => field),
]
