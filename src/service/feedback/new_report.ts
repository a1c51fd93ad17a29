/*
 * Makes one report page per platform number from the same component.
 */
import { family } from '../../ui/family'
import NewReport from './NewReport.vue'

const newReport = family(NewReport)

export const newPlannerReport = newReport({ platform: 1 })
export const newBrokerReport = newReport({ platform: 2 })
