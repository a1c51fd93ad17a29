/*
 * Sends six invitation calls as somebody of company 208 who is neither among its shareholders nor
 * its creditors. Each must be refused with `err_code` 1 and must leave the list of applicants as
 * long as it was. Both call tables are merged into one, so that a single `answer` can serve the
 * shareholder and the creditor calls.
 */
import { expect, test } from 'vitest'
import { answer } from '../server/answer'
import { companyBy } from '../world/companies/companies'
import { applicantsAt, candidatesFor } from '../world/companies/joining'
import { isIn } from '../world/companies/offices'
import { peopleOf } from '../world/companies/people'
import { settled } from '../world/members'
import { calls as creditors } from './creditor_invitations'
import { calls as shareholders } from './invitations'

const company = companyBy(208)
const worker = peopleOf(company).find((one) => !isIn(one, 'shareholders') && !isIn(one, 'creditors'))!
/**
 * Members who are neither candidates for creditor nor applicants here, so that a call which did
 * invite one would lengthen the list.
 */
const strangers = settled.filter(
  ({ id }) => ![...candidatesFor(company, 'creditor'), ...applicantsAt(company)].some(({ member }) => member.id === id),
)!

test.each([
  'sappUrl/vbqwapp/BaseShareholder/create',
  'sappUrl/vbqwapp/BaseShareholder/YaoQing',
  'sappUrl/vbqwapp/BaseShareholder/YaoQingZQ',
  'sappUrl/vbqwapp/Invitation/mobilePushCreditor',
  'sappUrl/vbqwapp/Invitation/mobilePushShareholder',
  'common_url/vbqwapp/EnterpriseCompanyCreditor/invitation',
])('%s invites nobody for who has no right to it', async (call) => {
  const before = applicantsAt(company).length
  // `pop` takes another number for every case, so no case depends on what an earlier one did with
  // its number.
  const fields = { tk: worker.tk, true_name: '某人', mobile: strangers.pop()!.mobile }
  const reply = await answer({ ...creditors, ...shareholders }, call, { fields, files: [], phone: 'test', origin: '' })
  expect(reply).toMatchObject({ err_code: 1, msg: '您没有该权限' })
  expect(applicantsAt(company)).toHaveLength(before)
})
