/*
 * Plays a member who taps, types and presses the back key while dialogs are open, and checks what
 * the asking code is given and what is left on the screen. Questions are asked without waiting for
 * them, so that a test can act while one is open, and their answers gather in a list in the order
 * they come. Promises and timers need pass() to move on before a result can be read. The tests of
 * focus by key also run watchHands and abort it at their end.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'
import { watchHands } from '../focus'
import type { DatePicker, Dialogs } from '../host'
import { toned } from '../tone'

/** A phone, and what was answered so far. */
function start() {
  const test = testPhone()
  const { phone, dialogs, pass } = test
  const answers: unknown[] = []
  // An open question leaves no entry; a dismissed one does, with the value that stands for it,
  // such as undefined, false or -1.
  const ask = (question: (dialogs: Dialogs) => Promise<unknown>) =>
    void question(phone.dialogs).then((given) => answers.push(given))
  return { test, phone, dialogs, pass, answers, ask }
}

/**
 * On the 10th the hours begin at 8, and the minutes at 3 while 8 is chosen. On the 17th only 00:00
 * is left, so a limit of zero has to count as a limit.
 */
const times: DatePicker = {
  kind: 'minute',
  start: '2026-06-10 10:02',
  min: '2026-06-10 08:03',
  max: '2026-06-17 00:00',
}
/**
 * Starting on 31 December makes later wheels give way: after 2027 and February the 31 falls to 28,
 * and after 2028 the month falls to 6 and then the day to 5.
 */
const dates = { start: '2026-12-31', min: '2026-02-10', max: '2028-06-05' }

// Each row holds a name, the question, the taps in order, the answer to them and the answer after
// the back key. Blanks alone give an empty string, which differs from the undefined of a cancelled
// prompt. A start outside the limits is replaced as a whole: 2029-01-01 becomes 2028-06-05, where
// limiting each wheel by itself would give 2028-01-01.
test.each<[string, (dialogs: Dialogs) => Promise<unknown>, string[], unknown, unknown]>([
  ['an alert', (d) => d.alert({ text: '已提交' }), ['知道了'], undefined, undefined],
  ['a confirmation', (d) => d.confirm({ text: '退出？' }), ['确定'], true, false],
  ['a refusal', (d) => d.confirm({ text: '退出？' }), ['取消'], false, false],
  ['a prompt', (d) => d.prompt({ text: '备注', value: '小林' }), ['确定'], '小林', undefined],
  ['a prompt that got blanks alone', (d) => d.prompt({ text: '备注', value: '  ' }), ['确定'], '', undefined],
  ['a prompt that is cancelled', (d) => d.prompt({ text: '备注', value: '小林' }), ['取消'], undefined, undefined],
  ['a sheet', (d) => d.sheet({ entries: ['拍照', '从手机相册选择'] }), ['从手机相册选择'], 1, -1],
  ['a sheet that is cancelled', (d) => d.sheet({ entries: ['拍照'] }), ['取消'], -1, -1],
  ['a day', (d) => d.pickDate(dates), ['2027年', '2月', '确认'], '2027-02-28', undefined],
  ['the first day', (d) => d.pickDate(dates), ['2月', '10日', '确认'], '2026-02-10', undefined],
  ['a day after the last', (d) => d.pickDate(dates), ['2028年', '确认'], '2028-06-05', undefined],
  ['a time', (d) => d.pickDate(times), ['9时', '确认'], '2026-06-10 09:02', undefined],
  ['the first time', (d) => d.pickDate(times), ['8时', '确认'], '2026-06-10 08:03', undefined],
  ['the last time', (d) => d.pickDate(times), ['17日', '确认'], '2026-06-17 00:00', undefined],
  ['a day, from too early on', (d) => d.pickDate({ ...dates, start: '2025-12-31' }), ['确认'], '2026-02-10', undefined],
  ['a day, from too late on', (d) => d.pickDate({ ...dates, start: '2029-01-01' }), ['确认'], '2028-06-05', undefined],
  [
    'a time, from too early on',
    (d) => d.pickDate({ ...times, start: '2026-06-09 10:02' }),
    ['确认'],
    '2026-06-10 08:03',
    undefined,
  ],
  ['a month', (d) => d.pickDate({ ...dates, kind: 'month' }), ['11月', '确认'], '2026-11', undefined],
])('%s gives what was tapped; the back key dismisses it', async (_what, question, taps, given, dismissed) => {
  const { dialogs, phone, ask, answers, pass } = start()
  ask(question)
  await pass()
  for (const name of taps) await dialogs.tap(name)
  // The same question is asked a second time, now to be dismissed, so one row checks both ways
  // out.
  ask(question)
  await pass()
  // True says that the dialog took the back key, so it isn't left for the page underneath.
  expect(phone.dialogs.back()).toBe(true)
  await pass()
  expect(answers).toEqual([given, dismissed])
  expect(dialogs.text).toBe('')
})

// With February 2026 chosen, the lower limit cuts off January and the 9th, the calendar ends the
// month at 28, and the upper limit excludes 2029.
test('a date picker offers only what lies between first and last', async () => {
  const { dialogs, ask, pass } = start()
  ask((d) => d.pickDate({ ...dates, start: '2026-02-10' }))
  await pass()
  expect([
    dialogs.has('1月'),
    dialogs.has('9日'),
    dialogs.has('10日'),
    dialogs.has('29日'),
    dialogs.has('2029年'),
  ]).toEqual([false, false, true, false, false])
})

test('questions asked at once come one after the other', async () => {
  const { dialogs, phone, ask, answers, pass } = start()
  // All three are asked before the first is answered, so two have to queue. The empty title draws
  // no heading, which leaves just the text and the two buttons to compare.
  for (const text of ['一', '二', '三']) ask((d) => d.confirm({ text, title: '' }))
  await pass()
  expect(dialogs.text).toBe('一取消确定')
  await dialogs.tap('确定')
  expect(dialogs.text).toBe('二取消确定')
  phone.back()
  await pass()
  expect(dialogs.text).toBe('三取消确定')
  await dialogs.tap('确定')
  expect(answers).toEqual([true, false, true])
})

test('pages can be used again only when nothing stands over them any more, and get the focus back', async () => {
  const { test, dialogs, pass, phone, ask } = start()
  const { element } = await test.visit('test')
  const field = element.appendChild(document.createElement('input'))
  field.focus()
  // Two waits share one box. The second has no text, so the box goes on showing the first one's.
  const done = [phone.dialogs.waiting('一'), phone.dialogs.waiting()]
  ask((d) => d.confirm({ text: '继续？' }))
  expect(element.hasAttribute('inert')).toBe(true)
  await dialogs.tap('确定')
  done[1]()
  // One wait is still running, so the back key is swallowed: the page stays open and inert.
  phone.back()
  expect([dialogs.text, element.hasAttribute('inert'), test.open]).toEqual(['一', true, ['test']])
  done[0]()
  expect([dialogs.text, element.hasAttribute('inert')]).toEqual(['', false])
  // The page is usable at once, but the focus may take a moment longer to return, so time has to
  // pass before it is checked.
  await pass(200)
  expect(document.activeElement).toBe(field)
})

test('the focus comes back within a tap, by key a moment later or with the next key, and only where it is free', async () => {
  const { test, pass, phone } = start()
  const { element } = await test.visit('test')
  const [field, other] = [0, 1].map(() => element.appendChild(document.createElement('input')))
  const hands = new AbortController()
  watchHands(hands.signal)
  // It is sent to the body because no field has the focus while the alert is open or just after
  // it.
  const press = () => document.body.dispatchEvent(new KeyboardEvent('keydown', { key: '1', bubbles: true }))
  /** Answers an alert after this, and tells what has the focus at once. */
  async function answer(hand: () => unknown) {
    field.focus()
    void phone.dialogs.alert({ text: '密码错误' })
    await pass()
    // The hand moves just before the alert closes, so it is the latest one known when the focus is
    // to be given back. Reading activeElement without a pass() shows whether that happened at
    // once.
    hand()
    phone.dialogs.back()
    return document.activeElement
  }
  expect(await answer(() => document.body.dispatchEvent(new MouseEvent('mousedown', { bubbles: true })))).toBe(field)

  expect(await answer(press)).toBe(document.body)
  press()
  expect(document.activeElement).toBe(field)

  // Another dialog opens before the focus is back. The return must outlast it and still reach the
  // field afterwards.
  await answer(press)
  const done = phone.dialogs.waiting()
  await pass(500)
  done()
  await pass(500)
  expect(document.activeElement).toBe(field)

  // Here another field takes the focus first, and the late return must not pull it away.
  await answer(press)
  other.focus()
  await pass(500)
  expect(document.activeElement).toBe(other)
  hands.abort()
})

// The last column is the selection afterwards: 0 to 3 marks all of "abc", so the next key replaces
// it, while 3 to 3 is a caret at the end, where typing goes on.
test.each([
  ['a refused password is replaced by the next one', 'password', 'Enter', [0, 3]],
  ['one that is only half typed goes on', 'password', 'c', [3, 3]],
  ['any other text stays, too', 'text', 'Enter', [3, 3]],
])('when the focus comes back by key, %s', async (_what, type, key, selected) => {
  const { test, pass, phone } = start()
  const hands = new AbortController()
  watchHands(hands.signal)
  const field = (await test.visit('test')).element.appendChild(document.createElement('input'))
  Object.assign(field, { type, value: 'abc' })
  field.focus()
  field.setSelectionRange(3, 3)
  // The key is pressed in the field before the alert opens, as when Enter sends a password that is
  // then refused.
  field.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }))
  void phone.dialogs.alert({ text: '密码错误' })
  await pass()
  phone.dialogs.back()
  await pass(200)
  expect([document.activeElement, field.selectionStart, field.selectionEnd]).toEqual([field, ...selected])
  hands.abort()
})

test('toasts of several pages stand there together, each for its own time', async () => {
  const { dialogs, phone, pass } = start()
  phone.dialogs.toast('一', 1000)
  for (const _ of ['a page', 'another one']) phone.dialogs.toast('二')
  // The second text was asked for twice but stands there once. False shows that toasts don't cover
  // the pages, so the back key remains free for them.
  expect([dialogs.text, phone.dialogs.back()]).toEqual(['一二', false])
  await pass(1000)
  expect(dialogs.text).toBe('二')
  // 1000 and 2500 add up to the 3500 ms that a toast lasts by default.
  await pass(2500)
  expect(dialogs.text).toBe('')
})

test('each toast is seen: equal ones are one, and after three others wait for their turn', async () => {
  const { dialogs, phone, pass } = start()
  // Six calls make four toasts: the repeated texts merge with one that is shown or waiting, so
  // only the fourth is left for the second turn.
  for (const text of ['一', '二', '三', '四', '四', '一']) phone.dialogs.toast(text)
  expect(dialogs.text).toBe('一二三')
  await pass(3500)
  expect(dialogs.text).toBe('四')
})

test('a toast that comes again has another text for screen readers, and is still the same one', async () => {
  const { dialogs, phone, pass } = start()
  const texts = []
  // Gone, still there, together with the former.
  for (const pause of [0, 4000, 4000, 1000, 1000, 10]) {
    await pass(pause)
    phone.dialogs.toast('一')
    texts.push(document.querySelector('[role=status]')?.textContent)
    expect(dialogs.text).toBe('一')
  }
  // The text alternates with and without a no-break space, whether the former toast has gone
  // (after 4000 ms) or still stands (after 1000). Only the repeat after 10 ms counts as the same
  // one and changes nothing.
  expect(texts).toEqual(['一', '一\u00a0', '一', '一\u00a0', '一', '一'])
})

test('who hears the screen is told what a question asks, not only its title', async () => {
  const { ask, pass } = start()
  ask((d) => d.confirm({ title: '提示', text: ['确定提现', toned('100元', 'red')] }))
  await pass()
  // Without an input the layer itself has the focus, and its description joins the plain and the
  // toned piece into one sentence.
  expect(document.activeElement?.getAttribute('aria-description')).toBe('确定提现100元')
})

test('a toast that came while the app was out of sight is still there when the member comes back', async () => {
  const { dialogs, phone, pass } = start()
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  phone.dialogs.toast('一')
  await pass(60_000)
  // The page has to count as visible again before the event is sent, since a listener may read
  // document.hidden. The toast then gets its full 3500 ms from here, whatever time passed out of
  // sight.
  hidden.mockRestore()
  document.dispatchEvent(new Event('visibilitychange'))
  await pass(3000)
  expect(dialogs.text).toBe('一')
  await pass(500)
  expect(dialogs.text).toBe('')
})

test('Enter says yes, unless it was held down since before or chooses a word', async () => {
  const { dialogs, ask, answers, pass } = start()
  ask((d) => d.prompt({ text: '', placeholder: '备注' }))
  await dialogs.type('备注', '林')
  // The event must bubble, because the layer around the field handles Enter and clicks the main
  // button.
  const press = (how: KeyboardEventInit) =>
    dialogs.field('备注').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, ...how }))
  press({ repeat: true })
  press({ isComposing: true })
  press({ keyCode: 229 }) // so iPhones say it: there the word has ended already
  await pass()
  expect(answers).toEqual([])
  press({})
  await pass()
  expect(answers).toEqual(['林'])
})

test('pictures can be looked through and closed', async () => {
  const { dialogs, phone, pass } = start()
  // The start index counts from zero while the label counts from one, so 1 shows as "2 / 2".
  phone.dialogs.preview(['http://a.test/1.png', 'http://a.test/2.png'], 1)
  await pass()
  expect(dialogs.text).toBe('2 / 2')
  await dialogs.tap('上一张')
  expect(dialogs.text).toBe('1 / 2')
  await dialogs.tap('关闭')
  expect(dialogs.text).toBe('')
})

test('what is asked about a picture stands over it', async () => {
  const { dialogs, phone, ask, answers, pass } = start()
  phone.dialogs.preview(['http://a.test/1.png', 'http://a.test/2.png'])
  ask((d) => d.sheet({ entries: ['保存图片'] }))
  // Both questions are put ahead of the picture but keep their own order: the queue is sheet,
  // alert, picture. Once the two are answered, the picture is in front again.
  ask((d) => d.alert({ text: '下载完成！' }))
  await pass()
  await dialogs.tap('保存图片')
  await dialogs.tap('知道了')
  expect([answers, dialogs.text]).toEqual([[0, undefined], '1 / 2'])
})

test('a notice stands in its page: the back key closes it before the page, and it goes with the page', async () => {
  const { test, dialogs, phone, pass } = start()
  let closed = 0
  const page = await test.blankPage()
  const screen = test.screen('blank')
  const content = screen.element.children[0]
  void page.notice('休市').then(() => closed++)
  // The notice is drawn inside the page, so the page's content turns inert while the native
  // dialogs stay empty.
  expect([screen.has('知道了'), content.hasAttribute('inert'), dialogs.text]).toEqual([true, true, ''])
  phone.back()
  await pass()
  expect([closed, screen.has('知道了'), content.hasAttribute('inert'), test.open]).toEqual([1, false, false, ['blank']])
  void page.notice('休市')
  // The first back key closes the notice and the second the page.
  phone.back()
  phone.back()
  expect(test.open).toEqual([])
})
