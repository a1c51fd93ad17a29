import type { Page } from '../../common/page'
import type { Button, Line, Maybe, Row, Shown } from '../look/rows'
import { written } from '../written'
import type { Foot } from './EndlessList.vue'
import ListScreen from './ListPage.vue'
import type { ListSource } from './list'
import type { SearchSource } from './search'

/** A page that is one list, written down: `listPage<Notice>(({ ask }) => ({ title: '公告', ask: ..., row: ... }))`. */
export const listPage = <R>(write: (page: Page) => ListPage<R>) => written(ListScreen, write)

export interface ListPage<R> extends ListSource<R> {
  title: string
  /** At the right of the title bar. */
  link?: Button
  /** Stands over the rows: a total, a count. */
  above?: () => Maybe<Shown | Line>[]
  row: (row: R, index: number) => Row
  tap?: (row: R, index: number) => unknown
  /** Page events after which the list is fetched anew. Default: none. */
  reloadsOn?: string[]
  foot?: Foot
  /** A field over the list; what it finds is drawn like the rows. */
  search?: SearchSource<R>
}
