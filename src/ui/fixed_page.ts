import FixedPage from './FixedPage.vue'
import { family } from './family'

export type { Block, Entry, Need } from './block'
export { every, follow, online, onlineOr, open, realName, realNameOr, signedIn, signedInOr } from './entry'

/** A page that is written down: `fixed({ title, blocks })`, or a function of the page that gives it. */
export const fixed = family(FixedPage)
