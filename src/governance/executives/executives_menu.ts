/** Where the pages of the executives begin, and what they decide on. Each page is known by its path as seen from here. */
import { organHub } from '../organ_hub'
import { organPowers } from '../organ_powers'

const FOLDER = 'html/vbqw/legalPerson'

export const executivesMenu = organHub({
  title: '高管层',
  items: [
    { text: '成员', icon: 'friends-o', to: `${FOLDER}/executive/member`, id: 'member.html' },
    { text: '职权', icon: 'certificate', to: `${FOLDER}/executive/powers`, id: 'powers.html' },
  ],
})

export const executivesPowers = organPowers({
  title: '管理层职权',
  entries: [
    {
      text: '债务明细上传',
      icon: 'balance-list-o',
      to: `${FOLDER}/executive/debt_details`,
      id: 'debt_details.html',
      extras: { type_id: '4' },
    },
    {
      text: '查看监事建议',
      icon: 'comment-o',
      to: `${FOLDER}/suggest/list`,
      id: '../suggest/list.html',
      extras: { type_id: '3' },
    },
  ],
  heading: '管理层职权',
  powers: [
    '经营管理 主持日常工作',
    '执行决议 董事会的决议',
    '年度计划 和投资方案的实施',
    '机构设置 拟订内部管理机构',
    '管理制度 拟订基本管理制度',
    '具体规章 制定并执行',
    '人员任免 提请或决定聘任',
    '其他职权 章程和董事会授予',
  ],
})
