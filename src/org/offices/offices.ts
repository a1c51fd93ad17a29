/** The two offices of the districts, and the planners of one. */
import { pictureUrl } from '../../common/pictures/picture_address'
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import { memberList } from '../tree/member_list'
import CouncilOffice from './CouncilOffice.vue'

/**
 * Both offices are made from this one component and differ in the settings below.
 */
const office = family(CouncilOffice)

/**
 * `counts` names the field of the reply with the numbers of planners and investors. The exam fee's
 * number goes along as `client_type` to the page with its details.
 */
export const council = office({
  title: '理事',
  action: 'ls_index',
  counts: 'lcs_info',
  fees: { deals: 13, exams: 8 },
  isDistrict: true,
})
export const standingCouncil = office({
  title: '常务理事',
  action: 'cwls_index',
  counts: 'lcs_tzr',
  fees: { deals: 14, exams: 9 },
})

export const districtPlanners = memberList(({ ask, extras }) => {
  const { district_no } = extras<{ district_no: number | string }>()
  return {
    title: '理财师列表',
    // `wanted` brings the page number and the search text. It is spread last, so its entries would
    // win over `district_no`.
    ask: (wanted) => ask(`${settings.new_lanqi}user/UserOffice/see_lcs`, { district_no, ...wanted }, { wait: true }),
    row: ({ avatar_img, mobile, planner_level, true_name }) => ({
      round: true,
      picture: pictureUrl(avatar_img),
      title: true_name,
      side: planner_level,
      lines: [mobile],
    }),
  }
})
