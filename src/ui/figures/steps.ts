import type { Maybe } from '../look/rows'

export interface Step {
  /** '' for one that is only counted, such as a day. */
  title: string
  notes?: readonly Maybe<string>[]
  /** Default: still to come. */
  state?: 'done' | 'now' | 'failed'
}

/** Steps of which so many are reached; the last of those can have failed. Seven days: `stepsTo(3, Array(7).fill(''))`. */
export const stepsTo = (reached: number, titles: readonly string[], failed = false): Step[] =>
  titles.map((title, place) => ({
    title,
    state: place >= reached ? undefined : failed && place === reached - 1 ? 'failed' : 'done',
  }))
