import { family } from '../../ui/family'
import RealName from './RealName.vue'

const realName = family(RealName)

export const verification = realName({})
/** Opened from the profile of a planner, who will serve the member. */
export const verificationWithPlanner = realName(({ extras }) => ({
  plannerTk: extras<{ d?: { ftk: string } }>().d?.ftk ?? '',
}))
