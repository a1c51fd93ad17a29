/** Who runs a company: appointed by its board, or by the upper ones among them. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { appoint, dismiss } from '../world/companies/appointments'
import { applicantsAt, candidateBy, candidatesFor } from '../world/companies/joining'
import { isIn, levelOf } from '../world/companies/offices'
import { holdersOf, may, memberBehind, membersOf, type Person, peopleOf, personIn } from '../world/companies/people'
import { asMember, named, picking, takeOut } from './boards'
import { asCandidate, asStaff } from './names'

/** The company's executives, highest first. A list leaves out whoever has an office that it doesn't know. */
const executivesIn = ({ company }: Pick<Call, 'company'>, list: 'executives' | 'olderExecutives') =>
  membersOf(company, 'executives')
    .map((person) => asMember(person, list))
    .filter(({ level }) => level >= 0)
    .sort((a, b) => b.level - a.level)

/** On the older pages, whoever is more than a finance manager. */
const mayManage = (person: Person) => {
  // From level 2 up the office is enough. Anybody below, including those whose office the list
  // doesn't know, has to pass as a member of the board.
  if (levelOf(person, 'olderExecutives') < 2) may(person, 'board')
}

export const calls: Calls = {
  'EnterpriseDirector/executive': (call) => {
    const data = executivesIn(call, 'executives')
    return data.length ? { data } : refuse('暂无高管成员')
  },
  'EnterpriseDirector/staffList': ({ company }) => ({ data: candidatesFor(company, 'executives').map(asCandidate) }),
  // The call names no office: a company has one general manager.
  'EnterpriseDirector/choiceManager': ({ person, company, fields }) => {
    may(person, 'board')
    // Read before the appointment and kept for the answer. Asked again afterwards, it would find
    // the manager just appointed and report a deputy. The first one chosen becomes general
    // manager, and later ones become deputies while that office is held.
    const hasHead = holdersOf(company, 'general manager').length > 0
    appoint(company, candidateBy(company, fields.id, fields.inside), hasHead ? 'deputy manager' : 'general manager')
    return { msg: `已聘任为${hasHead ? '副经理' : '总经理'}` }
  },

  ...named('EnterpriseExecutive', {
    ...picking('executives', 'olderExecutives', mayManage),
    // deputy tells whether somebody is acting manager at present, the office that the deputy call
    // fills.
    index: (call) => ({
      data: executivesIn(call, 'executives'),
      deputy: holdersOf(call.company, 'acting manager').length ? 1 : 0,
    }),
    choiceDeputyList: ({ company }) => ({
      data: peopleOf(company)
        .filter((person) => !isIn(person, 'executives'))
        .map(asStaff),
    }),
    /** People who want to join become the company's staff. */
    auxiliary: ({ company }) => {
      // client_id is the member's own id, and invitation finds applicants by it.
      const data = applicantsAt(company).map((one) => ({ ...asCandidate(one), client_id: one.member.id }))
      return data.length ? { data } : refuse('暂无可邀请的人员')
    },
    invitation: ({ person, company, fields }) => {
      may(person, 'executives')
      // The ids come as one text: "12,15" is split into "12" and "15" and compared whole, so
      // member 1 isn't taken for 12. Ids without an application are passed over, and the call is
      // refused if none match.
      const chosen = applicantsAt(company).filter(({ member }) => fields.client_ids.split(',').includes(`${member.id}`))
      if (!chosen.length) refuse('请选择要邀请的人员')
      for (const { member } of chosen) appoint(company, member, 'staff')
      return { msg: '邀请成功' }
    },
    deputy: ({ person, company, fields }) => {
      may(person, 'executives')
      // The new one is looked up before anybody is dismissed, so an id that is refused leaves the
      // present acting manager in office.
      const chosen = memberBehind(personIn(company, fields.id))
      // Clears the office first so that it has one holder afterwards. Somebody who already holds
      // it is dismissed and appointed anew.
      for (const former of holdersOf(company, 'acting manager')) dismiss(former, 'acting manager')
      appoint(company, chosen, 'acting manager')
      return { msg: '设置成功' }
    },
  }),

  'website_url/EnterpriseExecutive/index': (call) => ({ data: executivesIn(call, 'olderExecutives') }),
  'website_url/EnterpriseExecutive/selfmessage': ({ person }) => ({ level: levelOf(person, 'olderExecutives') }),
  'website_url/EnterpriseExecutive/delete': ({ person, company, fields }) => {
    mayManage(person)
    // Takes away one executive office per call, as takeOut stops at the first it finds; offices in
    // other organs stay.
    return takeOut(personIn(company, fields.id), 'executives')
  },
}

/**
 * add and directorSMS come from picking and so have the same fields as those of the board. Its
 * getstaffs changes nothing and is not listed.
 */
export const changes: Changes = {
  'EnterpriseDirector/choiceManager': 'inside id tk',
  'EnterpriseExecutive/add': 'staff_id level is_inside tk',
  'EnterpriseExecutive/directorSMS': 'true_name mobile tk',
  'EnterpriseExecutive/invitation': 'client_ids tk',
  'EnterpriseExecutive/deputy': 'id tk',
  'website_url/EnterpriseExecutive/delete': 'id tk',
}
