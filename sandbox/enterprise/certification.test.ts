/*
 * Takes company 211 through a refused and then a passed certification with the calls that the app
 * makes, while `decide` plays the reviewer. The steps share the state of the world, so their order
 * counts: nothing can be handed in before the first review is sent back, and the second one is
 * opened by the successful `createCompany`.
 */
import { expect, test } from 'vitest'
import { answer } from '../server/answer'
import { keepUpload } from '../server/uploads'
import { companyBy } from '../world/companies/companies'
import { decide, reviews } from '../world/reviews'
import { calls } from './certification'
import { calls as profile, profileOf } from './profiles'

const ask = (call: string, fields = {}, count = 0) =>
  answer({ ...calls, ...profile }, `sappUrl/vbqwapp/BaseMyCompany/${call}`, {
    fields: { tk: 'T211001', ...fields },
    files: Array.from({ length: count }, (_, i) => keepUpload(`_doc/${i}.jpg`, `${i}.jpg`, Buffer.from('1'))),
    phone: 'test',
    origin: '',
  })
const load = async () => {
  const reply: object = await ask('initialization')
  return (reply as { data: Record<string, unknown> }).data
}
/**
 * Gives [is_verify, is_edit]. The first is a place in `STATES`, so [3, 0] is waiting and closed,
 * [2, 1] refused and open again.
 */
const state = async () => {
  const { is_edit, is_verify } = await load()
  return [is_verify, is_edit]
}
const waiting = () => reviews.find(({ title, facts }) => title === '企业认证' && facts.企业 === '杉序设计有限公司')

test('211 waits for its certification from the start, and can try again when it is sent back', async () => {
  expect(await state()).toEqual([3, 0])
  decide(waiting()?.id, '照片不清晰')
  expect(await state()).toEqual([2, 1])

  const data = await load()
  expect(await ask('createCompany', data, 4)).toMatchObject({ err_code: 1, msg: '请选择图片！' })
  expect(await ask('createCompany', { ...data, tel: '0571-81112222' }, 5)).toMatchObject({ err_code: 0 })
  expect(await ask('createCompany', data, 5)).toMatchObject({ err_code: 1 })
  decide(waiting()?.id)
  expect(await state()).toEqual([1, 0])
  expect(profileOf(companyBy(211))).toMatchObject({
    tel: '0571-81112222',
    licence_img: expect.stringMatching(/^upload/),
  })
})
