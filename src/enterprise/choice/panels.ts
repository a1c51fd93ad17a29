import type { Entry, Need } from '../../ui/menus/block'

const later = (text: string, icon: string): Entry => ({ text, icon, tone: 'grey' })
/** Says nothing either. */
const still = (text: string, icon: string): Entry => ({ ...later(text, icon), tap() {} })

/** What is managed on a company's home, by heading. What leads nowhere yet is grey. */
export const panelsFor = (certified: Need): Record<string, Entry[]> => ({
  企业管理: [
    { text: '企业服务管理', icon: 'service-o', to: 'html/vbqw/enterService/index', needs: [certified] },
    { text: '法人治理', icon: 'cluster-o', to: 'html/vbqw/legalPerson/index' },
    later('待我审批', 'todo-list-o'),
    later('公告', 'bullhorn-o'),
    still('审批', 'passed'),
  ],
  日常应用: [
    later('考勤打卡', 'clock-o'),
    later('日报', 'notes-o'),
    later('周报', 'calendar-o'),
    later('月报', 'bar-chart-o'),
    still('请假', 'flag-o'),
  ],
  财务应用: [later('费用报销', 'balance-list-o'), later('费用申请', 'cash-o')],
})
