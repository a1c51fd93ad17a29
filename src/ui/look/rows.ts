/** What a row says: the words that lists, records and lists of people are written in. */
import { inDigits } from '../../common/text/amounts'
import { written } from '../../common/text/written'
import { isToned, type Tone, type Toned } from '../../platform/tone'

/** A text or number as it stands on the screen, where needed in a colour: `toned('已支付', 'green')`. */
export type Shown = string | number | Toned

/** Holds the place of what isn't there, so that a condition is `isPaid && line('支付时间', it.pay_time)`. */
export type Maybe<T> = T | false | '' | null | undefined

/** Nothing that is sent can have it. */
const OWN = Symbol('by the app')

/**
 * Only `line` makes one: a record that looks alike came from the server or from other members, and is no line. Nor is what
 * `openPage`, `fire` or the store make of one, for they copy what they get.
 */
export interface Line {
  readonly [OWN]: true
  label: string
  value: Shown
  /** Makes the line a button. */
  tap?: () => unknown
  /** Makes the line a link that calls this number. */
  calls?: string | number
  /** What stands in place of an empty value, in grey. */
  hint?: string
  /** The value is a state: it stands there as a tag. */
  tag?: boolean
}

export interface Button {
  text: string
  tap: () => unknown
  /** Default: the last of a page's buttons is its main one, green. */
  tone?: Tone
}

export interface Row {
  /** Its address. */
  picture?: string
  /** For people: without a picture, the first character of the title stands there. */
  round?: boolean
  /**
   * Name of an outline icon, in place of a picture. Gold for money, blue for meetings and exams, grey for what is over.
   */
  icon?: Shown
  /**
   * When it takes place, in place of a picture: the server's time, grey for what is over. Its first line is what it is
   * called: `line('会议名称：', it.title)`; a `badge` stands at its right, a short `side` beside the last line.
   */
  day?: Shown
  title?: Shown
  /** Beside the title. */
  badge?: Maybe<Shown>
  /** At the right: a sum, a state; several stand one below the other. A time belongs into the lines. */
  side?: Maybe<Shown> | Maybe<Shown>[]
  /** Default: a side that is a longer text takes a line of its own. */
  keepsSide?: boolean
  lines?: Maybe<Shown | Line>[]
  /** Each line is cut off where the row ends, such as the last words of a chat; "all": the title, too. Default: it wraps. */
  cutsLines?: boolean | 'all'
  /** Side by side below the title, each under its label: they are compared from row to row. */
  figures?: Maybe<Line>[]
  /** Its picture or icon is larger than in most lists. */
  large?: boolean
  /** Below the lines. A single one stands beside them where there are few, such as those of a person. */
  buttons?: Maybe<Button>[]
}

export const line = (
  label: string,
  value: Shown | null | undefined,
  more: Pick<Line, 'tap' | 'calls' | 'hint' | 'tag'> = {},
): Line => ({
  label,
  value: value ?? '',
  ...more,
  [OWN]: true,
})
export const isLine = (entry: unknown): entry is Line => typeof entry === 'object' && !!entry && OWN in entry

/** The address that calls a number. Nothing but the number itself gets into it. */
export const callTo = (number: string | number) => `tel:${written(number).replace(/[^\d+-]/g, '')}`

/** Whether something stands before its texts. */
export const hasMark = (row: Row) => !!row.round || !!row.icon || !!row.day || row.picture !== undefined

/** No button lies in another: where a line has a tap of its own, the whole row can't be one. */
export const hasOwnTaps = ({ lines }: Row) => !!lines?.some((line) => isLine(line) && (line.tap || line.calls))

const isThere = (entry: unknown) => entry !== false && entry !== '' && entry != null

/** Leaves out what isn't there. */
export const present = <T>(entries: readonly Maybe<T>[] = []) => entries.filter((entry) => isThere(entry)) as T[]

export const textOf = (shown: Maybe<Shown>) => inDigits(written(isToned(shown) ? shown.text : shown))
export const toneOf = (shown: Maybe<Shown>) => (isToned(shown) ? shown.tone : undefined)

/** "2026-12-31 14:00:00": it isn't broken, which browsers do after a hyphen. */
export const isTime = (shown: Maybe<Shown>) => /^\d{4}-\d\d-\d\d[\d: ]*$/.test(textOf(shown))

/** "+1,280.00", "¥12": a figure, which stands out. */
export const isSum = (shown: Maybe<Shown>) => /^[+-]?[¥￥]? ?[+-]?[\d,]+(\.\d+)?$/.test(textOf(shown))
