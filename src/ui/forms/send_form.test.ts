import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import { sendForm } from './send_form'

const url = 'http://vbqwdomain.test/Approval/add'

test('sends what was typed without the session, and each picture under its number', async () => {
  const phone = testPhone({ store: { public_tk: 'T1' }, replies: { 'Approval/add': { msg: '已提交' } } })
  const page = await phone.blankPage()
  phone.device.contents.set('_doc/1.jpg', new Blob(['1']))
  const picture = { path: '_doc/1.jpg', address: '', number: 3 }

  await sendForm(page, url, { tk: 'V' }, [picture], { needsPicture: true })
  await sendForm(page, url, { tk: 'V' }, [])
  expect(phone.requests.map(({ fields }) => Object.keys(fields))).toEqual([['3', 'tk'], ['tk']])
  await sendForm(page, url, { tk: 'V' }, [], { needsPicture: true })
  expect([phone.requests.length, phone.toasts]).toEqual([2, ['没有选择图片']])
})
