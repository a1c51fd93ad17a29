/*
 * Leads the three paths of the suggestions to their screens, which are imported when they are
 * asked for.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/legalPerson/suggest/add': () => import('./SuggestionForm.vue'),
  'html/vbqw/legalPerson/suggest/list': () => import('./suggestions').then((all) => all.suggestions),
  'html/vbqw/legalPerson/suggest/detail': () => import('./suggestions').then((all) => all.suggestion),
}
