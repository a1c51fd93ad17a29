/** How shareholders take others in, and out again. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { appoint, dismiss } from '../world/companies/appointments'
import { candidateBy, candidatesFor, invite } from '../world/companies/joining'
import { may, personIn } from '../world/companies/people'
import { type Stake, stakesOf } from '../world/companies/stakes'
import type { Member } from '../world/members'
import { asCandidate } from './names'
import { asShareholder } from './shareholders'

/**
 * From a stake's kind to the office that `appoint` and `dismiss` expect.
 */
const OFFICES = { named: 'shareholder', hidden: 'hidden shareholder' } as const

/**
 * Puts a known member into office. A `kind` from the caller wins over the form; without one, a
 * `stockholder_type` of "1" makes a hidden shareholder, and "0" or nothing a named one.
 */
function take({ person, company, fields }: Call, member: Member, kind?: Stake['kind']) {
  may(person, 'shareholders')
  const wanted = kind ?? (Number(fields.stockholder_type) ? 'hidden' : 'named')
  appoint(company, member, OFFICES[wanted], person)
  return { msg: '邀请成功' }
}

/** Whom the server knows by the number. The list of invited members hands over no candidate. */
const takeByNumber = (kind?: Stake['kind']) => (call: Call) => {
  // `take` checks the right as well, but only after `invite` has run. Without this check, somebody
  // without the right would have invited before being refused.
  may(call.person, 'shareholders')
  const known = invite(call.company, call.fields.mobile)
  return known ? take(call, known.member, kind) : { msg: '邀请已发送，对方申请进入企业后即可添加' }
}

/**
 * Lists the stakes of one kind that the person with the given id brought in. A missing id becomes
 * NaN, which equals nothing, so the list is empty.
 */
const invitedBy =
  (kind: Stake['kind']) =>
  ({ person, company, fields }: Call) => ({
    data: stakesOf(company, kind)
      .filter(({ invited_by }) => invited_by === Number(fields.id))
      .map((stake) => asShareholder(stake, person)),
  })

const remove =
  (kind: Stake['kind']) =>
  ({ person, company, fields }: Call) => {
    may(person, 'shareholders')
    // Ids of hidden stakes begin with "y", as `idOf` writes them: "y12" has to become "12" before
    // the person can be found.
    dismiss(personIn(company, `${fields.id}`.replace('y', '')), OFFICES[kind])
    return { msg: '删除成功' }
  }

export const calls: Calls = {
  'BaseShareholder/applyList': ({ company }) => ({ data: candidatesFor(company, 'shareholder').map(asCandidate) }),
  'BaseShareholder/hiddenShareholderList': ({ company }) => ({
    data: candidatesFor(company, 'hidden shareholder').map(asCandidate),
  }),
  'BaseShareholder/create': (call) => {
    const { fb_id, staff_id } = call.fields
    // Neither id, or both 0, means that a phone number was typed instead of a candidate picked.
    // `stockholder_type` then still decides the kind.
    if (!Number(fb_id) && !Number(staff_id)) return takeByNumber()(call)
    const isInside = Number(staff_id) > 0
    // `staff_id` goes before `fb_id` when both are given, and the flag tells `candidateBy` which
    // of the two it gets: `staff_id` "12" is looked up with 1, `fb_id` "7" with 0.
    return take(call, candidateBy(call.company, isInside ? staff_id : fb_id, isInside ? 1 : 0))
  },
  'BaseShareholder/creareHidden': (call) =>
    Number(call.fields.id)
      ? take(call, candidateBy(call.company, call.fields.id, call.fields.inside), 'hidden')
      : takeByNumber('hidden')(call),
  'BaseShareholder/YaoQing': takeByNumber(),
  'BaseShareholder/YmYaoQing': takeByNumber('hidden'),
  'BaseShareholder/invitation': ({ person, company, fields }) => {
    may(person, 'shareholders')
    // The reverse of `takeByNumber`: a number that is already known ends in a refusal here,
    // instead of leading on to an appointment.
    if (invite(company, fields.mobile)) refuse('该成员已在企业中，请继续填写邀请信息', 3)
    return { msg: '邀请已发送' }
  },

  'EnterpriseStokholderPush/getPushMember': invitedBy('named'),
  'EnterpriseHiddenShareholder/myHiddenShareholder': invitedBy('hidden'),
  'BaseShareholder/delete': remove('named'),
  'EnterpriseHiddenShareholder/delete': remove('hidden'),
}

/**
 * The fields of each call that changes something, separated by spaces. The calls that merely list
 * are left out.
 */
export const changes: Changes = {
  'BaseShareholder/create': 'true_name mobile stockholder_type fb_id staff_id tk',
  'BaseShareholder/creareHidden': 'true_name mobile stockholder_type id inside tk',
  'BaseShareholder/YaoQing': 'true_name mobile stockholder_type tk',
  'BaseShareholder/YmYaoQing': 'true_name mobile stockholder_type tk',
  'BaseShareholder/invitation': 'true_name mobile tk',
  'BaseShareholder/delete': 'id tk',
  'EnterpriseHiddenShareholder/delete': 'id tk',
}
