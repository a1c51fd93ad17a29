import type { Page } from '../../common/page'
import { drawnBy } from '../drawn_by'
import type { ListPage } from './list_page'
import PickScreen from './PickPage.vue'

/** A page on which people or things are chosen, written down like a `listPage`. People: `row: (it) => person(it)`. */
export const pickPage = <R>(write: (page: Page) => PickPage<R>) => drawnBy(PickScreen, write)

export interface PickPage<R> extends Omit<ListPage<R>, 'tap'> {
  /** A tick moves. Default: several rows can be ticked. */
  one?: boolean
  /** The control in the title bar; may tell how many are ticked of how many. '' shows none. */
  button: string | ((count: number, listed: number) => string)
  /** Gets the ticked rows that are on the screen, in its order, also when there are none: it says what is wrong. */
  submit: (chosen: readonly R[]) => unknown
}
