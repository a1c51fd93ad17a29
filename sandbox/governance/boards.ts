/** Board and supervisors: the shareholders pick their members, and confirm them until the organ is established. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { appoint, dismiss } from '../world/companies/appointments'
import { candidateBy, candidatesFor, invite } from '../world/companies/joining'
import { isIn, type LEVELS, levelOf, type Organ, officeAt } from '../world/companies/offices'
import { confirmOrgan, hasConfirmed, organIn } from '../world/companies/organs'
import { holdersOf, may, membersOf, type Person, personIn } from '../world/companies/people'
import { confirmedPercent } from '../world/companies/stakes'
import { asCandidate, asStaff } from './names'

/** Somebody in an organ; the office is a number from a list that the call has for its own. */
export const asMember = (person: Person, list: keyof typeof LEVELS) => ({
  ...asStaff(person),
  level: levelOf(person, list),
})

/** How members are picked for an organ: by whom the company knows, or by number. */
export const picking = (organ: Organ, list: keyof typeof LEVELS, mayPick: (person: Person) => void) => ({
  // Each entry pairs an id with is_inside, and add looks a candidate up by the same two values. An
  // empty list is answered with a refusal instead of empty data.
  getstaffs: ({ company }: Call) => {
    const known = candidatesFor(company, organ)
    if (!known.length) refuse('暂时没有可以用于选择的成员')
    return {
      data: known
        .map(asCandidate)
        .map(({ id, inside, true_name }) => ({ id, is_inside: inside, staff_name: true_name })),
    }
  },
  // The right to pick comes first, then the office, then the candidate. All three are settled
  // before appoint runs, so a refusal on the way leaves the organ as it was.
  add: ({ person, company, fields }: Call) => {
    mayPick(person)
    // The number counts in list, which need not have the organ's name: the executives are picked
    // with the organ 'executives' but the list 'olderExecutives'.
    const office = officeAt(list, fields.level) ?? refuse('请选择职位')
    appoint(company, candidateBy(company, fields.staff_id, fields.is_inside), office)
    return { msg: '邀请成功' }
  },
  directorSMS: ({ person, company, fields }: Call) => {
    mayPick(person)
    // When invite returns nobody, the message is the whole answer. Otherwise code 3 carries
    // staff_id and inside, which are what add needs to appoint that person in a second call.
    const known = invite(company, fields.mobile)
    if (!known) return { msg: '邀请短信已发送' }
    const { id: staff_id, inside } = asCandidate(known)
    return refuse('该成员已在企业中', 3, { data: { staff_id, inside } })
  },
})

/** Takes somebody's office in an organ away. */
export function takeOut(person: Person, organ: Organ) {
  // Each office is wrapped as if it were somebody's sole one, so that isIn tests it by itself. The
  // first match is taken: whoever has two offices in the organ loses one per call.
  const office = person.offices.find((held) => isIn({ offices: [held] }, organ)) ?? refuse('该成员不存在')
  dismiss(person, office)
  return { msg: '删除成功' }
}

/**
 * The organ's name also serves as the name of its list of offices. The other argument is the key
 * under which index reports that the organ is established, since the two controllers call it
 * differently.
 */
const board = (organ: 'board' | 'supervisors', finished: string) => ({
  ...picking(organ, organ, (person) => may(person, 'shareholders')),
  index: ({ person, company }: Call) => {
    // Once the organ is established, the finished key is 1 and click_finish is 0 for everybody.
    // Before that the finished key is 0, and click_finish is 1 for shareholders.
    const isEstablished = organIn(company, organ).state === 'established'
    return {
      data: membersOf(company, organ)
        .map((member) => asMember(member, organ))
        .sort((a, b) => b.level - a.level),
      [finished]: isEstablished ? 1 : 0,
      click_finish: !isEstablished && isIn(person, 'shareholders') ? 1 : 0,
      all_stock_percent: confirmedPercent(company, organ),
      conrim_people: holdersOf(company, 'shareholder')
        .filter((holder) => hasConfirmed(holder, organ))
        .map((holder) => asStaff(holder).staff_name)
        .join('、'),
    }
  },
  delete: ({ person, company, fields }: Call) => {
    may(person, 'shareholders')
    return takeOut(personIn(company, fields.id), organ)
  },
  finish: ({ person, company }: Call) => {
    // The state is read after this confirmation. The one that completes the organ is therefore
    // answered with 已成立, and an earlier one with 确认成功.
    confirmOrgan(person, organ)
    return { msg: organIn(company, organ).state === 'established' ? '已成立' : '确认成功' }
  },
})

/** `named('EnterpriseDirector', { index })` are the calls of one controller. */
export const named = (controller: string, actions: Calls): Calls =>
  Object.fromEntries(Object.entries(actions).map(([action, answer]) => [`${controller}/${action}`, answer]))

/**
 * Both controllers share one set of methods, so a change in board reaches directors and
 * supervisors alike. Further calls under the EnterpriseDirector prefix are in executives.ts.
 */
export const calls: Calls = {
  ...named('EnterpriseDirector', board('board', 'director_finish')),
  ...named('EnterpriseSupervisor', board('supervisors', 'supervisor_finish')),
}

/**
 * Calls that alter something, with their field names parted by spaces; index and getstaffs just
 * read and have no entry. A listed field need not be used: directorSMS names true_name, but
 * picking reads the mobile alone.
 */
export const changes: Changes = {
  'EnterpriseDirector/add': 'staff_id level is_inside tk',
  'EnterpriseDirector/directorSMS': 'true_name mobile tk',
  'EnterpriseDirector/delete': 'id tk',
  'EnterpriseDirector/finish': 'tk',
  'EnterpriseSupervisor/add': 'staff_id level is_inside tk',
  'EnterpriseSupervisor/directorSMS': 'true_name mobile tk',
  'EnterpriseSupervisor/delete': 'id tk',
  'EnterpriseSupervisor/finish': 'tk',
}
