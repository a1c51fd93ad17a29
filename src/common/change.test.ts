/*
 * Checks what a member experiences when a page changes something at the server: what they are
 * told, when `changed` runs, and when the same may go out again. `start` gives a phone with a
 * signed-in member and one prepared answer; tests then swap `phone.replies`, tap in dialogs and
 * count what was sent. A lost answer leaves a doubt in the store that later calls come upon, so
 * the steps within a test build on each other. After a lost answer `change` ends only when its box
 * is closed, which is why many calls are started with `void` and followed by `pass` and `tap`.
 */
import { expect, test, vi } from 'vitest'
import { lateReply, testPhone } from '../testing'
import { again, nowhere, type Part, silent } from './change'

const url = 'http://sappurl.test/any/Project/create'
/**
 * What the renewal of a session asks for. With these replies it succeeds; a test that wants it to
 * fail replaces one of them.
 */
const renewal = {
  'NewLogin/initialData': { a: btoa(`${'048'.repeat(128)}101234567`) },
  'NewLogin/doLogin': { public_tk: 'new', data: { id: 7, mobile: '13800000001' } },
}
/**
 * The member's number 7 comes back in `unanswered_7`, the key under which the tests find the
 * stored doubts.
 */
const member = { public_tk: 'old', is_login: '1', client_id: '7', my_data: '{"id":7,"mobile":"13800000001"}' }

async function start(answer: object | string | (() => unknown)) {
  const phone = testPhone({
    store: member,
    secrets: { login_credential: 'secret1' },
    replies: { ...renewal, 'Project/create': answer as never },
  })
  const page = await phone.blankPage()
  const changed = vi.fn()
  // `how` comes last, so a test can replace `changed` and `seenIn`, also with `undefined`.
  const send = (how: object = {}, fields: object = {}) =>
    page.change(url, { name: '甲', ...fields }, { changed, seenIn: '我的项目', ...how })
  // Counts only this call. Requests that renew the session or read a list don't show up in it.
  const sent = () => phone.requests.filter(({ to }) => to.endsWith('create')).length
  return { phone, page, changed, send, sent }
}

test.each([
  ['a yes', { msg: '已提交' }, { gives: true, refreshed: 1, toasts: ['已提交'], box: '' }],
  ['a refusal', { err_code: 1, msg: '名称重复' }, { gives: false, refreshed: 0, toasts: ['名称重复'], box: '' }],
  [
    "a gateway's own word",
    '{"code":504,"message":"upstream timeout"}',
    { gives: false, refreshed: 1, toasts: [], box: '结果未知。请先在“我的项目”中查看' },
  ],
  [
    "what may be anybody's word",
    '{"data":[]}',
    { gives: false, refreshed: 1, toasts: [], box: '结果未知。请先在“我的项目”中查看' },
  ],
  ['silence', 'timeout', { gives: false, refreshed: 1, toasts: [], box: '结果未知。请先在“我的项目”中查看' }],
  ['a refused call', '413', { gives: false, refreshed: 0, toasts: [expect.any(String)], box: '' }],
])('%s is told, and what shows the former state is asked for again where it may have changed', async (...given) => {
  const [, answer, { gives, refreshed, toasts, box }] = given
  // A text would be taken as the contents of a reply, so the row's "413" becomes a function that
  // gives the number, which is a status. `deliver` takes a status from 400 to 499 as proof that
  // nothing was done: hence no box and no reading anew.
  const { phone, changed, send } = await start(answer === '413' ? () => 413 : answer)
  // Not awaited yet: after a lost answer it ends only once the box has been closed further down.
  const reply = send()
  await phone.pass()
  if (box) {
    expect(phone.dialogs.text).toContain(box)
    await phone.dialogs.tap('知道了')
  }
  expect([!!(await reply), changed.mock.calls.length, phone.toasts]).toEqual([gives, refreshed, toasts])
})

test('on a broken connection the page reads anew when the box is closed, unless it could do so at once', async () => {
  const { phone, changed, send } = await start('lost')
  const page = await phone.blankPage('reader')
  phone.replies['Project/list'] = 'lost'
  changed.mockImplementation(() => page.ask('http://sappurl.test/any/Project/list', {}, { texts: {} }))
  // First round: `changed` runs at once, its own reading is lost too, and it runs again after the
  // box, which makes 2. Second round: the list can be read by then, so one run is enough, which
  // makes 3.
  for (const readings of [2, 3]) {
    // Another `about` in each round, or the doubt of the first would bring up a question in the
    // second.
    void send({ about: readings })
    await phone.pass()
    await phone.dialogs.tap('知道了')
    phone.replies['Project/list'] = {}
    expect(changed).toHaveBeenCalledTimes(readings)
  }
})

test('what only prepares a payment leaves the doubt about the one before', async () => {
  const { phone, send, sent } = await start('lost')
  void send()
  await phone.pass()
  await phone.dialogs.tap('知道了')
  phone.replies['Project/create'] = {}
  // The first yes doesn't settle the doubt, so the second page is asked again. The second one
  // does, and the last `send` goes out without a question: 1 + 2 + 1 = 4. The fields differ
  // between these calls, but a name doesn't count for what a change is about.
  for (const takes of [false, true]) {
    const page = await phone.blankPage(`takes ${takes}`)
    void page.change(url, {}, { changed: nowhere, settles: () => takes })
    await phone.pass()
    await phone.dialogs.tap('再次提交')
  }
  void send()
  await phone.pass()
  expect([sent(), phone.dialogs.text]).toEqual([4, ''])
})

test('a box without a text tells of a success only where the server has said yes', async () => {
  const { phone, page, send } = await start({})
  for (const tell of [page.showAlert, page.notice]) {
    // The replies here have no `msg`. "操作成功" needs a yes to a change: a box opened by itself, or a
    // reply that `isYes` turns down, shows a dash instead.
    for (const [open, text] of [
      [() => send({ tell }), '操作成功'],
      [() => tell(''), '—'],
      [() => send({ tell, isYes: () => false }), '—'],
    ] as const) {
      void open()
      await phone.pass()
      // One kind of box is a dialog of the phone, the other stands on the page, so both places are
      // read, and the button is tapped where the box is.
      const shown = phone.dialogs.text + phone.screen('blank').text
      expect(shown).toContain(text)
      await (phone.dialogs.text ? phone.dialogs : phone.screen('blank')).tap('知道了')
    }
  }
})

test('whoever has lost the answer to what nothing shows is not sent to look for it', async () => {
  const { phone, send } = await start('lost')
  // With neither a place to look nor anything to refresh, `tellUnknown` takes the text that names
  // no place.
  void send({ changed: nowhere, seenIn: undefined })
  await phone.pass()
  expect(phone.dialogs.text).toContain('结果未知')
  expect(phone.dialogs.text).not.toContain('查看')
})

test('until the answer the page can neither be used nor left, and the same goes out once', async () => {
  const [late, answer] = lateReply()
  const { phone, send, sent } = await start(late)
  // `carryOut` notes what is under way before its first `await`, so even a second call in the same
  // moment finds it. That one sends nothing and gives no reply.
  const replies = [send(), send()]
  expect(phone.phone.pages.find('blank')?.element.hasAttribute('inert')).toBe(true)
  phone.phone.back()
  await phone.pass(5000)
  expect([phone.open, sent()]).toEqual([['blank'], 1])
  answer({})
  expect((await Promise.all(replies)).map(Boolean)).toEqual([true, false])
})

test('a form that the page goes on using goes out once, too', async () => {
  const [late, answer] = lateReply()
  const { phone, sent } = await start(late)
  const page = await phone.blankPage('form')
  // The same object is handed over twice. If the session were written into it, its JSON would
  // differ the second time, and the change would pass for a new one.
  const form = { name: '甲' }
  for (const _ of [1, 2]) {
    void page.change(url, form, { changed: nowhere })
    await phone.pass()
  }
  answer({})
  expect([sent(), form]).toEqual([1, { name: '甲' }])
})

test('what follows the reply comes before the others are told', async () => {
  const { phone, changed, send } = await start({})
  const steps: string[] = []
  changed.mockImplementation(() => steps.push('the others'))
  // One more function between the reply and the next step, which costs further turns of the
  // promise queue. `handOver` waits for a timer, so `changed` comes after all of them, however
  // many there are.
  const handedOn = async () => send()
  void handedOn().then(() => steps.push('next step'))
  await phone.pass()
  expect(steps).toEqual(['next step', 'the others'])
})

test('what may have arrived goes out again only when the member means it', async () => {
  const { phone, send, sent } = await start('lost')
  void send()
  await phone.pass()
  await phone.dialogs.tap('知道了')
  void send()
  await phone.pass()
  await phone.dialogs.tap('取消')
  expect(sent()).toBe(1)
  void send({}, { name: '甲公司' }) // the same in other words
  await phone.pass()
  await phone.dialogs.tap('再次提交')
  expect(sent()).toBe(2)
  await phone.dialogs.tap('知道了')
  // A field that names whom it concerns makes it another change, so the doubt about the first ones
  // brings up no question.
  void send({}, { member_id: 8 }) // something else
  await phone.pass()
  expect(sent()).toBe(3)
})

test('what was meant again but refused leaves the first in doubt: one page asks once, another one anew', async () => {
  const { phone, send, sent } = await start('lost')
  void send()
  await phone.pass()
  await phone.dialogs.tap('知道了')
  phone.replies['Project/create'] = { err_code: 1, msg: '密码错误' }
  void send()
  await phone.dialogs.tap('再次提交')
  // Awaiting this works only because no question comes up: the page remembers that the member has
  // confirmed. The refusal hasn't ended the doubt, though, so the other page below asks and sends
  // nothing: the count stays at 3.
  await send()
  expect([sent(), phone.dialogs.has('再次提交')]).toEqual([3, false])
  const other = await phone.blankPage('other')
  void other.change(url, {}, { changed: nowhere })
  await phone.pass()
  expect([sent(), phone.dialogs.has('再次提交')]).toEqual([3, true])
})

test('after a restart the same is asked about first too, but not for another company', async () => {
  const { phone: before, send } = await start('lost')
  before.phone.store.set('vbqw_tk', 'TOKEN-1')
  before.phone.store.set('vbqw_company_name', '砚汀仪器')
  void send({}, { tk: 'TOKEN-1', card_id: '6222020200112233445', card_no: '6222020200112233445', order_id: 5 })
  await before.pass()
  // The restart: all that was stored goes into a new phone, and nothing kept in memory comes
  // along.
  const store = Object.fromEntries(before.phone.store.keys().map((key) => [key, `${before.stored(key)}`]))
  expect(`${store.unanswered_7}`).not.toMatch(/TOKEN|6222/)

  const phone = testPhone({ store, replies: { 'Project/create': {} } })
  const page = await phone.blankPage()
  // Without the name and the card fields of the first call, and still the same change, as
  // `order_id` agrees.
  const pay = (tk: string) => page.change(url, { tk, order_id: 5 }, { changed: () => {} })
  void pay('TOKEN-1')
  expect([phone.dialogs.has('再次提交'), phone.requests]).toEqual([true, []])
  await phone.dialogs.tap('取消')
  phone.phone.store.set('vbqw_tk', 'TOKEN-2')
  phone.phone.store.set('vbqw_company_name', '槿泽茶业')
  // Another company has no doubt of its own, so this goes out at once. The doubt of the first
  // company outlives that yes and is found again below under a new token: the company's name tells
  // whose it is, not the token.
  expect(await pay('TOKEN-2')).toBeTruthy()
  phone.phone.store.set('vbqw_tk', 'TOKEN-3') // of the first one, after a new sign-in
  phone.phone.store.set('vbqw_company_name', '砚汀仪器')
  void pay('TOKEN-3')
  await phone.dialogs.tap('再次提交')
  expect(phone.requests).toHaveLength(2)
  expect(phone.stored('unanswered_7')).toBeNull()
})

test('one yes is enough for all calls of one press; the question says what it is about, and since when', async () => {
  const { phone, send, sent } = await start('lost')
  // Has to stand there before the first call: the title is stored together with the doubt, and the
  // question quotes it later.
  phone.screen('blank').element.append(Object.assign(document.createElement('h1'), { textContent: '路演申请' }))
  void send()
  await phone.pass()
  await phone.dialogs.tap('知道了')
  phone.replies['Project/create'] = {}
  const press = async () => {
    // As this call is `repeatable`, its yes doesn't end the doubt, and its key is free again at
    // once. The second call therefore still meets the doubt, and goes out only because the
    // member's confirmation holds for it, too.
    await send({ repeatable: true })
    await send()
  }
  void press()
  await phone.pass()
  expect(phone.dialogs.text).toMatch(/今天 \d\d:\d\d 提交的“路演申请”结果未知/)
  await phone.dialogs.tap('再次提交')
  expect([sent(), phone.dialogs.text]).toEqual([3, ''])
})

const HOUR = 3_600_000
// `asked` is the time that the question names; without it no question is expected. The clock
// starts at 12:00 on the 2nd, while it is really 13:00 on the 3rd. In the first and the last row
// it shows the same when the second call is made, yet only in the last one have 25 hours gone by,
// which is more than a day.
test.each<[string, { asked?: string; hours?: number; isRestarted?: true }]>([
  ['is put right', { asked: '今天 13:00' }],
  ['is put right, and the app started again', { isRestarted: true, asked: '今天 13:00' }],
  ['stays wrong for an hour', { hours: 1, asked: '今天 12:00' }],
  ['stays wrong for 20 hours', { hours: 20, asked: '昨天 12:00' }],
  ['stays wrong for 25 hours', { hours: 25 }],
])(
  'a lost answer is asked about for a day, also where the clock was 25 hours slow and %s',
  async (_, { asked, hours = 0, isRestarted }) => {
    const { phone, send } = await start('lost')
    vi.setSystemTime('2027-01-02T12:00')
    phone.device.behind = 25 * HOUR
    void send()
    await phone.pass()
    await phone.dialogs.tap('知道了')
    if (isRestarted) {
      // The restart is played on the same phone: the stored doubt gets another `atSteady`, and
      // `behind` is taken away. The question must name 13:00 all the same.
      const [doubt] = JSON.parse(`${phone.stored('unanswered_7')}`)
      phone.phone.store.set('unanswered_7', JSON.stringify([{ ...doubt, atSteady: 0 }]))
      phone.device.behind = undefined
    }
    // Either time really passes on the wrong clock, or the clock jumps ahead by 25 hours while
    // hardly any time passes.
    if (hours) await phone.pass(hours * HOUR)
    else vi.setSystemTime('2027-01-03T13:00')
    void send()
    await phone.pass()
    expect([phone.dialogs.has('再次提交'), /提示(.*) 提交的/.exec(phone.dialogs.text)?.[1]]).toEqual([!!asked, asked])
  },
)

test("without a network nothing was sent: the member reads that, and isn't asked the next time", async () => {
  const { phone, send, sent } = await start({ msg: '已提交' })
  phone.device.network = 'none'
  await send()
  phone.device.network = 'wifi'
  // Would hang if a question came up. `carryOut` stops before anything is noted as unanswered, so
  // there is no doubt to ask about.
  await send()
  expect([phone.toasts, sent()]).toEqual([['当前没有网络，没有提交。请连接网络后再试', '已提交'], 1])
})

test("until the page has read what has changed the same doesn't go out again", async () => {
  const { phone, changed, send, sent } = await start({})
  let read = () => {}
  changed.mockImplementation(() => new Promise<void>((done) => (read = done)))
  await send()
  // Held back although the first call has its yes: the key stays taken until the promise that
  // `changed` gives has ended. Only `pass` lets `changed` run and so sets `read`; called earlier,
  // `read` would do nothing.
  await send()
  await phone.pass()
  expect([sent(), phone.toasts.at(-1)]).toEqual([1, '正在更新，请稍候'])
  read()
  await phone.pass()
  await send()
  expect(sent()).toBe(2)
})

test('a sign-in or an SMS code can simply be sent again', async () => {
  const { phone, send, sent } = await start('lost')
  // Nothing is stored as unanswered for a `repeatable` change, so the second goes out unasked, and
  // a toast stands in for the box.
  for (const _ of [1, 2]) await send(again)
  expect([phone.toasts, phone.dialogs.text, sent()]).toEqual([
    ['网络中断，请重试', '网络中断，请重试'],
    '网络中断，请重试',
    2,
  ])
})

test.each([
  [false, 1, '没有提交，请再提交一次'],
  [true, 2, '已提交'],
])('a session that had to be renewed: insists %s', async (insists, count, told) => {
  // The first answer makes the session be renewed, the second is for whatever goes out after that.
  // Without `insists` there is one try, so the second answer is never fetched and the member is
  // told to submit again.
  const answers = [{ err_code: 300, msg: '' }, { msg: '已提交' }]
  const { phone, send, sent } = await start(() => answers.shift())
  void send({ insists })
  await phone.pass(10)
  expect([sent(), phone.toasts.at(-1)]).toEqual([count, expect.stringContaining(told)])
  expect(phone.phone.pages.find('blank')?.element.hasAttribute('inert')).toBe(false)
})

test('a session that could not be renewed is told as that', async () => {
  const { phone, send } = await start({ err_code: 300, msg: '' })
  phone.replies['NewLogin/initialData'] = 'lost'
  // `silent` leaves the telling to the caller, who has no reply to tell here. `tellUnsent` speaks
  // up regardless.
  await send({ tell: silent })
  expect(phone.toasts.at(-1)).toContain('没有更新成功')
})

test('several that belong together are one yes; after a refusal each reason is told once', async () => {
  const { phone } = await start({})
  const page = await phone.blankPage('papers')
  // One answer for each part: the first is taken, the other two are refused with the same words,
  // which are told once. When the list is used up, each further request gets a yes.
  const refusals = [{}, { err_code: 1, msg: '不清晰' }, { err_code: 1, msg: '不清晰' }]
  phone.replies['Project/create'] = () => refusals.shift() ?? { msg: '已上传' }
  const parts = [1, 2, 3].map((number): Part => [url, { number }])
  const taken: number[] = []
  const send = () => page.changeAll(parts, { changed: () => {}, taken: (place) => taken.push(place) })
  expect([await send(), taken, phone.toasts]).toEqual([undefined, [0], ['不清晰']])
  // All three parts go out again, also the one taken before, and the reply is that of the part
  // that ended last.
  expect((await send())?.msg).toBe('已上传')
})
