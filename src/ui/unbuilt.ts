import { h } from 'vue'
import { usePage } from '../common/page'
import EmptyState from './blocks/EmptyState.vue'
import Page from './blocks/Page.vue'

/** A page that doesn't exist yet. */
export const unbuilt = (title: string) => ({
  setup() {
    const { closePage } = usePage()
    return () => h(Page, { title, onBack: () => closePage() }, () => h(EmptyState, { text: '敬请期待' }))
  },
})
