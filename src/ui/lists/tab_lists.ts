/**
 * Lists under tabs, each with its own rows, pages and end. One is asked when its tab is first shown, and again whenever
 * it is shown without rows. What is only that is a `tabsPage`; in a component of its own:
 *
 *     const { tab, list } = useTabLists<Loan>(page, (place) => ({ ask: (p) => ask(url, { type: place + 1, p }) }))
 *
 *     <template #top><TabBar v-model="tab" :names /></template>
 *     <TabPanel v-model="tab" :names><EndlessList v-slot="{ row }" :list>...</EndlessList></TabPanel>
 */
import { computed, ref, shallowRef, triggerRef, watch } from 'vue'
import type { Page } from '../../common/page'
import { type List, type ListSource, listOf } from './list'

export interface TabOptions {
  /** Whenever a tab is chosen its list can be pulled again, also after its end. */
  reopens?: boolean
  /** Page events after which all begins anew, with the first tab. Default: none. */
  reloadsOn?: string[]
  /** A tab that is asked already when the page opens, before the first one: its rows stand there at the tap. */
  ahead?: number
}

export function useTabLists<R>(
  page: Page,
  source: (tab: number) => ListSource<R>,
  { reopens, reloadsOn = [], ahead }: TabOptions = {},
) {
  const tab = ref(0)
  const lists = shallowRef<List<R>[]>([])
  const at = (place: number) => (lists.value[place] ??= listOf(page, source(place)))
  const list = computed(() => at(tab.value))

  watch(
    list,
    (shown) => {
      if (ahead !== undefined && !lists.value[ahead]) void at(ahead).open()
      if (reopens) shown.hasEnded.value = false
      if (tab.value !== ahead || !shown.isKnown.value) void shown.open()
    },
    { immediate: true, flush: 'sync' },
  )

  page.onAskAgain(() => {
    for (const shown of lists.value) void shown?.askAgain()
  })

  function restart() {
    // Both in one step, or a first tab without rows is asked twice.
    lists.value.length = 0
    tab.value = 0
    triggerRef(lists)
  }
  for (const event of reloadsOn) page.on(event, restart)

  return { tab, list, restart }
}
