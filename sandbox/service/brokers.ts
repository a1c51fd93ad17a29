/** Brokers, the managers who serve them, and the companies that they serve. */
import { between, someOf } from '../basics/draws'
import { sometimeSince } from '../basics/times'
import { profileOf } from '../enterprise/profiles'
import { type Call, type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { type Company, companies, isInMall } from '../world/companies/companies'
import { holdersOf } from '../world/companies/people'
import { hasPassed, resultOf } from '../world/exams'
import { type Member, memberById } from '../world/members'
import { below, holderOf, LEVELS, type Node, nodeBy, nodeOf, type Role } from '../world/tree'
import { isNamed, managersOf, takeOn } from './applications'

/** What brokers gave the manager who serves them, newest first. */
const scoresOf = (manager: Node) =>
  below(manager)
    .map((broker) => ({
      user_name: holderOf(broker).true_name,
      score: between(1, 5, broker.oid, 'score'),
      create_time: sometimeSince(broker.create_time, broker.oid, 'score'),
    }))
    .sort((a, b) => b.create_time.localeCompare(a.create_time))
/**
 * The mean to one decimal: 4, 5 and 5 give 140 / 3, rounded to 47, and so 4.7. Without scores it
 * is 0, as dividing by their number would give NaN.
 */
const meanOf = (scores: { score: number }[]) =>
  scores.length ? Math.round((10 * scores.reduce((sum, { score }) => sum + score, 0)) / scores.length) / 10 : 0

/**
 * Picks the three fields of a member that these lists show, so nothing else of the member goes out
 * with a row.
 */
const face = ({ avatar_img, mobile, true_name }: Member) => ({ avatar_img, mobile, true_name })

/**
 * `hy_client_id` is the node's `oid`, not the member's id. `applyAgent` and `partnerScore` take it
 * back to find the same manager again.
 */
const managerRow = (node: Node) => ({
  ...face(holderOf(node)),
  hy_client_id: node.oid,
  client_id: node.client_id,
  create_time: node.create_time,
  agent_level: LEVELS.indexOf(node.level),
  num: below(node).length,
  score: meanOf(scoresOf(node)),
})

/** The exam that makes somebody a junior broker. */
const EXAM = 3

const myInfo = ({ member }: Call) => {
  // The broker's role is required even of who is a manager or leader too. Those two are optional,
  // and each adds a card of its own when it is held.
  const broker = nodeOf(member, 'broker') ?? refuse('您还不是经纪人')
  const [manager, leader] = [nodeOf(member, 'manager'), nodeOf(member, 'fund raiser')]
  const result = resultOf(member, EXAM)
  // Without a leader's role the list is empty, and `leader_card` is then left out.
  const managers = leader ? below(leader) : []
  return {
    data: {
      my_info: face(member),
      agent_level: LEVELS.indexOf(broker.level),
      agent_card: {
        pay_status: `${Number(!!result?.isPaid)}`,
        pay_time: result?.create_time,
        is_past: Number(hasPassed(member, EXAM)),
        past_time: result?.create_time,
      },
      service_count: clientsOf(member).length,
      hy_client_id: (manager ?? broker).oid,
      ...(manager && { parenter_card: { create_time: manager.create_time, num: below(manager).length } }),
      ...(leader && {
        leader_card: {
          create_time: leader.create_time,
          jjr_count: managers.flatMap(below).length,
          jl_count: managers.length,
        },
      }),
    },
  }
}

/** By the number that the app has for them: the people of a manager 1, and of who leads managers 2 and 3. */
const SERVED: Record<string, [role: Role, people: (node: Node) => Node[]]> = {
  1: ['manager', below],
  2: ['fund raiser', (node) => below(node).flatMap(below)],
  3: ['fund raiser', below],
}

/** Those who look for companies themselves serve a dozen of the mall's members, others a few. */
export const servedBy = (key: string | number, count: number) =>
  someOf(companies.filter(isInMall), count, key, 'served')
/**
 * First the companies that name this broker, then drawn ones, six for each step of the level:
 * index 2 in `LEVELS` gives 12, index 0 none. The set drops a company that is in both lists, so
 * the count doesn't include it twice.
 */
const clientsOf = (member: Member) => {
  const broker = nodeOf(member, 'broker')
  // Whoever is no broker gets an empty list here rather than a refusal, so `serviceCompanyList`
  // answers them with a count of 0.
  if (!broker) return []
  const own = companies.filter((company) => company.broker === broker.oid)
  const others = servedBy(broker.oid, LEVELS.indexOf(broker.level) * 6)
  return [...new Set([...own, ...others])]
}

const clientRow = (company: Company) => {
  // A company may have no legal representative, which leaves `head` and `leader` undefined. The
  // contact is the profile's, or else the leader's real name, or else their nickname; `||` passes
  // over empty strings too.
  const [head] = holdersOf(company, 'legal representative')
  const leader = head && memberById(head.client_id)
  const { contact, contact_mobile } = profileOf(company)
  return {
    image_logo: company.image_logo,
    company_name: company.company_name,
    contact: contact || leader?.true_name || leader?.nick_name,
    contact_mobile: contact_mobile || leader?.mobile,
    is_my: Number(company.broker !== undefined || company.id % 2 === 1),
  }
}

const agent = 'sappUrl/vbhyapp/Agent'

export const calls: Calls = {
  // Members don't find themselves among the managers they could choose.
  [`${agent}/index`]: ({ member }) => ({
    data: managersOf('broker')
      .filter(({ client_id }) => client_id !== member.id)
      .map(managerRow),
  }),
  [`${agent}/applyAgent`]: ({ fields, member }) => {
    const isChosen = (node: Node) => node.oid === Number(fields.hy_client_id)
    // With type 1 the member has typed the manager's name and mobile, and both must match.
    // Otherwise the manager was picked from the list by `hy_client_id`. `takeOn` then refuses if
    // no manager fits or the member's present roles stand in the way.
    takeOn(member, 'broker', Number(fields.type) === 1 ? isNamed(fields) : isChosen)
    return { msg: '申请成功，您已成为实习经纪人' }
  },
  [`${agent}/myAgentPastInfo`]: myInfo,
  [`${agent}/agentOrPartnerInfo`]: ({ fields, member }) => {
    // The refusal has to come within this line, because an unknown type gives undefined, which
    // can't be taken apart into a pair.
    const [role, people] = SERVED[fields.type] ?? refuse('没有这类人员')
    const node = nodeOf(member, role) ?? refuse('您没有该身份')
    return { data: people(node).map(holderOf).map(face) }
  },
  [`${agent}/partnerScore`]: ({ fields }) => {
    // The mean is taken over all scores, and the rows are cut to a page afterwards, so the score
    // is the same on each page.
    const scores = scoresOf(nodeBy(fields.hy_client_id))
    return { data: { score: meanOf(scores), data: pageOf(scores, fields.page) } }
  },
  [`${agent}/serviceCompanyList`]: ({ fields, member }) => {
    // `count` is the number of all clients, not of those on the page.
    const clients = clientsOf(member)
    return { count: clients.length, is_my: fields.is_my, data: pageOf(clients, fields.page).map(clientRow) }
  },
}

/**
 * The key has to be the same as in `calls`. The value names the fields that the call reads,
 * separated by spaces.
 */
export const changes: Changes = {
  [`${agent}/applyAgent`]: 'type true_name mobile hy_client_id',
}
