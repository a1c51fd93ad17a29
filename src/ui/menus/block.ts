/** A part of a page that is written down: a card with whatever it holds, drawn by `Blocks.vue`. */
import type { Page } from '../../common/page'
import type { Tone } from '../../platform/tone'
import type { Line, Maybe, Row, Shown } from '../look/rows'

export interface Block {
  heading?: string
  /** Of a text to read: another part begins here. */
  anew?: boolean
  /** Beside the heading: what the lines or rows add up to. */
  total?: Maybe<Shown>
  text?: Maybe<string>
  /** Their addresses. A tap shows them large. */
  pictures?: Maybe<string>[]
  /** Two pictures side by side, whole: the sides of a card. Default: three, cut square. */
  pairs?: boolean
  lines?: Maybe<Line>[]
  /** Things that belong to a record, such as its payments. */
  rows?: Maybe<Row & { tap?: () => unknown }>[]
  /** Stands there when there are no rows: "暂无数据". */
  empty?: string
  entries?: Maybe<Entry>[]
  /**
   * Shows the entries side by side, as tiles, four in a row, `3` or `5`; with `names` dozens of them by their names
   * alone, of which those without a page are grey. Default: one below the other.
   */
  tiles?: boolean | 3 | 5 | 'names'
}

/** Leads somewhere. `Blocks.vue` only says which one was tapped, by its event `open`. */
export interface Entry {
  text: string
  /** It is still on its way: only its place is shown, so that the others keep theirs. */
  isComing?: boolean
  /** A second, smaller line. */
  note?: string
  icon?: string
  /** Of the icon, which then stands on a ground of that colour, as in tiles. What comes later is grey altogether. */
  tone?: Tone
  /** At the right: what is chosen there, how many there are. Not for tiles. */
  value?: Maybe<Shown>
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
