/*
 * Drives the pages of a single meeting on a simulated phone: progress, signing in by code,
 * applying, sharing, joining a committee and rating. Most tests of a director's meeting build
 * their phone with `start`, which lays changes over one common record; those of roadshows and
 * launches set their own replies. Late and lost answers are played as well, to see what a page
 * does while it does not know how things stand.
 */
import { expect, test, vi } from 'vitest'
import { lateReply, type Replies, testPhone } from '../../testing'

const folder = 'html/common/meeting/meeting_now'
const ME = { true_name: '王芳', mobile: '13800000001', id_card: '330106199003071226' }
/**
 * The Swedish format gives "2026-12-20 18:00:00" in local time, the shape in which the server
 * writes dates. Negative days lie in the past.
 */
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toLocaleString('sv')
/**
 * An approved meeting six days ahead, for which the member has applied but not signed in. Its id
 * 17 and its director's 14 differ, so a test can tell which one was sent.
 */
const meeting = {
  id: 17,
  title: '春季路演',
  director_id: 14,
  status: 1,
  meet_start_date: inDays(6),
  sign_addr: '一楼',
  is_apply: 1,
  is_sign: 0,
  is_code: 0,
  is_materiel: 0,
  file_report: '',
}
/**
 * Both detail calls get the same record, so a test can open the page as a member or as the
 * director. Replies that a test passes in come later and replace these.
 */
const start = (more = {}, replies: Replies = {}) => {
  const data = { ...meeting, ...more }
  return testPhone({
    store: { my_data: JSON.stringify(ME) },
    replies: { getMeetShow: { data }, getMeetShowInfo: { data }, ...replies, '': { data: [] } },
  })
}

// The count is the step plus one: a meeting that is to come is at step 1, so two are done. A start
// that can't be read counts as under review, even when the meeting is approved.
test.each([
  ['is under review', { status: 0 }, '审核中', 1],
  ['is to come', { status: 1, meet_start_date: inDays(1) }, '审核通过', 2],
  ['has begun', { status: 1, meet_start_date: inDays(-1) }, '审核通过', 3],
  ['is over', { status: 2 }, '审核通过', 4],
  ['begins at a time that nobody can read', { status: 1, meet_start_date: '待定' }, '审核中', 1],
])('a meeting that %s has come this far', async (_what, more, first, count) => {
  const page = await start(more).visit(`${folder}/new_detail`, { _id: 17 })
  expect(page.has(first)).toBe(true)
  expect(page.element.querySelectorAll('.steps .done')).toHaveLength(count)
})

// Only what stands between the first and second colon is sent; without a colon that is an empty
// text.
test.each([
  ['sign:4711:17', '4711'],
  ['sign:4711', '4711'],
  ['a text without a colon', ''],
])('the code %j signs in with %j; after a refusal the member can scan again', async (data, code) => {
  const phone = start({}, { meetSign: { err_code: 1, msg: '签到码无效' } })
  const page = await phone.visit(`${folder}/new_detail`, { _id: 17, type: 0 })
  await page.fire('scaned', { data })
  expect(phone.requests.at(-1)).toMatchObject({ fields: { code } })
  expect(phone.toasts).toEqual(['签到码无效'])

  // The same code again: a refusal must not leave the page deaf to the next scan.
  phone.replies.meetSign = {}
  await page.fire('scaned', { data })
  // The panel shows just the ends of the phone and identity numbers, which come from the stored
  // member data.
  expect(page.text).toContain('签到人电话138****0001')
  expect(page.text).toContain('身份证330******1226')
  const asked = () => phone.requests.filter(({ to }) => to.endsWith('getMeetShowInfo')).length
  const before = asked()
  await page.tap('关闭')
  // Closing the panel reloads the page exactly once, so that it shows the meeting as signed in.
  expect(asked()).toBe(before + 1)
})

test('an application whose answer is lost shows as soon as the server tells of it', async () => {
  const phone = start({ is_apply: 0 }, { 'MczjDirectorConfirm/apply': 'lost' })
  const page = await phone.visit(`${folder}/new_detail`, { _id: 17, type: 0 })
  // The record changes before the tap, as if the application had reached the server and just its
  // answer got lost. The page finds out by asking how far the member is.
  phone.replies.getMeetShowInfo = { data: meeting }
  await page.tap('会议报名')
  expect(page.buttons).toContain('取消报名')
})

// Here `_id` is the director's number 14, while the card has to carry the meeting's, 17, which
// only the reply tells. Type 0 marks a director's meeting.
test('a director shares the meeting, not their own number, and has to pick pictures before they report it', async () => {
  const phone = start({ file_report: 'a.jpg' })
  const page = await phone.visit(`${folder}/new_detail`, { _id: 14, type: 1 })
  expect(page.buttons).not.toContain('会议报名')
  await page.tap('点此上传')
  expect(phone.dialogs.text).toContain('请先选择文件')
  expect(phone.requests.some(({ to }) => to.endsWith('fileReport'))).toBe(false)
  await phone.dialogs.tap('知道了')
  await page.tap('分享')
  const { extras } = phone.phone.pages.find('html-common-chat-forward')!
  expect(extras).toMatchObject({ msg: { content_type: 22, content: { type_id: 0, id: 17 } } })
})

test('nobody asks to join a committee before the page knows whose it is', async () => {
  const [late, answer] = lateReply()
  const phone = start({}, { getMeetShowInfo: late, applyMember: { msg: '申请成功' } })
  const page = await phone.visit(`${folder}/new_detail`, { _id: 17, type: 0 })
  // The director isn't known yet, so this tap must not even bring up the question.
  await page.tap('申请成为组员')
  expect(phone.dialogs.text).toBe('')
  answer({ data: meeting })
  await phone.pass()
  await page.tap('申请成为组员')
  await phone.dialogs.tap('确认')
  // The committee belongs to the director, so 14 is sent and not the meeting's 17.
  expect(phone.requests.at(-1)).toMatchObject({
    to: 'mczjapp/NewMczjDirectorConfirm/applyMember',
    fields: { id: '14' },
  })
})

/**
 * Ratings open only at status 3; the last row below has 2 and stays shut.
 */
const over = { meeting_status: 3, is_apply: 1 }
// The numbers given follow the order of `ASSESSMENTS`, from 1 on. With 1 and 2 rated, the survey
// as number 3 is still free; with 1 rated, the first is closed.
test.each([
  ['企业讲师授课评估', over, [], true],
  ['企业讲师授课评估', over, [{ type_id: 1 }], false],
  ['路演问卷调查', over, [{ type_id: 1 }, { type_id: 2 }], true],
  ['路演问卷调查', { ...over, meeting_status: 2 }, [], false],
])('%s of %j with %j already given: %s', async (kind, data, assess_data, may) => {
  const phone = testPhone({ replies: { 'JoinMeeting/show': { data: { data, assess_data } } } })
  const page = await phone.visit(`${folder}/detail`, { type_id: 2, meeting_id: 15, list_type: 1 })
  await page.tap(kind)
  expect((page.target('去评估') as HTMLButtonElement).disabled).toBe(!may)
})

// The end is meant in China's time. Tokyo is an hour ahead, so read as local time it would have
// passed at 17:00 there, and the first row would fail. While the phone's lag behind the server is
// unknown, the button stays usable even after the end.
test.each([
  ['2026-12-31T17:59+08:00', 0, true],
  ['2026-12-31T18:01+08:00', 0, false],
  ['2026-12-31T18:01+08:00', undefined, true],
])(
  'a phone in Japan can sign up until the server’s clock says 18:00: at %s, %s ms behind: %s',
  async (now, behind, may) => {
    // Zone, lag and clock are all set before the visit, since the page reads them as it draws.
    vi.stubEnv('TZ', 'Asia/Tokyo')
    const data = { is_apply: 0, apply_end_date: '2026-12-31 18:00:00' }
    const phone = testPhone({ replies: { 'JoinMeeting/show': { data } } })
    phone.device.behind = behind
    vi.setSystemTime(now)
    const page = await phone.visit(`${folder}/detail`, { type_id: 200, meeting_id: 18, list_type: 1 })
    expect((page.target('会议报名') as HTMLButtonElement).disabled).toBe(!may)
    vi.unstubAllEnvs()
  },
)

// Code 2 in answer to the application is what brings up the way to the ticket. The exchange needs
// a payment password, so a member without one is sent to set it first.
test('who lacks the ticket for a launch is led to it, past the payment password', async () => {
  const phone = testPhone({
    replies: {
      'JoinMeeting/show': { data: { is_apply: 0, apply_end_date: inDays(2) } },
      appMeetApply: { err_code: 2, msg: '您没有入场券' },
      passwordStart: { err_code: 1, msg: '未设置' },
    },
  })
  const page = await phone.visit(`${folder}/detail`, { type_id: 200, meeting_id: 18, list_type: 1 })
  await page.tap('扫码签到')
  // Signing in needs an application, and `is_apply` is still 0.
  expect(phone.toasts).toEqual(['会议报名成功后才能进行签到！'])
  await page.tap('会议报名')
  await phone.dialogs.tap('去兑换')
  expect(phone.dialogs.text).toContain('请先设置支付密码')
  await phone.dialogs.tap('确定')
  expect(phone.open.at(-1)).toBe('html-common-money-password-set_password')
})

test('the meeting hears of a rating also when its member goes back too early', async () => {
  const [late, answer] = lateReply()
  const phone = testPhone({ replies: { assess: late } })
  const page = await phone.visit(`${folder}/assess`, { type: 2, meeting_id: 15 })
  await page.tap('提交')
  phone.phone.back()
  // Going back is held up while the rating is on its way; otherwise the page would be gone before
  // it could tell its opener.
  expect(page.isOpen).toBe(true)
  answer({})
  await phone.pass()
  // Once the answer is in, the page closes by itself and its opener is told to reload.
  expect([page.isOpen, phone.events]).toEqual([false, [{ to: 'index', event: 'reload' }]])
})
