/*
 * Drives the real-name pages on a simulated phone whose server answers are set by each test. Most
 * cases start from `filled`, which opens the form over a page `settings` and enters name, document
 * number and resident area, so that the test has only the planner and the sending left. Checks
 * then read the requests, the dialogs and the stored `my_data`. Answers can be swapped through
 * `phone.replies` between two taps, which is how a lost call and its repeat are played.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const PAGE = 'html/common/realName/index'
const NUMBER = '330106199001010011'
const planner = { id: 46, true_name: '褚云舟', mobile: '13800000046' }
const store = { my_data: JSON.stringify({ id: 7, nick_name: '宁宁', is_real_name: '0' }) }

/**
 * Stops short of tapping 提交. The page `settings` is opened first and named as opener, so that a
 * test can see whether it closes too.
 */
async function filled(replies: object, path = PAGE, extras = {}) {
  // The caller's replies are spread last: `getPlanner: 'lost'` replaces the default answer, which
  // offers one planner.
  const phone = testPhone({ store, replies: { getPlanner: { data: [planner] }, ...replies } })
  await phone.blankPage('settings')
  const page = await phone.visit(path, extras, { opener: 'settings' })
  await page.type('请输入您的姓名', '周宁')
  await page.type('请输入您的证件号', NUMBER)
  await phone.pass(1)
  await page.tap('常驻地址')
  await page.tap('确认')
  return { phone, page }
}

test('a member names a planner, agrees and is verified; the page that asked for it closes as well', async () => {
  const replies = { getPlannerByName: { data: [planner] }, realName: { msg: '认证成功' } }
  const { phone, page } = await filled(replies)
  // The spaces in the name and the number are deliberate: the dialog below must show 褚云舟 and
  // 13800000046 without them.
  await page.type('请输入理财师姓名', ' 褚云舟')
  await page.type('请输入理财师电话', '138 0000 0046')
  await page.tap('提交')
  expect(phone.dialogs.text).toContain('理财师姓名：褚云舟 理财师电话：13800000046')
  await phone.dialogs.tap('确认')
  // Fields are compared as text, so the planner's numeric id 46 is expected as '46'.
  expect(phone.requests.at(-1)).toMatchObject({
    base: 'common_url',
    fields: {
      true_name: '周宁',
      id_card: NUMBER,
      id_card_type: '1',
      id: '46',
      area_number: expect.stringMatching(/^\d{6}$/),
    },
  })
  // Only `is_real_name` turns from '0' to '1' and `true_name` is added; the id and the nickname
  // must survive the update.
  expect(JSON.parse(phone.stored('my_data')!)).toEqual({
    id: 7,
    nick_name: '宁宁',
    is_real_name: '1',
    true_name: '周宁',
  })
  // An empty list means that `settings` has closed along with the form, while the message of
  // success still stands.
  expect([phone.open, phone.dialogs.text]).toEqual([[], expect.stringContaining('认证成功')])
})

test('a planner whom nobody knows is told', async () => {
  const { phone, page } = await filled({ getPlannerByName: { data: [] } })
  await page.type('请输入理财师姓名', '褚云舟')
  await page.type('请输入理财师电话', '13800000046')
  await page.tap('提交')
  expect(phone.dialogs.text).toContain('没有找到这位客服')
})

test('a member whom somebody serves names nobody, until the document changes', async () => {
  const { phone, page } = await filled({
    getPlanner: { err_code: 2, msg: '您已有专属客服' },
    realName: { err_code: 1 },
  })
  expect(phone.dialogs.text).toContain('您已有专属客服')
  await phone.dialogs.tap('知道了')
  // Looking up a field throws when there is none with that placeholder, which proves that the
  // planner's name can't be entered.
  expect(() => page.field('请输入理财师姓名')).toThrow()
  await page.tap('提交')
  expect(phone.requests.at(-1)?.to).toContain('PublicInfo/realName')
  await phone.dialogs.tap('知道了')

  // Without its first digit the number has 17 characters instead of 18. The planner's fields come
  // back empty, yet the count below stays at one, so the shortened number caused no second
  // `getPlanner`.
  await page.type('请输入您的证件号', NUMBER.slice(1))
  expect(page.field('请输入理财师姓名').value).toBe('')
  expect(phone.requests.filter(({ to }) => to.endsWith('getPlanner'))).toHaveLength(1)
})

test('a member whom somebody serves can send all the same when the word about that was lost at first', async () => {
  const { phone, page } = await filled({ getPlanner: 'lost', realName: { msg: '认证成功' } })
  const asked = () => phone.requests.filter(({ to }) => to.endsWith('getPlanner')).length
  await page.type('请输入您的姓名', '周宁宁') // no field but that of the number asks, and takes the keyboard away
  expect(asked()).toBe(1)
  await page.tap('提交')
  expect(phone.dialogs.text).not.toContain('请先填写客服信息')
  // The second tap on 提交 now learns that somebody serves the member, and sends `realName` once
  // that message is dismissed.
  phone.replies.getPlanner = { err_code: 2, msg: '您已有专属客服' }
  await page.tap('提交')
  await phone.dialogs.tap('知道了')
  expect(phone.requests.at(-1)?.to).toContain('PublicInfo/realName')
})

test('a planner whose profile led here is fetched, again if the first call was lost', async () => {
  const replies = { getPlannerByName: 'timeout' as object | string }
  const { phone, page } = await filled(replies, 'html/common/realName/new_real', { d: { ftk: 'F46' } })
  // The call made on opening has timed out by now, so the planner can only come from the one that
  // 提交 makes.
  phone.replies.getPlannerByName = { data: [planner] }
  await page.tap('提交')
  expect(phone.requests.at(-1)?.fields).toMatchObject({ ftk: 'F46' })
  expect([page.has('褚云舟'), phone.dialogs.text]).toEqual([true, expect.stringContaining('褚云舟')])
})

test('the resident area is asked about, sent and remembered; until a yes the choice stays', async () => {
  const phone = testPhone({ store, replies: { edit_live_area: { msg: '修改成功' } } })
  const page = await phone.visit('html/common/realName/edit_add')
  await page.tap('提交')
  await phone.dialogs.tap('知道了')
  await phone.pass(1)
  await page.tap('常驻地址')
  await page.tap('确认')
  // A refusal, a lost answer and a yes follow each other without the area being chosen again, so a
  // form that dropped it would fail here.
  for (const answer of [{ err_code: 1, msg: '3年内仅可修改一次' }, 'lost', { msg: '修改成功' }]) {
    phone.replies.edit_live_area = answer
    await page.tap('提交')
    // The answers bring up different dialogs, so whichever of these buttons is there gets tapped,
    // in this order.
    for (const button of ['确认', '再次提交', '知道了']) if (phone.dialogs.has(button)) await phone.dialogs.tap(button)
  }
  // The first request is read although the last one got the yes: the stored area must be the one
  // chosen at the start.
  const { fields, base } = phone.requests[0]
  expect(base).toBe('sappUrl3')
  expect(JSON.parse(phone.stored('my_data')!)).toMatchObject({ province: fields.province, district: fields.district })
  expect(page.isOpen).toBe(false)
})
