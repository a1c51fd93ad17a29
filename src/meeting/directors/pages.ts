import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/common/meeting/meet_ger/customer_infor': () => unbuilt('会务信息'),
  'html/common/meeting/meet_ger/apply_director': () => unbuilt('筹备主任'),
  'html/common/meeting/meet_ger/apply_history': () => unbuilt('申请历史'),
  'html/common/meeting/meet_ger/director_detail': () => unbuilt('主任'),
  'html/common/meeting/meet_ger/director_list': () => unbuilt('筹委会主任'),
  'html/common/meeting/meet_ger/director_award': () => unbuilt('主任奖励'),
  'html/common/meeting/meet_ger/team_member': () => unbuilt('组员'),
  'html/common/meeting/meet_ger/rest_member': () => unbuilt('市场组'),
  'html/common/meeting/meet_ger/distribution': () => unbuilt('分配会务组成员'),
  'html/common/meeting/meet_ger/member_info': () => unbuilt('成员信息'),
  'html/common/meeting/meet_ger/send_rewards': () => unbuilt('发放奖励'),
  'html/common/meeting/meet_ger/personnel_info': () => unbuilt('筹委会信息'),
  'html/common/meeting/meet_ger/mine': () => unbuilt('我的岗位'),
  'html/common/meeting/meet_ger/responsibilities': () => unbuilt('岗位职责'),
}
