/** What members have bought, as the older list of purchases shows it. */
import { photo } from '../pictures/drawings'
import { type Calls, pageOf } from '../server/calls'
import { companyBy } from '../world/companies/companies'
import { meetings, stateOf } from '../world/meetings'
import type { Member } from '../world/members'
import { giftIn, type Purchase, purchases, sharesIn } from '../world/purchases'
import { grantsOf } from '../world/shares'

/** Shares that were paid for, and found to be. */
const boughtIn = (kind: Purchase['issue']['kind']) => (member: Member) =>
  purchases
    .filter(({ client_id, issue, state }) => client_id === member.id && issue.kind === kind && state === 'passed')
    .map((it) => ({
      id: it.id,
      project_name: it.issue.project_name,
      project_img: it.issue.project_img,
      pay_time: it.create_time,
      create_time: it.update_time,
      pay_stock_number: sharesIn(it),
      gift_stock_number: giftIn(it),
      pay_credential: it.pay_credential,
    }))

/** Preferred stock that has become a right to income. */
const converted = (member: Member) =>
  grantsOf(member, 'income right')
    .filter(({ source }) => source.startsWith('优先股转换'))
    .map(({ all_stock_number, company_id, give_time, id }) => ({
      id,
      project_name: `${companyBy(company_id).company_name}债转股`,
      project_img: photo(company_id),
      pay_time: give_time,
      create_time: give_time,
      pay_stock_number: all_stock_number,
      gift_stock_number: 0,
      pay_credential: '',
    }))

/** The roadshows that the member has been to. */
const tickets = (member: Member) =>
  meetings
    .filter((it) => it.kind === 'roadshow' && stateOf(it) === 'over' && it.signedIn.includes(member.id))
    .map(({ apply_time, company_id, create_time, title }, place, all) => {
      // The filter has already run, so place and all count the member's own tickets, not all
      // meetings: three tickets get the numbers 3, 2 and 1. This rests on meetings being listed
      // newest first. A later roadshow then joins at the front with the next number, and the older
      // tickets keep theirs.
      const { company_name, introduce } = companyBy(company_id)
      return {
        id: all.length - place, // the oldest is number 1
        project_name: `${title}入场券`,
        project_img: photo(company_id),
        uptime: create_time,
        pay_time: apply_time,
        create_time: apply_time,
        stock_price: '99.00',
        company_intro: `${introduce}本场路演由${company_name}主讲，内容包括企业介绍、产品展示、财务状况、融资计划和现场答疑。参会者可以与企业负责人当面交流，了解项目的进展和风险，并领取企业准备的资料。入场券一人一张，凭券在会场入口签到，过期作废，不退不换。请提前半小时到场，遵守会场秩序，未经许可不得录音录像。参会费用已包含茶歇和资料费，交通和住宿自理。如需发票，请在会后三个工作日内联系会务组办理。`,
      }
    })

/** By the number of their kind. */
const KINDS = [boughtIn('stock'), boughtIn('income right'), converted, tickets]
/**
 * Kinds count from 1 and the array from 0, so "3" finds converted at index 2. A kind of 0, 5 or no
 * number at all finds no function, and the optional call turns that into an empty list. The order
 * of KINDS is therefore part of what the app relies on.
 */
const allOf = (member: Member, kind: unknown) => KINDS[Number(kind) - 1]?.(member) ?? []

/**
 * The list names the kind in type, the single purchase in type_id. The kind is needed beside the
 * id because ids come from purchases, grants and counted tickets and may coincide. An unknown id
 * gives an empty list, not a refusal. The rows differ between kinds, so id is the one field that
 * the paging is typed with.
 */
export const calls: Calls = {
  'sappUrl/tavoapp/MyOrder/index': ({ fields, member }) => ({
    data: pageOf<{ id: number }>(allOf(member, fields.type), fields.page),
  }),
  'sappUrl/tavoapp/MyOrder/show': ({ fields, member }) => ({
    data: allOf(member, fields.type_id).filter(({ id }) => id === Number(fields.id)),
  }),
}
