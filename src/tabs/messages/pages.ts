/*
 * Maps the message paths to loaders; the details loader picks its named export.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/my_messages/index': () => import('./MessageCentre.vue'),
  'html/common/my_messages/details': () => import('./message_details').then((all) => all.messageDetails),
}
