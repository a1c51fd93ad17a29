import { family } from './family'
import WebPage from './WebPage.vue'

/** A page that shows a web page: `webPage(({ extras }) => ({ title, address }))`. */
export const webPage = family(WebPage)
