/** The cards of contacts on the three service platforms: who they are, which roles they have, and a way to write to them. */
import type { StaffContact } from '../../chat/staff'
import { settings } from '../../common/shared/settings'
import type { Tone } from '../../platform/tone'
import { customerPage, INVESTORS } from '../../service/customers/customer'
import type { RoleNames } from '../../service/customers/slots'

const BROKERS: readonly RoleNames[] = [
  { slot: 'id1', names: ['实习经纪人', '初级经纪人', '中级经纪人', '高级经纪人'] },
  { slot: 'id2', names: '经理', isPlain: true },
  { slot: 'id3', names: '领筹人', isPlain: true },
]

const RULES = [
  '1.客户实名认证成功之日起10日内（含当日），客服可发送评价请求最多可发送5次，一天最多只能发送一次服务评价请求；',
  '2.当客户接收服务评价，并给出5星评价，被评价后客服每次可获得20枚沐辰币 ，5次共计100枚；',
  '3.如客服发送的评价请求，客户未在有效期（实名认证成功后10日）内完成评价，将不能再进行评价。',
].join('\n')

interface Platform {
  roles: readonly RoleNames[]
  bar?: Tone
  /** Who has no verified name has no chat key. Their room opens all the same. */
  writesToAll?: boolean
  /** A link shows the rules for ratings. */
  hasRules?: boolean
}

const card = ({ roles, bar, writesToAll, hasRules }: Platform) =>
  customerPage(({ ask, extras, notice, openPage, toast }) => {
    const { datas: customer, is_send_score } = extras<{ datas: StaffContact; is_send_score: number }>()
    const { ftk, platform_id } = customer
    function write() {
      if (!ftk && !writesToAll) return toast('该用户未进入APP实名认证,暂不能和其聊天')
      openPage('html/common/chat/new_chat', { d: customer, is_send_score })
    }
    return {
      customer,
      load: () => ask(`${settings.sappUrl}/servicesys/Index/customerScore`, { platform_id, ftk }),
      roles,
      state: { label: '身份状态:', names: ['未认证', '认证中', '认证合格'] },
      hidesRoles: !(Number(is_send_score) > 0),
      buttons: [{ text: '发送消息', tap: write }],
      bar,
      link: hasRules ? { text: '评价规则', tap: () => notice(RULES, { title: '客户评价规则' }) } : undefined,
    }
  })

export const plannersCard = card({ roles: INVESTORS })
export const brokersCard = card({ roles: BROKERS, bar: 'blue' })
export const specialistsCard = card({ roles: INVESTORS, writesToAll: true, hasRules: true })
