/*
 * Checks that lists stay readable when somebody they mention has left company 208. A creditor
 * recommends a deputy manager, who is then dismissed and removed. Afterwards the recommendations
 * come back empty without an error, while the meeting still shows the same `staff_id` among those
 * who won't come.
 */
import { expect, test } from 'vitest'
import { answer } from '../server/answer'
import { dismiss, remove } from '../world/companies/appointments'
import { companyBy } from '../world/companies/companies'
import { holdersOf } from '../world/companies/people'
import { calls as committee } from './creditors_committee'
import { calls as meetings } from './meetings'

test('whoever leaves a company leaves its lists readable', async () => {
  const company = companyBy(208)
  const [creditor] = holdersOf(company, 'creditor')
  const [manager] = holdersOf(company, 'deputy manager')
  const ask = (name: string, more = {}) => {
    const fields = { tk: creditor.tk, ...more }
    return answer({ ...committee, ...meetings }, name, { fields, files: [], phone: '', origin: '' })
  }
  const recommended = () => ask('sappUrl/vbqwapp/EnterpriseCreditor/myRecommend')
  // 208 * 1000 + 3 * 10 + 0: the executives' meeting that is still to come, the kind that is set
  // up with somebody absent.
  const meeting = () => ask('sappUrl/vbqwapp/EnterpriseMeetingList/show', { id: 208030 })
  const { staff_id } = manager
  const absent = { err_code: 0, apply_data: [{ staff_id }] }

  await ask('sappUrl/vbqwapp/EnterpriseCreditor/worker', { staff_id })
  expect([await recommended(), await meeting()]).toMatchObject([{ data: [{ id: staff_id }] }, absent])
  dismiss(manager, 'deputy manager')
  remove(manager)
  expect([await recommended(), await meeting()]).toMatchObject([{ err_code: 0, data: [] }, absent])
})
