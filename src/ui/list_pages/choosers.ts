import { ref } from 'vue'
import type { Page } from '../../common/page'
import type { Option } from '../choices/option'
import { useSearchedList } from '../lists/search'
import type { ListPage } from './list_page'

/** A filter over a list: `{ options: [{ text: '待审批', value: 0 }, { text: '已通过', value: 3 }] }`. */
export interface Chooser {
  options: readonly Option[]
  /** The value that is chosen at first. Default: that of the first option. */
  first?: string | number
}

/** The only list of a page, with the filters and the search that it may have. Another choice ends the search. */
export function useChosenList<R>(page: Page, source: Pick<ListPage<R>, 'ask' | 'choose' | 'search' | 'reloadsOn'>) {
  const { choose = [] } = source
  const chosen = ref(choose.map(({ options, first }) => first ?? options[0]?.value))
  const { list, search, shown } = useSearchedList<R>(page, {
    ...source,
    ask: (number, rows) => source.ask(number, rows, ...chosen.value),
  })

  const choosers = choose.map(({ options }, place) => ({
    options,
    choose(value: string | number) {
      chosen.value[place] = value
      search?.end()
      void list.restart()
    },
  }))
  return { search, shown, chosen, choosers }
}
