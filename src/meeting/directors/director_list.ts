/** Directors that another page has found, and a search for more. */
import { replyWith } from '../../common/server/reply'
import { listPage } from '../../ui/list_pages/list_page'
import { type Director, directorRow, findDirectors, findHint, nobodyFound, openDirector } from './director'

export const directorList = listPage<Director>((page) => {
  const { closePage, extras, on } = page
  on('close', () => closePage())
  return {
    title: '筹委会主任',
    // The rows come from the opener's extras as `d`, wrapped as a reply because the list expects
    // one from `ask`.
    ask: async () => replyWith(extras<{ d?: Director[] }>().d),
    fullPage: Number.POSITIVE_INFINITY,
    search: {
      placeholder: findHint,
      ask: (word) => findDirectors(page, word),
      // A refused search is told in fixed words, whatever message the server sent; otherwise
      // nothing is said.
      says: ({ refused }) => refused && nobodyFound,
    },
    row: directorRow,
    tap: (it) => openDirector(page, it),
    foot: { end: '', empty: '暂无数据' },
  }
})
