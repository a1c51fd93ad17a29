import { family } from '../../ui/family'
import BusinessRecord from './BusinessRecord.vue'
import { companyCall } from './company_call'

/** Of the company that the broker belongs to. */
export const businessRecord = family(BusinessRecord)(({ ask }) => ({
  load: () => ask(companyCall('VbhyAgentCompanyBusinessInfoVerify/index')),
}))
