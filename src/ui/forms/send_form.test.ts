import { expect, test } from 'vitest'
import { nowhere } from '../../common/change'
import { testPhone } from '../../testing'
import { sendForm } from './send_form'

const url = 'http://vbqwdomain.test/Approval/add'

test('sends what was typed without the session, and each picture under its number', async () => {
  const phone = testPhone({ store: { public_tk: 'T1' }, replies: { 'Approval/add': { msg: '已提交' } } })
  const page = await phone.blankPage()
  phone.device.contents.set('_doc/1.jpg', new Blob(['1']))
  const picture = { path: '_doc/1.jpg', address: '', number: 3 }

  await sendForm(page, url, { tk: 'V' }, [picture], { changed: nowhere })
  await sendForm(page, url, { tk: 'V' }, [], { changed: nowhere })
  expect(phone.requests.map(({ fields }) => Object.keys(fields))).toEqual([['3', 'tk'], ['tk']])
})
