/** Tickets that members have, and get for coins. */
import { logo } from '../pictures/drawings'
import type { Calls, Changes } from '../server/calls'
import { checkPayment } from '../wallet/password'
import { grantCoins, purseOf } from '../world/coins'
import { meetingBy, stateOf } from '../world/meetings'
import type { Member } from '../world/members'
import { admit, checkFree, kindBy, type TicketKind, ticketKinds, ticketsOf } from '../world/tickets'

/** In coins. */
const PRICE = 100
/** As the lists of meetings tell them apart. */
const LAUNCH = { type_id: 200, type_name: '澜启APP发布会' }
/** On the first page of tickets. */
const SHOWN = 3

/**
 * Reads the meeting afresh at each call, so the member's own tickets, the list on offer and the
 * text of a payment follow the meeting as it now stands.
 */
function facts({ meeting_id }: TicketKind) {
  const { title, start_time, city, district, meet_addr, max_person } = meetingBy(meeting_id)
  return {
    title: `${title}入场券`,
    remark: '凭券参加发布会',
    logo: logo('澜'),
    meeting_time: start_time.slice(0, 10),
    scale: `${max_person}人`,
    address: `${city}${district}${meet_addr}`,
  }
}

/**
 * Cancelled counts as over: an unused ticket for a cancelled meeting gets is_use 2 in own.
 */
const isOver = ({ meeting_id }: TicketKind) => ['over', 'cancelled'].includes(stateOf(meetingBy(meeting_id)))

/**
 * The order in is_use matters. Signing in is asked first, so a ticket used at a meeting that has
 * since ended stays 1; 2 is left for those that ran out unused, and 0 for those still to be used.
 */
const own = (member: Member) =>
  ticketsOf(member).map(({ id, kind, create_time }) => ({
    ...facts(kind),
    ...LAUNCH,
    roll_id: id,
    create_time,
    detail_id: kind.meeting_id,
    is_use: meetingBy(kind.meeting_id).signedIn.includes(member.id) ? 1 : isOver(kind) ? 2 : 0,
  }))

const rolls = 'sappUrl/tavoapp/ConferenceEntranceRoll'

export const calls: Calls = {
  [`${rolls}/index`]: ({ member }) => {
    // The list is cut but the count is not: with five tickets, data has three rows and count is 5.
    const all = own(member)
    return { data: all.slice(0, SHOWN), count: all.length }
  },
  [`${rolls}/myAllRoll`]: ({ member }) => ({ data: own(member) }),
  [`${rolls}/allRoll`]: ({ member }) => ({
    data: ticketKinds.map((kind) => ({
      ...facts(kind),
      id: kind.id,
      scene: kind.scene,
      is_exist: Number(meetingBy(kind.meeting_id).admitted.includes(member.id)),
      is_overdue: Number(isOver(kind)),
    })),
  }),
  [`${rolls}/exchangeRoll`]: (call) => {
    // This and checkFree stand before any coins move, so a refusal by either costs the member
    // nothing. The call goes in whole; of its fields, only roll_id is read here.
    checkPayment(call)
    const { fields, member } = call
    const kind = kindBy(fields.roll_id)
    checkFree(member, kind)
    const { title } = facts(kind)
    // The amount carries a sign, so the function that gives coins also takes them: -100 here. It
    // comes before admit, so if it throws, the member gets no ticket.
    grantCoins(purseOf(member), -PRICE, '兑换入场券', { remark: title })
    admit(member, kind)
    return { msg: `兑换成功，获得${title}` }
  },
  'sappUrl/tavoapp/MyFunds/index': ({ member }) => ({ mc_coin: purseOf(member).usable }),
}

export const changes: Changes = {
  [`${rolls}/exchangeRoll`]: 'old_code need_code roll_id',
}
