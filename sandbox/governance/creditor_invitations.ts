/** How creditors, and those who confirm them, take others in. Who is invited accepts. */
import { type Call, type Calls, type Changes, refuse } from '../server/calls'
import { appoint } from '../world/companies/appointments'
import type { Company } from '../world/companies/companies'
import { applicantsAt, candidatesFor, invite } from '../world/companies/joining'
import type { Office } from '../world/companies/offices'
import { organIn } from '../world/companies/organs'
import { may } from '../world/companies/people'
import { findByMobile, type Member } from '../world/members'
import { asCandidate } from './names'

/** Once the named shareholders are complete, only hidden ones can join. */
const shareholderIn = (company: Company): Office =>
  organIn(company, 'shareholders').state === 'being formed' ? 'shareholder' : 'hidden shareholder'
/**
 * These are functions because the shareholder's office depends on the company's state at the
 * moment of the call. While the shareholders are being formed it is 'shareholder', afterwards
 * 'hidden shareholder'.
 */
const OFFICES = { creditor: (): Office => 'creditor', shareholder: shareholderIn }

const mayInvite = ({ person }: Call) => may(person, 'creditors', 'shareholders')

/**
 * The caller goes along to appoint as a fourth argument, which picking in boards.ts leaves out.
 */
const take = ({ person, company }: Call, member: Member, as: keyof typeof OFFICES) => {
  appoint(company, member, OFFICES[as](company), person)
  return { msg: '邀请成功' }
}

const takeAll = (as: keyof typeof OFFICES) => (call: Call) => {
  mayInvite(call)
  const { company, fields } = call
  const all = candidatesFor(company, OFFICES[as](company))
  // The field may be missing, a single value or a list: nothing gives [], "5" gives [5], and ["5",
  // "7"] gives [5, 7].
  const chosen = [fields.data ?? []].flat().map(Number)
  // Ids that belong to no candidate for this office drop out silently, and the call is refused if
  // none remain. The number in the answer counts who was found: three ids with one unknown report
  // 2.
  const members = all.filter((candidate) => chosen.includes(asCandidate(candidate).id)).map(({ member }) => member)
  if (!members.length) refuse('请选择邀请成员')
  for (const member of members) take(call, member, as)
  return { msg: `已邀请${members.length}位成员` }
}

/** Whoever has never heard of the company applies at once, unless somebody plays them. */
const takeByNumber = (as: keyof typeof OFFICES) => (call: Call) => {
  mayInvite(call)
  const { company, fields } = call
  const member = findByMobile(`${fields.mobile}`.trim())
  // The order matters: applicants are read after invite has run and returned nobody, so somebody
  // who applied during invite is found and taken in within the same call. If nobody matches, the
  // answer is just that a message was sent.
  const known = invite(company, fields.mobile) ?? applicantsAt(company).find((one) => one.member === member)
  return known ? take(call, known.member, as) : { msg: '邀请短信已发送' }
}

/**
 * For getPreUser a type_id of 2 means creditors, and anything else, a missing one included, means
 * shareholders. Name and mobile are joined with a line break so that a search can't match across
 * the end of one and the start of the other.
 */
export const calls: Calls = {
  'Invitation/getPreUser': ({ company, fields }) => ({
    data: candidatesFor(company, OFFICES[Number(fields.type_id) === 2 ? 'creditor' : 'shareholder'](company))
      .map(asCandidate)
      .map(({ id, true_name, mobile }) => ({ id, true_name, mobile }))
      .filter(({ true_name, mobile }) => `${true_name}\n${mobile}`.includes(fields.name?.trim() ?? '')),
  }),
  'Invitation/creditorPushCreditor': takeAll('creditor'),
  'Invitation/creditorPushShareholder': takeAll('shareholder'),
  'Invitation/mobilePushCreditor': takeByNumber('creditor'),
  'Invitation/mobilePushShareholder': takeByNumber('shareholder'),

  // Code 3 sends the app on to the second call.
  'EnterpriseCompanyCreditor/invitation': (call) => {
    mayInvite(call)
    const { company, fields } = call
    const member = findByMobile(`${fields.mobile}`.trim())
    // This has to come before takeByNumber, which would appoint at once whomever invite returns.
    // Here a known candidate is answered with code 3 and not yet appointed.
    if (candidatesFor(company, 'creditor').some((one) => one.member === member)) refuse('该成员已在企业中', 3)
    return takeByNumber('creditor')(call)
  },
  'BaseShareholder/YaoQingZQ': takeByNumber('creditor'),
}

/**
 * The handlers read mobile or data; true_name is listed but not used by them.
 */
export const changes: Changes = {
  'Invitation/creditorPushCreditor': 'data tk',
  'Invitation/creditorPushShareholder': 'data tk',
  'Invitation/mobilePushCreditor': 'true_name mobile tk',
  'Invitation/mobilePushShareholder': 'true_name mobile tk',
  'EnterpriseCompanyCreditor/invitation': 'true_name mobile tk',
  'BaseShareholder/YaoQingZQ': 'true_name mobile tk',
}
