/*
 * Maps the paths of both sets of grab pages to exports of `grabs`, imported on demand; `live`
 * serves both, and `hostedPages` points its addresses at the `rob_` paths.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/mcb/index': () => import('./grabs').then((all) => all.ownGrab),
  'html/common/mcb/live': () => import('./grabs').then((all) => all.live),
  'html/common/mcb/prize_list': () => import('./grabs').then((all) => all.ownWinners),
  'html/common/mcb/rob_mcb': () => import('./grabs').then((all) => all.hostedGrab),
  'html/common/mcb/rob_live': () => import('./grabs').then((all) => all.live),
  'html/common/mcb/rob_list': () => import('./grabs').then((all) => all.hostedWinners),
}
