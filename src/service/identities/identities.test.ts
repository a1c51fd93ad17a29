/*
 * Runs the role cards, the lists behind them and the certificate page on a test phone that answers
 * from a table of replies. Each test visits a page, taps through it and then checks its text, the
 * requests sent or the extras of the page that opened. The keys of `replies` are the last part of
 * a call's address.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const system = 'html/common/service_system/'
const service = 'html/common/customer_service/'
/**
 * The count repeats the oid, so the number in an entry's brackets also tells which slot it came
 * from.
 */
const held = (oid: number, change: object = {}) => ({
  id: 1,
  oid,
  count: oid,
  level: 2,
  ctime: '2024-03-12',
  ...change,
})

test('a planner sees their stars and roles, each leading to those one step below', async () => {
  // `id1` and `id3` both have the id 0, yet only the first is expected on the page, because its
  // card has `isAlways`. The level 9 of `id5` must not show, as that card has no standing.
  const identify = { id1: { id: 0, ctime: '2023-01-01' }, id2: held(12), id3: { id: 0 }, id5: held(15, { level: 9 }) }
  const phone = testPhone({ replies: { customerScore: { data: 3.2, identify }, subordinate: { data: [] } } })
  const page = await phone.visit(`${system}im_supports`)
  expect(phone.requests[0].fields.platform_id).toBe('1')
  expect(page.target('4星')).toBeTruthy()
  expect(page.text).toContain(
    '投资人：意向2023-01-01理财师：中级2024-03-12客户数量(12)委员2024-03-12客户数量(15)任命书',
  )
  await page.tap('客户数量(15)')
  const list = phone.phone.pages.find('html-common-service_system-c_member')
  // The slot is `id5` but the type is 4, the role one step below.
  expect(list?.extras).toEqual({ type: 4, platform_id: 1, oid: 15 })
  expect(phone.screen('html-common-service_system-c_member').text).toContain('发起人名单')
})

test('both lists of brokers differ in whose they are', async () => {
  // The counts 19, 20 and 9 all differ, so an entry that took the wrong one would not be found by
  // its text.
  const identify = {
    id1: { level: 0, c_time: '2024-03-12' },
    id2: held(19),
    id3: held(20, { jjr_count: 9 }),
  }
  const phone = testPhone({ replies: { jjr_service: { identify }, jjr_subordinate: { data: [] } } })
  for (const [entry, extras] of [
    ['经纪人数量(19)', { type: 2, platform_id: 2, oid: 19, is_depart: 0 }],
    ['经纪人数量(9)', { type: 2, platform_id: 2, oid: 20, is_depart: 1 }],
  ] as const) {
    const page = await phone.visit(`${service}jjr_service`, { type: 2 })
    await page.tap(entry)
    const list = phone.phone.pages.find('html-common-customer_service-jjr_subordinate')!
    expect(list.extras).toEqual(extras)
    // Both rounds open a list of the same name, so the first is closed before the second is looked
    // up.
    phone.phone.pages.close(list)
    await phone.pass(1000)
  }
})

test.each([
  [2, '已缴费(中级)'],
  [3, '已缴费'],
])('in a list of type %i the fee reads %s', async (type, fee) => {
  // The same person serves both rows: `sl` 2 reads as 中级 in the list of type 2 alone, and the
  // seconds of the time are cut off.
  const someone = { true_name: '陆青禾', mobile: '13800000012', st: 1, sl: 2, create_time: '2024-03-12 10:20:30' }
  const phone = testPhone({ replies: { subordinate: { data: [someone] } } })
  const page = await phone.visit(`${system}c_member`, { type, platform_id: 1, oid: 13 })
  expect(page.text).toContain(`陆青禾13800000012${fee}时间：2024-03-12 10:20没有更多数据了`)
  expect(page.target('13800000012').getAttribute('href')).toBe('tel:13800000012')
})

test('a certificate goes into the gallery; who has none reads why', async () => {
  const phone = testPhone({ replies: { rms: { data: '/rms/1.jpg' }, '1.jpg': 'content' } })
  const page = await phone.visit(`${system}certificate`)
  expect(page.target('任命书').closest('main') ?? page.element.querySelector('img')).toBeTruthy()
  await page.tap('保存')
  await phone.pass(100)
  expect(phone.toasts.join()).toContain('已保存至相册')
  // The error event plays a picture that fails to load: retrying is then offered and saving is
  // not.
  page.element.querySelector('img')!.dispatchEvent(new Event('error'))
  await phone.pass()
  expect([page.has('点击重试'), page.has('保存')]).toEqual([true, false])

  phone.replies.rms = { err_code: 1, msg: '您还没有任命书' }
  // An id of its own opens a second certificate page beside the first, now with the refusal as its
  // reply.
  const refused = await phone.visit(`${system}certificate`, {}, { id: 'other' })
  expect([phone.dialogs.text.includes('您还没有任命书'), refused.has('保存')]).toEqual([true, false])
  await phone.dialogs.tap('知道了')
  expect(refused.isOpen).toBe(false)
})
