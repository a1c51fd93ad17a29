/** What a row says: the words that lists, records and lists of people are written in. */
import type { Tone } from './blocks/tone'

/** A text or number as it stands on the screen, where needed in a colour. */
export type Shown = string | number | { text: string | number; tone: Tone }

/** Holds the place of what isn't there, so that a condition is `isPaid && line('支付时间', it.pay_time)`. */
export type Maybe<T> = T | false | 0 | '' | null | undefined

export interface Line {
  label: string
  value: Shown
  /** Makes the line a button. */
  tap?: () => unknown
  /** What stands in place of an empty value, in grey. */
  hint?: string
}

export interface Button {
  text: string
  tap: () => unknown
  /** Default: the last of a page's buttons is its main one, green. */
  tone?: Tone
}

export interface Row {
  /** Address of a picture. An empty one stands for somebody without a picture: the first character of the title. */
  picture?: string
  /** For people. */
  round?: boolean
  title?: Shown
  /** Beside the title. */
  badge?: Maybe<Shown>
  /** At the right: a sum, a state. */
  side?: Maybe<Shown>
  lines?: Maybe<Shown | Line>[]
  buttons?: Maybe<Button>[]
}

export const line = (label: string, value: Shown | null | undefined, more: Pick<Line, 'tap' | 'hint'> = {}): Line => ({ label, value: value ?? '', ...more })

/** Leaves out what isn't there. */
export const present = <T>(entries: readonly Maybe<T>[] = []) => entries.filter(Boolean) as T[]

export const textOf = (shown: Maybe<Shown>) => `${(typeof shown === 'object' ? shown?.text : shown || '') ?? ''}`
export const toneOf = (shown: Maybe<Shown>) => (typeof shown === 'object' ? shown?.tone : undefined)
