/** A part of a page that is written down: a card with whatever it holds, drawn by `Blocks.vue`. */
import type { Page } from '../../common/page'
import type { Line, Maybe } from '../look/rows'

export interface Block {
  heading?: string
  text?: Maybe<string>
  /** Their addresses. A tap shows them large. */
  pictures?: Maybe<string>[]
  lines?: Maybe<Line>[]
  entries?: Maybe<Entry>[]
  /** Shows the entries side by side, as tiles; default: one below the other. */
  tiles?: boolean
}

/** Leads somewhere. `Blocks.vue` only says which one was tapped, by its event `open`. */
export interface Entry {
  text: string
  /** A second, smaller line. */
  note?: string
  icon?: string
  /** 0 and '' show nothing. */
  badge?: string | number
  /** Page path or web address; without one a tap says that it comes soon. */
  to?: string
  /** Where it doesn't follow from the path. */
  id?: string
  extras?: object
  /** Shows the waiting indicator while the page opens. */
  wait?: boolean
  /** Asked in this order; the first that fails ends the tap. */
  needs?: Need[]
  /** Instead of opening a page. */
  tap?: () => unknown
}

/** True, or false after telling the member why not. */
export type Need = (page: Page) => boolean | Promise<boolean>
