import { family } from '../family'
import FixedPage from './FixedPage.vue'

/** A page that is written down: `fixed({ title, blocks })`, or a function of the page that gives it. */
export const fixed = family(FixedPage)
