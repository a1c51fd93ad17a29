/*
 * Tries the coin grab on a pretend phone: `testPhone` takes canned replies by address, `visit`
 * opens a page, `tap` presses what bears a text, and `pass` lets time go by so that timers and
 * pending answers come through. The tests follow a grab from its countdown to its result, with
 * answers that are late, lost or refused, then the list of winners and the pages of the web host.
 * Replies can be exchanged in `phone.replies` during a test.
 */
import { expect, test } from 'vitest'
import { lateReply, testPhone } from '../../testing'
import { ownPictures } from './pictures'
import { leftText } from './time_to_grab'

const page = (name: string) => `html/common/mcb/${name}`

// 90,060,000 ms is one day, one hour and one minute. The seconds stay although they are 0, while a
// day or minute of 0 is left out.
test.each([
  [90_060_000, '还有1天1时1分0秒'],
  [3_600_000, '还有1时0秒'],
  [58_000, '还有58秒'],
])('%s ms are "%s"', (ms, text) => expect(leftText(ms)).toBe(text))

const soon = {
  err_code: 2,
  msg: '元旦抢币准时开始',
  data: {
    live_url: 'javascript:alert(1)',
    time_type: 1,
    now_time: '2026-12-31 12:00:00',
    start_time: '2026-12-31 12:00:03',
  },
}

test('the page counts down, and says when it begins', async () => {
  const phone = testPhone({ replies: { 'PublicRobMcb/index': soon } })
  const grab = await phone.visit(page('index'))
  await grab.tap('知道了')
  // Three seconds lie between the two server times; after one of them 2 are left.
  await phone.pass(1000)
  expect(grab.has('还有2秒')).toBe(true)
  // Now 0 ms are left, below the 100 at which `useTimeToGrab` empties the text and calls `ended`.
  await phone.pass(2000)
  expect([grab.text.includes('来了老弟，开抢吧'), grab.text.includes('还有')]).toEqual([true, false])
  await grab.tap('知道了')
  await grab.tap('直播')
  const live = phone.screen('html-common-mcb-live').element
  expect([live.textContent, live.querySelector('iframe')]).toEqual(['直播没有这个网页', null])
})

// The first row has good times but `time_type` 0; the second has a start that isn't a date, so the
// difference is NaN and `start` returns before it counts.
test.each([
  ['index', {}, { data: { ...soon.data, time_type: 0 } }],
  ['index', {}, { data: { ...soon.data, start_time: 'bald' } }],
])('%s starts no countdown without a time', async (name, extras, change) => {
  const phone = testPhone({ replies: { 'PublicRobMcb/index': { ...soon, ...change } } })
  const grab = await phone.visit(page(name), extras)
  await phone.pass(5000)
  expect(grab.text).not.toContain('还有')
})

test.each([
  ['3', '恭喜您！获得3枚沐辰币', false],
  [0, '', true],
])('a grab that brings %s', async (data, told, isNothing) => {
  // The answer is held back until `answer` is called, so that the test can tap twice and go back
  // in between.
  const [late, answer] = lateReply()
  const phone = testPhone({
    replies: {
      'PublicRobMcb/index': { data: {} },
      robMcb: late,
    },
  })
  const grab = await phone.visit(page('index'))
  await grab.tap('直播')
  expect(phone.dialogs.text).toContain('直播还未开始哦(#^.^#)')
  await phone.dialogs.tap('知道了')
  await grab.tap('抢币')
  await grab.tap('抢币')
  expect(phone.dialogs.text).toContain('别着急嘛，已经抢了')
  await phone.dialogs.tap('知道了')
  expect(phone.requests.filter(({ to }) => to.endsWith('robMcb'))).toHaveLength(1)

  // Going back while the answer is out only hides the page: it stays open, so that the result
  // still has a place to appear.
  phone.phone.back()
  await phone.pass()
  expect([grab.isOpen, phone.phone.pages.find('html-common-mcb-index')?.isShown]).toEqual([true, false])
  answer({ data })
  await phone.pass()
  expect(grab.text).toContain(told)
  expect(!!grab.element.querySelector('[alt=没有抢到]')).toBe(isNothing)
  await grab.tap('确定')
  expect(grab.isOpen).toBe(false)
})

test('a refused grab says why, and can be tried again', async () => {
  const phone = testPhone({ replies: { 'PublicRobMcb/index': {}, robMcb: { err_code: 1, msg: '还没开始哦' } } })
  const grab = await phone.visit(page('index'))
  // Opening the page is the first request, so the two grabs bring the count to 2 and 3.
  for (const requests of [2, 3]) {
    await grab.tap('抢币')
    expect([phone.dialogs.text.includes('还没开始哦'), phone.requests.length]).toEqual([true, requests])
    expect(grab.text).not.toContain('抢的人太多了')
    await phone.dialogs.tap('知道了')
  }
})

test('after a lost answer nobody knows whether a grab has won', async () => {
  const phone = testPhone({ replies: { 'PublicRobMcb/index': {}, robMcb: 'lost', 'MyMcBi/NewIndex': {} } })
  await phone.visit('html/common/dawn_circle/index')
  const grab = await phone.visit(page('index'))
  // The assets page below asks for its balances again after a lost answer, since the coins may
  // have come all the same.
  const balances = () => phone.requests.filter(({ to }) => to.endsWith('NewIndex')).length
  const before = balances()
  await grab.tap('抢币')
  expect([phone.dialogs.text, balances()]).toEqual([expect.stringContaining('结果未知'), before + 1])
})

/**
 * The last two rounds share a title, so only their ids, 2 and 3, tell them apart.
 */
const rounds = ['a', 'b', 'c', 'c'].map((title, id) => ({ id, title }))

test('the winners of the last round come first, and an answer to an earlier choice is dropped', async () => {
  const answers: Record<string, (reply: object) => void> = {}
  const phone = testPhone({
    replies: {
      getAllRound: { data: rounds },
      getRankList: ({ id }) =>
        new Promise((done) => {
          answers[`${id}`] = done
        }),
    },
  })
  const list = await phone.visit(page('prize_list'))
  const choose = async (now: string, next: string) => {
    await list.tap(now)
    await phone.pass(500)
    await list.tap(next)
  }
  const winner = (true_name: string) => ({ data: [{ rank: 1, true_name, mobile: '138', mcb_num: 9 }] })
  answers[3](winner('王芳'))
  await phone.pass()
  expect(list.text).toContain('王芳1389枚获得沐辰币')
  await choose('c', 'a')
  // Round 1 is now the choice and its answer comes first; that to round 0 comes after it and must
  // change nothing.
  await choose('a', 'b')
  answers[1](winner('李强'))
  await phone.pass()
  answers[0](winner('周宁'))
  await phone.pass()
  expect([list.text.includes('李强'), list.text.includes('周宁')]).toEqual([true, false])
})

test('refused rounds are no sign that nobody has won', async () => {
  const phone = testPhone({ replies: { getAllRound: { err_code: 1, msg: '系统繁忙' } } })
  const list = await phone.visit(page('prize_list'))
  expect([phone.dialogs.text.includes('系统繁忙'), list.has('暂无中奖名单')]).toEqual([true, false])
  await phone.dialogs.tap('知道了')
  // An empty list is a proper answer, so only now may the page say that there are no winners.
  phone.replies.getAllRound = { data: [] }
  await list.tap('点击重试')
  expect(list.has('暂无中奖名单')).toBe(true)
})

test('the pages of the web host are the app’s own, with its calls, and renew the session there', async () => {
  const challenge = btoa(`${'048'.repeat(128)}101234567`)
  const phone = testPhone({
    store: { is_login: '1', public_tk: 'old', my_data: '{"mobile":"138"}' },
    secrets: { login_credential: 'demo123' },
    replies: {
      'PublicRobMcb/index': {},
      newRobMcb: { err_code: 300 },
      'NewLogin/initialData': { a: challenge },
      'NewLogin/doLogin': { public_tk: 'new', data: { id: 1 } },
      getAllRound: { data: [] },
    },
  })
  const host = 'http://rob_web_url.test/home/NewsInfo/'
  const grab = await phone.visit(`${host}getRobMcb`, {}, { id: `${host}getRobMcb` })
  await grab.tap('抢币')
  // The last two calls renew the session at the web host's API, and no second `newRobMcb` follows:
  // a grab isn't repeated by itself.
  expect(phone.requests.slice(-2).map(({ base, to }) => base + to)).toEqual([
    'rob_api_urltavoapp/NewLogin/initialData',
    'rob_api_urltavoapp/NewLogin/doLogin',
  ])
  expect([phone.stored('public_tk'), grab.text.includes('抢的人太多了')]).toEqual(['new', false])
  await grab.tap('中奖名单')
  expect(phone.open).toEqual([`${host}getRobMcb`, `${host}getRobList`])
})

test('a grab that the server told nothing of can be asked for again, and has its bag without the web host', async () => {
  const phone = testPhone({ replies: { 'PublicRobMcb/index': 'lost' } })
  const grab = await phone.visit(page('rob_mcb'))
  const bag = grab.element.querySelector<HTMLImageElement>('[aria-label=抢币] img')!
  bag.dispatchEvent(new Event('error'))
  expect(bag.getAttribute('src')).toBe(ownPictures.bag)
  phone.replies['PublicRobMcb/index'] = soon
  await grab.tap('没有收到数据，点击重试')
  expect([grab.text.includes(soon.msg), grab.has('没有收到数据，点击重试')]).toEqual([true, false])
})

test('a session that is renewed while the page opens takes no announcement away', async () => {
  // The first load meets an ended session, and the load after the renewal gets the announcement;
  // unlike a grab, it is asked again by itself.
  const answers = [{ err_code: 300 }, soon]
  const phone = testPhone({
    store: { is_login: '1', public_tk: 'old', my_data: '{"mobile":"138"}' },
    secrets: { login_credential: 'demo123' },
    replies: {
      'PublicRobMcb/index': () => answers.shift() as object,
      'NewLogin/initialData': { a: btoa(`${'048'.repeat(128)}101234567`) },
      'NewLogin/doLogin': { public_tk: 'new', data: { id: 1 } },
    },
  })
  const grab = await phone.visit(page('index'))
  expect(grab.text).toContain(soon.msg)
})
