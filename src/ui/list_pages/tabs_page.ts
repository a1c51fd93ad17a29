import type { Page } from '../../common/page'
import { drawnBy } from '../drawn_by'
import type { TabOptions } from '../lists/tab_lists'
import type { Button } from '../look/rows'
import type { ListPage } from './list_page'
import TabsScreen from './TabsPage.vue'

/**
 * A page of lists under tabs, each written like a `listPage`:
 * `tabsPage<Loan>(({ ask }) => ({ title: '借币明细', tabs: ['待卖出', '待还币'], list: (tab) => ({ ask: ..., row: ... }) }))`.
 */
export const tabsPage = <R>(write: (page: Page) => TabsPage<R>) => drawnBy(TabsScreen, write)

export interface TabsPage<R> extends TabOptions {
  title: string
  /** At the right of the title bar. */
  link?: Button
  tabs: readonly string[]
  /** What the tab of this place, from 0 on, shows. */
  list: (tab: number) => Omit<ListPage<R>, 'title' | 'link' | 'reloadsOn' | 'search'>
}
