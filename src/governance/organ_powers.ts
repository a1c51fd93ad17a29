import { family } from '../ui/family'
import OrganPowers from './OrganPowers.vue'

/** The page of an organ's powers, written down: `organPowers({ title: '董事职权', entries: [...], heading, powers })`. */
export const organPowers = family(OrganPowers)
