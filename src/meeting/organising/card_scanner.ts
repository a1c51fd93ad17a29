import ScanPage from '../../chat/finding/ScanPage.vue'
import { family } from '../../ui/family'

/** Reads the cards of people and groups, as the chat does. */
export const cardScanner = family(ScanPage)({ alwaysId: true })
