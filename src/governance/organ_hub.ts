import { family } from '../ui/family'
import OrganHub from './OrganHub.vue'

/** The menu of an organ, written down: `organHub({ title: '董事会', items: [...] })`, or a function of the page. */
export const organHub = family(OrganHub)
