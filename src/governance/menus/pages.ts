/*
 * Maps the paths of the organ menus and of both pages of powers to their exports, imported when
 * called.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/legalPerson/enterprise_shareholder': () => import('./organ_menus').then((all) => all.shareholdersMenu),
  'html/vbqw/legalPerson/enterprise_director': () => import('./organ_menus').then((all) => all.boardMenu),
  'html/vbqw/legalPerson/shareholders/powers_new': () => import('./powers').then((all) => all.shareholdersPowers),
  'html/vbqw/legalPerson/shareholders/powers': () => import('./powers').then((all) => all.olderPowers),
}
