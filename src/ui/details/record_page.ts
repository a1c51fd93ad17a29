import type { Page } from '../../common/page'
import type { Asked, Reply } from '../../common/server/reply'
import type { Say } from '../../common/words'
import { drawnBy } from '../drawn_by'
import type { Button, Maybe, Shown } from '../look/rows'
import type { Block } from '../menus/block'
import RecordScreen from './RecordPage.vue'

/**
 * A page that shows one record, written down:
 * `recordPage<Ticket>(({ extras }) => ({ title: '我的电子券', load: ..., blocks: ... }))`.
 */
export const recordPage = <R>(write: (page: Page) => RecordPage<R>) => drawnBy(RecordScreen, write)

/** What stands large over the blocks. */
export interface Head {
  caption?: string
  value?: Shown
  picture?: string
}

export interface RecordPage<R> {
  title: string | ((record?: R) => string)
  /** Finds the record in what the opener handed over, or asks the server for it. */
  load: () => R | Asked
  /** The record in a reply. Default `data`. */
  read?: (reply: Reply) => R | undefined
  /** Tells the server's refusal. Default: a toast. */
  refused?: Say
  /** Shown when the server refuses it. Default nothing. */
  blank?: R
  head?: (record: R) => Head | false | undefined
  blocks: (record: R) => Maybe<Block>[]
  /** At the bottom; the last one is the main one. */
  buttons?: (record: R) => Maybe<Button>[]
  /** Page events after which the record is loaded anew. Default: none. */
  reloadsOn?: string[]
}
