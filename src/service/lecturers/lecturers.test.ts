/*
 * Plays the lecturer pages on a test phone: the centre with its standings and trainings, signing
 * up, the training's fee, and a film with its rating and comments. Replies are set per test and
 * some are swapped midway, to show what a page does when it asks again. The last table calls
 * `playerAddress` directly, without a page.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import { playerAddress } from './player_address'

const lecturer = 'html/common/service_system/lecturer/'

// Each row holds a reply, the words expected on the page and what a tap on the standing tells. An
// empty standing and a refused call read the same, and `is_lector` counts as number or text.
test.each([
  [{ data: '' }, '尚未申请点击讲师申请', '讲师介绍：'],
  [{ err_code: 1, msg: '系统繁忙' }, '尚未申请点击讲师申请', '讲师介绍：'],
  [
    { data: { is_exam: 0, is_lector: 0, create_time: '2026-03-16 10:00' } },
    '获得时间:2026-03-16意向讲师',
    '已获得讲师身份!',
  ],
  [{ data: { is_exam: 1, is_lector: 0 } }, '实习讲师', '已获得讲师身份!'],
  [{ data: { is_exam: 1, is_lector: '1' } }, '正式讲师', '已获得讲师身份!'],
])('a standing of %j reads %s', async (reply, words, told) => {
  const phone = testPhone({ replies: { getLectorStatus: reply } })
  const page = await phone.visit(`${lecturer}index`)
  expect(page.text).toContain(words)
  // Cuts the part to tap out of the expected words: 获得时间:2026-03-16意向讲师 gives 意向讲师, and the two
  // rows without a standing give 点击讲师申请.
  await page.tap(/\S{2}讲师$|点击讲师申请/.exec(words)?.[0] ?? '')
  expect(page.text + phone.dialogs.text).toContain(told)
})

test('no standing is told before it is known, and a lost one is asked for again', async () => {
  // A lost call differs from a refused one: the page must not claim that the member never applied,
  // but offer to retry.
  const phone = testPhone({ replies: { getLectorStatus: 'lost', getExamCertificate: { msg: '查询成功', data: [] } } })
  const page = await phone.visit(`${lecturer}index`)
  expect(page.text).not.toMatch(/尚未申请|点击讲师申请/)
  phone.replies.getLectorStatus = { data: '' }
  await page.tap('点击重试')
  expect(page.text).toContain('尚未申请')
  await page.tap('证书查看')
  expect(phone.dialogs.text).toContain('暂无证书')
})

// Without a training of their own the member sees both and lands on signing up. With one, only
// that is listed, and it leads to its progress.
test.each([
  ['', ['第1期', '第2期'], 'sign_up'],
  [{ id: 2, title: '第2期' }, ['第2期'], 'training'],
])('with %j as the own training, %j can be entered', async (my_train_data, titles, to) => {
  const train_data = [1, 2].map((id) => ({ id, title: `第${id}期` }))
  const replies = { getLectorStatus: { data: '', train_data, my_train_data }, getTrainDetail: { data: {} } }
  const phone = testPhone({ replies })
  const page = await phone.visit(`${lecturer}index`)
  expect(['第1期', '第2期'].filter((title) => page.has(`集训标题:${title}`))).toEqual(titles)
  await page.tap('进去集训')
  expect(phone.open.at(-1)).toBe(`html-common-service_system-lecturer-${to}`)
})

test('a fee that was paid with another app reads as paid when the member comes back', async () => {
  const training = { id: 2, title: '第2期', pay_status: 0 }
  // The reply hands out the `training` object itself, so changing `pay_status` below changes what
  // the next request gets.
  const phone = testPhone({ replies: { getTrainDetail: () => ({ data: training }) } })
  const page = await phone.visit(`${lecturer}training`, { data_id: 2 })
  expect(page.text).toContain('待缴费')
  training.pay_status = 1
  // The browser fires this event when a page is hidden or shown again; here it stands for the
  // return from the other app.
  document.dispatchEvent(new Event('visibilitychange'))
  await phone.pass()
  expect(page.text).not.toContain('待缴费')
})

test('who reads nothing about a training can sign up for it all the same', async () => {
  const phone = testPhone({
    replies: { getTrainDetail: { err_code: 1, msg: '系统繁忙' }, lectorApply: { msg: '报名成功' } },
  })
  // The opener must exist before the visit, as it is the page that the reload event is sent to.
  await phone.blankPage('centre')
  const page = await phone.visit(`${lecturer}sign_up`, { data_id: 3 }, { opener: 'centre' })
  // This first dialog is the refusal of the details. The second, after 报名, is the answer to
  // signing up, and the page closes once it is dismissed.
  await phone.dialogs.tap('知道了')
  await page.tap('报名')
  await phone.dialogs.tap('知道了')
  expect([phone.requests.at(-1)?.fields.id, page.isOpen]).toEqual(['3', false])
  expect(phone.events).toMatchObject([{ to: 'centre', event: 'reload' }])
})

test('a rating counts as full until a star is tapped', async () => {
  // The address in the markup has no scheme, so the frame is expected to get https. The score of
  // 3.5 shows as a filled width of 92px.
  const course = { id: 4, title: '先听再算', all_score: 3.5, content_url: '<iframe src="//player.test/4"></iframe>' }
  // The comment without a name is expected to be left out of the list.
  const comments = [
    { true_name: '', content: '匿名' },
    { true_name: '李强', content: '很实用' },
  ]
  const phone = testPhone({
    replies: {
      getVidorShow: { data: course },
      getComment: { data: comments },
      userScore: { err_code: 1, msg: '稍后再试' },
    },
  })
  const page = await phone.visit(`${lecturer}video_intro`, { detailsId: 4 })
  const filled = page.element.querySelector<HTMLElement>('.filled')
  expect([filled?.style.width, page.element.querySelector('iframe')?.src]).toEqual(['92px', 'https://player.test/4'])
  await page.tap('评论')
  expect([page.has('很实用'), page.has('匿名')]).toEqual([true, false])
  await page.type('发表评论……', '清楚')
  await page.tap('发送')
  await page.tap('3星')
  expect(page.text).toContain('3.0满意')
  await page.tap('发送')
  // `userScore` refuses both times, so the typed words must still be there for the second try. The
  // scores sent are 5.0 before a star is tapped and 3 after.
  const sent = phone.requests.filter(({ to }) => to.endsWith('userScore')).map(({ fields }) => fields)
  expect(sent).toMatchObject([
    { id: '4', score: '5.0', content: '清楚' },
    { score: '3', content: '清楚' },
  ])
})

// A bare address has no element with a `src`, so the text itself is tried. The `srcdoc` row takes
// the same path and fails, as its text doesn't start with http. The number 7 checks that a value
// other than text doesn't throw.
test.each([
  ['<iframe src="https://player.test/1" onload="alert(1)"></iframe>', 'https://player.test/1'],
  ['<video><source src="http://player.test/a.mp4"></video>', 'http://player.test/a.mp4'],
  ['https://player.test/2', 'https://player.test/2'],
  ['<iframe src="javascript:alert(1)"></iframe>', undefined],
  ['<iframe srcdoc="<script>alert(1)</script>"></iframe>', undefined],
  ['', undefined],
  [7 as unknown as string, undefined],
])('the player in %j is found at %s', (markup, address) => {
  expect(playerAddress(markup)).toBe(address)
})
