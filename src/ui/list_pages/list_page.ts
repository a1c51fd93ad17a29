import type { Page } from '../../common/page'
import type { Asked } from '../../common/server/reply'
import { drawnBy } from '../drawn_by'
import type { Foot } from '../lists/EndlessList.vue'
import type { ListSource } from '../lists/list'
import type { SearchSource } from '../lists/search'
import type { Button, Line, Maybe, Row, Shown } from '../look/rows'
import type { Chooser } from './choosers'
import ListScreen from './ListPage.vue'

/** A page that is one list, written down: `listPage<Notice>(({ ask }) => ({ title: '公告', ask: ..., row: ... }))`. */
export const listPage = <R>(write: (page: Page) => ListPage<R>) => drawnBy(ListScreen, write)

export interface ListPage<R> extends ListSource<R> {
  title: string
  /** At the right of the title bar. */
  link?: Button
  /**
   * Filters over the list, one or two. Another choice empties the list and asks for page 1. What is chosen comes last in
   * `ask`, `row` and `tap`: `ask: (page, _, type, state) => ask(url, { page, type, state })`.
   */
  choose?: readonly Chooser[]
  ask: (page: number, sent: readonly R[], ...chosen: (string | number)[]) => Asked
  /** Stands over the rows: a total, a count. */
  above?: () => Maybe<Shown | Line>[]
  row: (row: R, index: number, ...chosen: (string | number)[]) => Row
  tap?: (row: R, index: number, ...chosen: (string | number)[]) => unknown
  /** Page events after which the list is fetched anew. Default: none. */
  reloadsOn?: string[]
  foot?: Foot
  /** A field over the list; what it finds is drawn like the rows. */
  search?: SearchSource<R>
}
