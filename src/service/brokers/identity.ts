/** What a member is among the brokers, and whom they serve there. */
import { ref } from 'vue'
import { silent } from '../../common/change'
import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesOf, recordIn } from '../../common/server/reply'
import { orDash } from '../../common/text/amounts'
import { LEVELS } from '../../org/tree/roles'
import { recordPage } from '../../ui/details/record_page'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'
import { line } from '../../ui/look/rows'
import { type Person, person } from '../../ui/people/person'
import { agentCall, agentPage } from './agent_call'

/**
 * Codes and counts may come as a number or as text, so the code below converts them before it
 * compares: 1 and "1" have to mean the same.
 */
type Count = number | string

interface Identity {
  my_info?: Person
  agent_level?: Count
  agent_card?: { pay_status?: Count; pay_time?: string; is_past?: Count; past_time?: string }
  /** Companies that they serve. */
  service_count?: Count
  hy_client_id?: Count
  /** Of a manager. */
  parenter_card?: { create_time?: string; num?: Count }
  /** Of who leads managers. */
  leader_card?: { create_time?: string; jjr_count?: Count; jl_count?: Count }
}

/** Before there is an answer: a manager's part shows already, empty. */
const UNKNOWN: Identity = { parenter_card: {} }

export const identity = recordPage<Identity>(({ ask, openPage, toast }) => ({
  title: '我的信息',
  load: () => ask(agentCall('myAgentPastInfo')),
  refused: silent,
  blank: UNKNOWN,
  head: ({ my_info }) => ({ value: my_info?.true_name, picture: pictureUrl(my_info?.avatar_img) }),
  // Runs on `UNKNOWN` too, so each field may be missing. A level of null becomes -1, because
  // `Number(null)` is 0 and would show the first level for somebody who has none.
  blocks({ agent_card, agent_level, hy_client_id, leader_card, parenter_card, service_count }) {
    /** `type`: brokers whom a manager serves 1, brokers 2 and managers 3 of who leads managers. */
    const served = (label: string, type: number, count?: Count) =>
      line(label, `${orDash(count)}人`, {
        // A missing count becomes NaN, which isn't >= 1, so it ends in the toast just as 0 does.
        // With "3" the list opens, and `servedPeople` reads `datas` back as the fields of its
        // request.
        tap: () =>
          Number(count) >= 1
            ? openPage(agentPage('service_broker'), { datas: { type, hy_client_id } })
            : toast('没有服务的人'),
      })
    // Without a record the `&&` below leaves a falsy entry in place of the block.
    const [manager, leader] = [recordIn(parenter_card), recordIn(leader_card)]
    // Compared as text: 1 and "1" are paid, while a missing card gives "undefined" and so counts
    // as unpaid.
    const isPaid = `${agent_card?.pay_status}` === '1'
    const isPast = Number(agent_card?.is_past) === 1
    return [
      {
        heading: '经纪人身份',
        lines: [
          line('级别', LEVELS[Number(agent_level ?? -1)]),
          line('交费状态', isPaid ? '已缴费' : '未缴费'),
          isPaid && line('交费时间', agent_card?.pay_time),
          line('考试状态', isPast ? '已通过' : '尚未通过'),
          isPast && line('考试时间', agent_card?.past_time),
          line('服务企业数', `${orDash(service_count)}家`, {
            tap: () => openPage(agentPage('service_firm'), { is_my: 1 }),
          }),
        ],
      },
      manager && {
        heading: '经理身份',
        lines: [
          line('身份获得时间', manager.create_time),
          served('服务经纪人人数', 1, manager.num),
          line('客户评分', '查看', { tap: () => openPage(agentPage('evaluation_details'), { hy_client_id }) }),
        ],
      },
      leader && {
        heading: '领筹人身份',
        lines: [
          line('身份获得时间', leader.create_time),
          served('服务经纪人人数', 2, leader.jjr_count),
          served('服务经理人数', 3, leader.jl_count),
        ],
      },
    ]
  },
}))

export const servedPeople = listPage<Person>(({ ask, extras }) => {
  // Undefined until a first answer succeeds, which keeps "not known yet" apart from a true 0.
  const count = ref<number>()
  return {
    title: '服务经纪人',
    async ask() {
      const reply = await ask(agentCall('agentOrPartnerInfo'), { ...extras<{ datas: object }>().datas })
      // Counts the entries of this one reply, so the number is right only while a reply brings the
      // whole list. After a refusal the earlier count stays.
      if (reply?.ok) count.value = entriesOf(reply.data).length
      return reply
    },
    fullPage: Number.POSITIVE_INFINITY,
    says: refusals,
    // Compared with undefined, not tested for truth, so that an empty list still says 0人.
    above: () => [count.value !== undefined && `服务人数: ${count.value}人`],
    row: (it) => person(it),
    foot: { end: '', empty: refusalOr('没有服务的人') },
  }
})
