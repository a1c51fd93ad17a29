/**
 * A search over a list: what was found takes the place of the main list, which stays as it was.
 *
 *     const list = useOpenedList<Member>(page, { ask: (p) => ask(url, { p }) })
 *     const search = useSearch(page, list, { placeholder: '输入姓名搜索', ask: (word) => ask(url, { p: 1, search: word }) })
 *     const { shown } = search
 *
 *     <template #top><SearchField :search /></template>
 *     <EndlessList v-slot="{ row }" :list="shown">...</EndlessList>
 *
 * In a `listPage` the last argument is its option `search`.
 */
import { computed, type Ref, ref, watch } from 'vue'
import type { Page } from '../../common/page'
import type { Asked } from '../../common/server/reply'
import { type List, type ListSource, listOf, refusals, useOpenedList } from './list'

export interface SearchSource<R> extends Omit<ListSource<R>, 'ask'> {
  /** In the empty field. */
  placeholder: string
  /** Gets the text without the blanks around it, which keyboards add. What is found comes whole, unless `fullPage` says how many rows a page has. */
  ask: (word: string, page: number, sent: readonly R[]) => Asked
  /**
   * The toast for an empty field, '' for none; then nothing is sent. Default: an empty text is searched for like any
   * other.
   */
  blank?: string
  /** Searches at every change of the text, without a button. An empty text shows the main list. */
  asTyped?: boolean
  /** The result stays until the field is empty. Default: every change of the text brings the main list back. */
  stays?: boolean
  /**
   * How long the main list stays in view. Default until something has been found: a refusal leaves it there.
   * With `answered` a refusal shows no rows; with `asked` it goes at once.
   */
  until?: 'found' | 'answered' | 'asked'
  /** A refusal brings the main list back, also after an earlier find. Default: then no rows show. */
  endsRefused?: boolean
  /** Whenever the main list comes back it can be pulled again, also after its end. */
  reopens?: boolean
}

/** What a `SearchField` needs: pages whose search isn't one over a list give it their own. */
export interface Finder {
  word: Ref<string>
  placeholder: string
  asTyped?: boolean
  /**
   * Gets the text without the blanks around it. Runs anew, before an earlier search has its answer, when the text has
   * been corrected: see `lastOnly`.
   */
  find: (sought: string) => unknown
  /** What is drawn. When it changes it is read from its first row on. */
  shown: Readonly<Ref<unknown>>
}

export interface Search<R> extends Finder {
  /** The list to draw: the main one, or what was found. */
  shown: Readonly<Ref<List<R>>>
  /** Whether that is what was found. */
  isFound: Readonly<Ref<boolean>>
  /** Empties the field and shows the main list. */
  end: () => void
}

export function useSearch<R>(page: Page, main: List<R>, source: SearchSource<R>): Search<R> {
  const { placeholder, ask, blank, asTyped = false, stays, until = 'found', endsRefused, reopens, ...rest } = source
  const word = ref('')
  /** What the found rows belong to: their next page is asked for with the same text. */
  let sought: string | undefined
  const isFound = ref(false)
  const found = listOf<R>(page, {
    fullPage: Number.POSITIVE_INFINITY,
    says: refusals,
    ...rest,
    ask: (page, sent) => ask(sought ?? '', page, sent),
  })
  page.onAskAgain(() => isFound.value && found.askAgain())

  async function find(text: string) {
    if (blank !== undefined && !text) return void (blank && page.toast(blank))
    sought = text
    if (until === 'asked') isFound.value = true
    const answer = await found.restart()
    if (answer?.refused && endsRefused) goBack()
    else if (answer && sought !== undefined && (!answer.refused || until !== 'found')) isFound.value = true
  }

  function goBack() {
    sought = undefined
    isFound.value = false
    if (reopens) main.hasEnded.value = false
  }

  watch(word, (typed) => {
    const text = typed.trim()
    if (asTyped && text) void find(text)
    else if (!stays || !text) goBack()
  })

  function end() {
    word.value = ''
    goBack()
  }

  return { word, shown: computed(() => (isFound.value ? found : main)), isFound, placeholder, asTyped, find, end }
}

/** The only list of a page, perhaps with a search over it. A page event that fetches it anew ends the search, too. */
export function useSearchedList<R>(
  page: Page,
  source: ListSource<R> & { reloadsOn?: string[]; search?: SearchSource<R> },
) {
  const list = useOpenedList(page, source)
  const search = source.search && useSearch(page, list, source.search)
  if (search) for (const event of source.reloadsOn ?? []) page.on(event, search.end)
  return { list, search, shown: () => search?.shown.value ?? list }
}
