/*
 * Drives the creditors' pages on a simulated phone and checks what a member sees and what the
 * server is sent. Each test starts its own phone with replies named by call, visits a page by its
 * address, taps and types by visible text, then compares requests, toasts and open pages. A reply
 * is a fixed object, the word lost for a call that gets no answer, or a function where the answer
 * depends on the fields or changes during the test. Such functions read variables of the test,
 * which is how a later reading differs from the first.
 */
import { expect, test } from 'vitest'
import { type Replies, testPhone } from '../../testing'

const FOLDER = 'html/vbqw/legalPerson/creditor'
/**
 * Enough for tests that need no particular session; the one about a swallowed objection calls
 * testPhone itself, because it needs other things in the store.
 */
const start = (replies: Replies) => testPhone({ store: { vbqw_tk: 'T1', uuid: 'phone' }, replies })
/**
 * Gives the fields of the matching requests in the order sent: at(-1) is the latest, and an empty
 * array proves that nothing was sent.
 */
const sentTo = (phone: ReturnType<typeof start>, call: string) =>
  phone.requests.filter(({ to }) => to.endsWith(call)).map(({ fields }) => fields)
/**
 * Takes ids, not a count: people(2) is one person, 成员2 with 13800000002. Ids of one digit keep the
 * number at eleven digits.
 */
const people = (...ids: number[]) => ids.map((id) => ({ id, staff_name: `成员${id}`, mobile: `1380000000${id}` }))
const picture = () => new Blob(['1'], { type: 'image/png' })

// The columns are the err_code of the hub's reply, the pages that its four ways then open, in the
// order tapped, and whether the way to answer an objection is shown.
test.each<[number | 'lost', string[], boolean]>([
  [0, ['committee_member', 'invite_creditors', 'invite_shareholders', 'creditor_rights'], false],
  [1, [], false],
  ['lost', [], false],
  [2, ['invite_creditors', 'invite_shareholders'], true],
  [3, ['invite_creditors', 'invite_shareholders', 'creditor_rights'], false],
])('access level %s opens %j', async (level, opened, answers) => {
  const phone = start({
    'EnterpriseCreditor/index': level === 'lost' ? level : { err_code: level, msg: '没有' },
    '': {},
  })
  const hub = await phone.visit(`${FOLDER}/creditor/index`)
  expect(hub.has('异议处理')).toBe(answers)
  const found: string[] = []
  for (const way of ['委员会成员', '邀请成为债权人', '邀请成为股东', '债权债务明细']) {
    await hub.tap(way)
    // The first open page is the hub itself, so only what the tap has opened is collected.
    found.push(...phone.open.slice(1))
    // What was opened is closed again, or the next round would collect it a second time.
    for (const view of phone.phone.pages.all().slice(2)) phone.phone.pages.close(view, { isStill: true })
    await phone.pass(3500)
  }
  // These ids are spelled lehalPerson, as creditorsOwn in creditor.ts builds them, though the
  // addresses say legalPerson.
  expect(found).toEqual(opened.map((path) => `html-vbqw-lehalPerson-creditor-${path}`))
})

test('a claim that has been proved opens the ways that were closed', async () => {
  // Level 2 shows the way to answer an objection, as in the table above. The hub's reply reads
  // this variable anew at each call.
  let err_code = 2
  const phone = start({
    'EnterpriseCreditor/index': () => ({ err_code, msg: '您的债权存在异议' }),
    myCreditorInfo: { data: { is_doubt: 1 } },
    // Only the upload lifts the level to 0, so the last check fails unless the hub asks again
    // afterwards.
    addCreditorVoucher: () => {
      err_code = 0
      return { msg: '上传成功' }
    },
  })
  const hub = await phone.visit(`${FOLDER}/creditor/index`)
  await hub.tap('异议处理')
  const claim = phone.screen('html-vbqw-legalPerson-creditor-index')
  await claim.tap('凭证')
  // The pictures have to be on the device before the button is tapped that picks them.
  phone.device.pictures = [picture()]
  await claim.tap('上传凭证')
  await claim.tap('开始上传')
  expect(hub.has('异议处理')).toBe(false)
})

test('vouchers that stay are sent as files; new ones take the place of all', async () => {
  const voucher_url = ['upload/1.png', 'upload/2.png']
  const phone = start({
    'EnterpriseCreditor/myCreditorInfo': { data: { creditor_rights: '100.00', is_doubt: 0, voucher_url } },
    'upload/2.png': 'the picture',
    addCreditorVoucher: { err_code: 1, msg: '图片不清晰' },
  })
  const page = await phone.visit(`${FOLDER}/index`)
  await page.tap('凭证')
  // Nothing has been changed yet, so this tap must not send anything.
  await page.tap('开始上传')
  expect(sentTo(phone, 'addCreditorVoucher')).toEqual([])
  await page.tap('删除')
  await page.tap('开始上传')
  // Only files have a slash in their field name here: a kept voucher goes by its full address, a
  // new picture by a name that ends in .jpg.
  const names = () => Object.keys(sentTo(phone, 'addCreditorVoucher').at(-1)!).filter((name) => name.includes('/'))
  expect(names()).toEqual(['http://files.test/upload/2.png'])
  phone.device.pictures = [picture(), picture()]
  await page.tap('上传凭证')
  await page.tap('开始上传')
  // Two new pictures are sent and the kept upload/2.png is not among them. The server refuses
  // these uploads, which leaves the page open for the next step.
  expect(names()).toEqual(Array(2).fill(expect.stringMatching(/\.jpg$/)))
  expect(phone.toasts).toContain('图片不清晰')

  // names() is read once, before the loop, and gives two names, so 删除 is tapped twice. The upload
  // after it goes out without files, which also shows that deleting all is a change worth sending.
  for (const _ of names()) await page.tap('删除')
  await page.tap('开始上传')
  expect(names()).toEqual([])
})

test('who is ticked stays so across searches, and at most eight are recommended', async () => {
  const phone = start({
    creditorList: { data: people(1, 2, 3, 4, 5, 6, 7, 8, 9) },
    // Searching for 5 finds 成员5 and 成员3. The latter is ticked already, so ticking 成员5 makes three
    // and not four.
    getStaffByMobile: ({ mobile }) => ({ data: people(Number(mobile), 3) }),
    membersRecommend: { msg: '推荐成功' },
    myRecommend: {},
  })
  const page = await phone.visit(`${FOLDER}/recommended_credito`)
  await page.tap('确定(0)')
  expect(phone.toasts).toEqual(['最少推荐一位'])
  for (const id of [3, 1]) await page.tap(`成员${id}1380000000${id}`)
  await page.type('搜索', '5')
  await page.tap('成员513800000005')
  // The button is hit twice with no wait between; the single list of ids below shows that the
  // second hit sent nothing.
  page.target('确定(3)').click()
  await page.tap('确定(3)')
  // Skips the first field and takes the three ids after it. They arrive as 5, 3, 1, though they
  // were ticked as 3, 1, 5.
  const ids = sentTo(phone, 'membersRecommend').map((fields) => Object.values(fields).slice(1, 4))
  expect([ids, phone.open.at(-1)]).toEqual([[['5', '3', '1']], 'html-vbqw-legalPerson-creditor-my_recommended'])
})

test('a hundred candidates are invited at once; what was ticked is gone with the next search', async () => {
  // One more than the limit of 100, so that the cut and its toast both happen.
  const data = Array.from({ length: 101 }, (_, id) => ({ id, true_name: `甲${id}`, mobile: '' }))
  const phone = start({ getPreUser: { data }, creditorPushCreditor: { msg: '已邀请' } })
  const page = await phone.visit(`${FOLDER}/invite_creditors`)
  for (const { true_name } of data) page.target(true_name).click()
  await page.tap('一键邀请')
  // Each invited id travels in a field of its own whose name starts with data; counting those
  // fields counts the people.
  const count = () =>
    Object.keys(sentTo(phone, 'creditorPushCreditor').at(-1)!).filter((key) => key.startsWith('data')).length
  expect([count(), phone.toasts]).toEqual([100, ['最多推荐100位', '已邀请']])
  await page.type('请输入手机或电话号码', '甲')
  await page.tap('一键邀请')
  // The search drops the ticks, so the second invitation carries nobody. Numbers arrive as text:
  // type_id 2 is sent as '2'.
  expect([count(), sentTo(phone, 'getPreUser').at(-1)]).toMatchObject([0, { type_id: '2', name: '甲' }])
})

test('who has left the list since they were ticked is not invited again', async () => {
  // The lost call leaves open whether anybody was invited, so the list is asked for again and
  // ticks of people no longer in it must go.
  const phone = start({ getPreUser: { data: people(1, 2) }, creditorPushCreditor: 'lost' })
  const page = await phone.visit(`${FOLDER}/invite_creditors`)
  for (const name of ['成员1', '成员2']) page.target(name).click()
  phone.replies.getPreUser = { data: people(2) } // the first one was
  await page.tap('一键邀请')
  await phone.dialogs.tap('知道了')
  await page.tap('一键邀请')
  const sent = sentTo(phone, 'creditorPushCreditor').map(Object.values)
  // Picks the ids out of the other fields by their value: both people in the first call, only the
  // second person in the next.
  expect(sent.map((fields) => fields.filter((value) => /^[12]$/.test(value)))).toEqual([['1', '2'], ['2']])
})

test('the shareholders confirm the creditors whom they see', async () => {
  const all = { data: people(1, 2), stock_number: 7, sure_staff_ids: '4,5', is_btn: 1, is_btn_msg: '' }
  // A search finds nobody, while an empty one gives the whole list together with what the
  // confirmation has to send back.
  const phone = start({
    'EnterpriseCompanyCreditor/index': ({ search }) => (search ? { err_code: 1, msg: '没有找到' } : all),
    sure: { err_code: 0, msg: '确认成功' },
  })
  const page = await phone.visit(`${FOLDER}/member`)
  await page.type('请输入名字或者电话号码', '丁')
  page.element.querySelector('form')!.requestSubmit()
  await phone.pass()
  // With nobody shown there is nothing to confirm, so the button goes along with the rows.
  expect([phone.toasts, page.has('成员1'), page.has('确认债权人')]).toEqual([['没有找到'], false, false])
  await page.type('请输入名字或者电话号码', '')
  // Hit twice again. toMatchObject compares the length of arrays too, so a second request would
  // fail the check below.
  page.target('确认债权人').click()
  await page.tap('确认债权人')
  // What is sent are the reply's own stock_number and sure_staff_ids, not the ids 1 and 2 of the
  // rows.
  expect(sentTo(phone, 'sure')).toMatchObject([{ stock_number: '7', sure_staff_ids: '4,5' }])
})

test('a refused deletion is told, and can be tried again', async () => {
  let refusal = { err_code: 1, msg: '您没有该权限' }
  // A function, so that the refusal assigned later in the test is what the second try gets.
  const phone = start({ invitationShow: { data: people(1, 2) }, del: () => refusal })
  const page = await phone.visit(`${FOLDER}/invite_history`)
  const remove = async () => {
    await page.tap('删除')
    await phone.dialogs.tap('是')
  }
  await remove()
  expect([phone.toasts, page.has('成员1')]).toEqual([['您没有该权限'], true])
  refusal = { err_code: 0, msg: '删除成功' }
  await remove()
  expect([page.has('成员1'), page.has('成员2')]).toEqual([false, true])
})

test('whom the server knows already becomes a creditor by the second call', async () => {
  const phone = start({ invitation: { err_code: 3 }, YaoQingZQ: { err_code: 0 } })
  // A page to return to: the invitation has to close and tell its opener to refresh.
  await phone.visit('test', {}, { id: 'record' })
  const page = await phone.visit(`${FOLDER}/invite_member`, {}, { opener: 'record' })
  await page.type('请输入姓名', '李强')
  await page.type('请输入电话码号码', ' 13800000002 ')
  await page.tap('确认')
  const fields = { true_name: '李强', mobile: '13800000002' }
  // The err_code 3 of the first call leads to the second, which goes to another base with the same
  // fields. The spaces typed around the number are gone in both.
  expect(phone.requests).toMatchObject([
    { base: 'common_url', fields },
    { base: 'sappUrl', fields },
  ])
  expect([phone.open, phone.events.map(({ event }) => event)]).toEqual([['record'], ['refresh']])
})

// The columns are what the entry says, what the server adds, and whether a message and an
// objection are possible. One's own entry allows neither; an objection also needs a claim that is
// neither doubted nor confirmed.
test.each([
  [{ is_my: 1 }, {}, [false, false]],
  [{ is_my: 0, is_doubt: '0' }, { is_confirm: 0 }, [true, true]],
  [{ is_my: 0, is_doubt: '0' }, { is_confirm: 1 }, [true, false]],
  [{ is_my: 0, is_doubt: '1' }, {}, [true, false]],
])('the creditor %j can get a message, and be objected to, after %j', async (more, reply, expected) => {
  const phone = start({ 'EnterpriseCompanyCreditor/show': reply })
  const page = await phone.visit(`${FOLDER}/member_info`, { data: { ...people(1)[0], ...more } })
  expect(['消息发送', '对其有异议'].map(page.has)).toEqual(expected)
  // The first row has no is_doubt, hence the check with in before it is read.
  expect(page.text.includes('该债权人所持债权存在异议')).toBe('is_doubt' in more && more.is_doubt === '1')
})

test('a refused objection stays there as it was written', async () => {
  const refusal = { err_code: 1, msg: '您没有该权限' }
  const phone = start({ 'Creditor/show': {}, 'Creditor/index': {}, 'Creditor/create': refusal })
  const page = await phone.visit(`${FOLDER}/member_info`, { data: people(1)[0] })
  await page.tap('对其有异议')
  await page.type('请填写异议内容', '金额不符')
  await page.tap('提交')
  expect([phone.toasts, page.field('请填写异议内容').value]).toEqual([['您没有该权限'], '金额不符'])
})

test('an objection that the session swallowed has to be sent again', async () => {
  const store = { is_login: '1', public_tk: 'old', my_data: '{}' }
  // The objection is answered with 300, and the call for a new session is lost, so nothing has
  // been recorded and the page must stay open.
  const lost = { 'EnterpriseCompanyCreditor/create': { err_code: 300 }, 'NewLogin/initialData': 'lost' }
  const phone = testPhone({ store, replies: { 'EnterpriseCompanyCreditor/show': {}, ...lost } })
  const page = await phone.visit(`${FOLDER}/member_info`, { data: people(1)[0] })
  await page.tap('对其有异议')
  await page.tap('提交')
  expect([phone.toasts.at(-1), page.isOpen]).toEqual([expect.stringContaining('没有提交'), true])
})

test('the debts are voted on once, with a remark when they are uncertain', async () => {
  const debts = { res: 0, detail: '', creditor_rights: '100.00', data: { creditor_debt_img: Array(9).fill('a.png') } }
  const phone = start({
    getDebtInfo: () => debts,
    creditorRightsVote: ({ remark }) => {
      // Changes the very object that getDebtInfo returns, so the next reading already contains the
      // vote and its remark.
      Object.assign(debts, { res: 2, detail: remark })
      return { msg: '提交成功' }
    },
  })
  const page = await phone.visit(`${FOLDER}/creditor_rights`)
  // Of the nine pictures in the reply, seven get a button of their own.
  expect(page.buttons.filter((name) => name.startsWith('查看图片'))).toHaveLength(7)
  await page.tap('债权债务明细不确定')
  await page.type('请填写备注', '第三张不符')
  await page.tap('提交')
  expect(sentTo(phone, 'creditorRightsVote')).toMatchObject([{ vote: '2', remark: '第三张不符' }])
  expect([page.has('第三张不符'), page.has('不确定'), page.has('提交')]).toEqual([true, true, false])
})

// Nine seats in all keep the next steps open, however they are split: 8 + 1 or 9 + 0. Ten and two
// close them.
test.each([
  [8, 1, false],
  [9, 0, false],
  [9, 1, true],
  [2, 0, true],
])(
  'a committee of %i creditors and %i of the staff has its next steps closed: %s',
  async (creditors, staff, closed) => {
    // Ids run from 0 to count - 1, and a count of 0 gives an empty list. Creditors and staff
    // therefore share ids here.
    const seats = (count: number) => people(...Array(count).keys())
    const phone = start({ creditorMemberList: { data_zqr: seats(creditors), data_zg: seats(staff) } })
    const page = await phone.visit(`${FOLDER}/committee_member`)
    expect((page.target('债权人转股服务协议') as HTMLButtonElement).disabled).toBe(closed)
  },
)

test('whom nobody has voted for yet has no votes, whatever the server leaves out', async () => {
  // Null here, and left out altogether for the one worker, 成员2; both have to read as 0 votes.
  const seat = { ...people(1)[0], creditor_rights: null, sure_number: null }
  const phone = start({ creditorMemberList: { data_zqr: [seat], data_zg: people(2) } })
  const { text } = await phone.visit(`${FOLDER}/committee_member`)
  expect([text.match(/票数：0/g)?.length, /null|undefined/.test(text)]).toEqual([2, false])
})

test('the committee shows the votes as soon as a recommendation is confirmed', async () => {
  let data_zqr = people(1)
  const phone = start({
    creditorMemberList: () => ({ data_zqr }),
    myRecommend: { data: people(2) },
    memberSure: () => {
      data_zqr = people(1, 2)
      return { msg: '确认完成' }
    },
  })
  const committee = await phone.visit(`${FOLDER}/committee_member`, {}, { id: 'committee' })
  // Stands between the committee and the recommendations, so the committee has to be refreshed
  // although it didn't open the page that confirms.
  await phone.visit('test', {}, { id: 'picker', opener: 'committee' })
  const mine = await phone.visit(`${FOLDER}/my_recommended`, {}, { opener: 'picker' })
  await mine.tap('确认推荐')
  expect([mine.isOpen, committee.text.includes('成员2')]).toEqual([false, true])
})

test('the latest signature is sent, and none without one', async () => {
  const phone = start({ autograph: { msg: '已提交' } })
  const page = await phone.visit(`${FOLDER}/service_agreement_signa`)
  await page.tap('提交')
  for (const src of ['data:1', 'data:2']) await page.fire('addSignature', { src })
  await phone.pass(3500)
  await page.tap('提交')
  expect(phone.toasts).toEqual(['请签名后再提交', '已提交'])
  // One request in all: the tap without a signature sent nothing, the second signature replaced
  // the first, and no tk field goes along.
  expect(phone.requests.map(({ fields }) => [fields.data, fields.tk])).toEqual([['data:2', undefined]])
})
