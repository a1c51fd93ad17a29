/*
 * Ties each chat path to its room, loading the module on demand.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/chat/chat': () => import('./rooms').then((all) => all.friendRoom),
  'html/common/chat/chat_group': () => import('./rooms').then((all) => all.groupRoom),
}
