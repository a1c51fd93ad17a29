import type { Page } from '../../common/page'
import type { Asked } from '../../common/server/reply'
import type { Say } from '../../common/words'
import { drawnBy } from '../drawn_by'
import ArticlePage from './ArticlePage.vue'

/**
 * A page that shows one article:
 * `article<Notice>(({ ask }) => ({ load: () => ask(...), read: (it) => ({ html: it.content }) }))`.
 */
export const article = <D>(write: (page: Page) => Article<D>) => drawnBy(ArticlePage, write)

export interface Article<D> {
  /** Of the title bar. Default: the article's own. */
  title?: string
  /** Asks the server. */
  load: () => Asked
  /**
   * Finds the article in the reply's `data`. `html` is cleaned before it shows; all else is plain text. The date stands
   * under the title, or at the end beside `from`, who signs the article; '' for nobody.
   */
  read: (data: D) => { title?: string; html: string; date?: string; from?: string }
  /** Completes the address of a picture: one of `rootedPicture`. */
  address?: (source: string) => string
  /** Hears of a long press on a picture that is shown large. */
  held?: (picture: string) => unknown
  /** Tells the server's refusal. Default: a toast. */
  refused?: Say
  /** The message that a chat gets. Without it there is no button for that. */
  share?: (data: D) => object
}
