import { family } from '../../ui/family'
import PersonPage from './PersonPage.vue'

/** Pages about one person: `personPage(({ extras }) => ({ title, name, picture, facts }))`. */
export const personPage = family(PersonPage)
