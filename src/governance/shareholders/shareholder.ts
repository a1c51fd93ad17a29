import { rootedPicture } from '../../common/pictures/picture_address'
import { cover } from '../../common/text/masks'
import type { Row } from '../../ui/look/rows'
import { colleague } from '../colleague'

/** A shareholder, as all calls about them tell. Flags are numbers or texts. */
export interface Shareholder {
  id: number | string
  staff_id?: number | string
  staff_name: string
  mobile: string
  stock_percent: string | number
  /** In units of 10,000 yuan. */
  invest_money?: string | number
  stock_number?: string | number
  head_portrait?: string | null
  /** 0 or nothing: named. Anything else: hidden. */
  stockholder_type?: number | string | null
  /** 1: somebody objects to this stake. */
  is_doubt?: number | string
  /** What they say. */
  doubt_text?: string
  /** 1: the member who looks at it does. */
  is_propose_doubt?: number | string
  /** 1 the named shareholders are complete, 2 their meeting is established. */
  stockholder_finish?: number | string
  /** 0: the stake stays as it is. */
  is_edit?: number | string
  /** The stakes of the others. */
  arrs?: { parent_stock_percent: string | number }[]
  login_number?: number | string
  /** File names of the proofs, with commas between them. */
  stockholder_agreement?: string | null
}

/** "x" are the named shareholders; anything else, mostly "y", the hidden ones. */
export type Kind = 'x' | 'y'

export const isNamed = (kind: unknown) => kind === 'x'

/** Their pictures lie under the second address. For none the server may send an empty list. */
export const portraitOf = ({ head_portrait }: Pick<Shareholder, 'head_portrait'>) =>
  rootedPicture.all(typeof head_portrait === 'string' ? head_portrait : '')

/** Their lists show one digit less than most. */
export const partOfMobile = (mobile: unknown) => cover(mobile, 3, 8)

export const shareholder = (it: Shareholder, more: Row = {}) =>
  colleague({ ...it, head_portrait: portraitOf(it) }, { lines: [it.mobile], ...more })
