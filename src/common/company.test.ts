/*
 * Sends company calls from a blank page of a simulated phone and compares the recorded requests
 * with what the call's options ask for. Later tests follow the stored company token through an
 * ended session and a switch of company, which also decides what pages stay open.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../testing'
import { nowhere } from './change'
import { askCompany, changeCompany, chooseCompany } from './company'

const store = { vbqw_tk: 'T1', public_tk: 'S' }

test.each([
  [{}, 'sappUrl', { tk: 'T1', p: '1', public_tk: 'S' }],
  [{ base: 'common_url' }, 'common_url', { tk: 'T1' }],
  [{ base: 'vbqwDomain', token: 'address' }, 'vbqwDomain', { tk: 'T1' }],
  [{ base: 'website_url', token: 'address', method: 'GET', bare: true }, 'website_url', { tk: 'T1', p: '1' }],
  [{ token: 'none' }, 'sappUrl', { p: '1' }],
] as const)('a call for the chosen company with %j', async (how, base, fields) => {
  const phone = testPhone({ store, replies: { 'BaseStaff/index': { data: [7] } } })
  const reply = await askCompany(await phone.blankPage(), 'BaseStaff/index', { p: 1 }, how)
  expect(reply?.data).toEqual([7])
  expect(phone.requests).toEqual([{ to: 'BaseStaff/index', base, fields: expect.objectContaining(fields) }])
  // The match above lets extra fields pass, so a missing `tk` needs its own check. With 'address'
  // it still counts as present, because the recorded fields include a token sent in the address.
  expect('tk' in phone.requests[0].fields).toBe(!('token' in how) || how.token !== 'none')
})

test('what has files names the company and the phone, not the session', async () => {
  const phone = testPhone({ store, replies: { 'BaseStaff/add': {} } })
  // An empty list is still truthy, so this takes the branch for files, which adds `uuid` and sends
  // no `public_tk`.
  await changeCompany(await phone.blankPage(), 'BaseStaff/add', { name: '甲' }, { files: [], changed: nowhere })
  expect(phone.requests[0].fields).toEqual({ tk: 'T1', name: '甲', uuid: 'test-device' })
})

test('after the server has ended a session nobody acts for the company until the member is back', async () => {
  const phone = testPhone({ store, replies: { '': { err_code: 100, msg: '请重新登录' } } })
  const page = await phone.blankPage()
  await askCompany(page, 'BaseMyCompany/index')
  await askCompany(page, 'BaseMyCompany/index')
  // Although `files` is given, `public_tk` is sent: `vbqw_tk` is still stored but no longer handed
  // out, so `changeCompany` sets `bare` to false.
  await changeCompany(page, 'BaseMyCompany/update', {}, { token: 'address', files: [], changed: nowhere })
  expect(phone.requests.map(({ fields: { public_tk, tk } }) => [public_tk, tk])).toEqual([
    ['S', 'T1'],
    ['', ''],
    ['', undefined],
  ])
  await phone.pass()
  expect([phone.open.at(-1), phone.stored('vbqw_tk')]).toEqual(['html-common-login-login', 'T1'])
  // The company's token outlived the session, so a new `public_tk` alone brings T1 back into the
  // calls.
  phone.phone.store.set('public_tk', 'S2')
  await askCompany(page, 'BaseMyCompany/index')
  expect(phone.requests.at(-1)?.fields.tk).toBe('T1')
})

test('another company closes the pages of the former one, hidden ones too; the same one keeps them', async () => {
  const phone = testPhone({ store, replies: { '': { data: [] } } })
  const open = async () => {
    await phone.visit('html/vbqw/legalPerson/meeting/meetingList')
    const [hidden] = phone.phone.pages.all().slice(-1)
    phone.phone.pages.hide(hidden)
    await phone.visit('html/common/notice/list')
  }
  await open()
  chooseCompany({ tk: 'T1', name: '甲', img: '' })
  // T1 was chosen already, so nothing closes, and the hidden page counts here too.
  expect(phone.open).toHaveLength(2)
  chooseCompany({ tk: 'T2', name: '乙', img: 'b.png' })
  expect(phone.open).toEqual(['html-common-notice-list'])
  expect(['tk', 'company_name', 'company_img'].map((key) => phone.stored(`vbqw_${key}`))).toEqual(['T2', '乙', 'b.png'])
})
