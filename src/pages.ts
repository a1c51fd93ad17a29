import type { PageTable } from './common/screen'

/** Every page of the app. */
export const pages: PageTable = {
  index: () => import('./shell/AppShell.vue'),
}
