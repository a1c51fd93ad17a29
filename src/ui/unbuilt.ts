import { h } from 'vue'
import EmptyState from './look/EmptyState.vue'
import Page from './look/Page.vue'

/** A page that doesn't exist yet. */
export const unbuilt = (title: string) => ({
  render: () => h(Page, { title }, () => h(EmptyState, { text: '敬请期待' })),
})
