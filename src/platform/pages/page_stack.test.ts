/*
 * Runs small made-up screens through the page stack of a test phone. A test registers them by name
 * with addPage, opens them with visit or from another page, and reads back which pages are open,
 * what they show and what the phone has told. Drawing and events end later than the call that
 * starts them, so tests wait with visit or pass before they look, except where the moment before
 * is what counts.
 */
import { expect, test, vi } from 'vitest'
import { onScopeDispose } from 'vue'
import { addPage, testPhone } from '../../testing'

test('a page is reached from its opening on: events wait for its screen, then come as copies in the order of sending', async () => {
  const phone = testPhone()
  const heard: unknown[] = []
  addPage('listener', ({ on }) => {
    on('first', (payload) => heard.push(payload))
    on('second', (payload) => heard.push(payload))
  })
  const sent = { list: [1] }
  addPage('sender', ({ openPage, fire }) => {
    openPage('listener')
    fire('listener', 'first', sent)
    fire('listener', 'second')
    // The payload became JSON when it was fired, so the listener still gets [1].
    sent.list.push(2)
    // Events are handed on in a microtask, so nothing can arrive while this setup is still
    // running.
    expect(heard).toEqual([])
  })
  await phone.visit('sender')
  expect(heard).toEqual([{ list: [1] }, undefined])
})

test('events behind a reload are for the screen that comes after it', async () => {
  const phone = testPhone()
  const heard: string[] = []
  let starts = 0
  addPage('listener', ({ on, reload }) => {
    // Fixed for each run of the screen, so a line in heard tells which run got the news.
    const start = ++starts
    on('reload', reload)
    on('news', (payload) => heard.push(`${payload} at start ${start}`))
  })
  addPage('sender', ({ openPage, fire }) => {
    openPage('listener')
    fire('listener', 'news', 'one')
    // It takes its turn in the queue: "one" has reached the first run by then, and "two", which
    // arrives after the run was replaced, is kept until the second one listens.
    fire('listener', 'reload')
    fire('listener', 'news', 'two')
  })
  await phone.visit('sender')
  expect(heard).toEqual(['one at start 1', 'two at start 2'])
})

test('opening an open id shows that page again, above the others, with what it was opened with', async () => {
  const phone = testPhone()
  addPage('one', ({ extras }) => `one ${extras<{ n: number }>().n}`)
  addPage('two', () => 'two')
  await phone.visit('one', { n: 1 })
  await phone.visit('two')
  expect(phone.screen('one').element.hasAttribute('inert')).toBe(true)
  // The id is already open, so its page only moves to the top. The new extras are dropped and the
  // text stays "one 1".
  await phone.visit('one', { n: 2 })
  expect(phone.open).toEqual(['two', 'one'])
  expect(phone.screen('one').text).toBe('one 1')
  expect(phone.screen('one').element.hasAttribute('inert')).toBe(false)
})

test('a box comes into view over a film that fills the whole screen', async () => {
  const phone = testPhone()
  addPage('film', () => 'film')
  const { element } = await phone.visit('film')
  const exitFullscreen = vi.fn(async () => {})
  // The test puts its own full screen in place. The fake has to return a promise, because the code
  // that calls it catches its failure.
  Object.assign(document, { fullscreenElement: element.firstElementChild, exitFullscreen })
  void phone.phone.dialogs.alert({ text: '奖励已到账' })
  // Taken away at once, for the page is made inert, and the full screen left, before alert
  // returns.
  Object.assign(document, { fullscreenElement: undefined, exitFullscreen: undefined })
  expect(exitFullscreen).toHaveBeenCalledOnce()
})

test('an address that leads nowhere opens nothing and says so', async () => {
  const phone = testPhone()
  await phone.visit('index')
  // "constructor" is a name that every plain object inherits, so a careless lookup among the known
  // pages would find something.
  const opened = ['html/no/such', 'javascript:alert(1)', 'constructor'].map((address) =>
    phone.phone.pages.open({ address, id: 'x' }),
  )
  expect(await Promise.all(opened)).toEqual([false, false, false])
  expect(phone.phone.pages.find('x')).toBeUndefined()
  expect(phone.toasts).toContain('跳转失败，请联系管理员')
})

test('a page opens one page a second; an empty address is told and costs nothing', async () => {
  const phone = testPhone()
  for (const name of ['a', 'b', 'c']) addPage(name, () => name)
  const page = await phone.blankPage('opener')
  // This one only brings the toast. Had it used up the second, "a" in the next line would be
  // refused as "b" is.
  page.openWindow('', 'a')
  page.openWindow('/a', 'a')
  expect(page.openWindow('/b', 'b')).toBe(false)
  await phone.pass(1000)
  page.openWindow('c.html', 'c')
  await phone.pass()
  expect(phone.open).toEqual(['opener', 'a', 'c'])
  expect(phone.toasts).toEqual(['跳转失败，请联系管理员'])
})

test('a page made without being shown can be shown later', async () => {
  const phone = testPhone()
  addPage('made', () => 'made')
  const page = await phone.blankPage('maker')
  // With true at the end the page is drawn but stays hidden, and the waiting text stays until
  // stopWaiting is called.
  const made = page.openWindowWait('/made', 'made', {}, true)
  await phone.pass()
  expect([made?.isShown, phone.dialogs.text, phone.screen('made').text]).toEqual([false, '等待中...', 'made'])
  page.stopWaiting()
  if (made) phone.phone.pages.show(made)
  expect([made?.isShown, phone.dialogs.text]).toEqual([true, ''])
})

test('a closed page says and does nothing more, but what it left to the phone still happens', async () => {
  const phone = testPhone({ replies: { '/slow': () => new Promise((done) => setTimeout(done, 50, {})) } })
  const late: string[] = []
  const heard: string[] = []
  addPage('hub', ({ on }) => on('done', () => heard.push('done')))
  addPage('leaving', ({ after, ask, closePage, ended, fire, toast, startWaiting }) => {
    // The timer puts these calls behind the end of the page, where they must have no effect.
    ended.addEventListener('abort', () =>
      setTimeout(() => {
        toast('nobody hears this')
        startWaiting('forever')
      }),
    )
    after(100, () => late.push('timer'))
    void ask('http://sappurl.test/slow').then(() => late.push('reply'))
    startWaiting('请稍候')
    // The phone keeps this event, not the page, so it arrives after 500 ms although the page
    // closes at once. The timer of 100 ms and the reply after 50 ms belong to the page and are
    // dropped.
    fire('hub', 'done', undefined, { after: 500 })
    after(0, closePage)
  })
  await phone.visit('hub')
  await phone.visit('leaving')
  await phone.pass(1000)
  expect(phone.open).toEqual(['hub'])
  expect([late, phone.toasts, phone.dialogs.text]).toEqual([[], [], ''])
  expect(heard).toEqual(['done'])
})

test('what a page says in its last step is still heard', async () => {
  const phone = testPhone()
  const page = await phone.blankPage()
  page.closePage()
  // Said in the same step as the closing, unlike the toast from a timer in the test before.
  page.toast('保存成功')
  await phone.pass()
  expect(phone.dialogs.text).toBe('保存成功')
})

test('extras are a copy: neither side sees what the other changes', async () => {
  const phone = testPhone()
  const sent = { list: [1] }
  addPage('taker', ({ extras }) => void extras<typeof sent>().list.push(2))
  await phone.visit('taker', sent)
  expect([sent.list, phone.phone.pages.find('taker')?.extras]).toEqual([[1], { list: [1, 2] }])
})

test('a page that closes itself while it is set up is taken down', async () => {
  const phone = testPhone()
  const ended = vi.fn()
  addPage('brief', ({ closePage }) => {
    onScopeDispose(ended)
    // The run ends before the screen has been drawn, and its scope must still be disposed of,
    // exactly once.
    closePage()
  })
  const page = await phone.blankPage()
  page.openPage('brief')
  await phone.pass()
  expect([phone.open, ended.mock.calls.length]).toEqual([['blank'], 1])
})

test.each([true, false])(
  'a page that is told to close and opened again at once stands there anew (had drawn: %s)',
  async (hadDrawn) => {
    const phone = testPhone()
    const heard: string[] = []
    addPage('room', ({ extras, closePage, on }) => {
      on('close', () => closePage())
      on('news', (news) => heard.push(news))
      return `with ${extras<{ friend: string }>().friend}`
    })
    const page = await phone.blankPage('list')
    if (hadDrawn) await phone.visit('room', { friend: 'one' })
    else void phone.phone.pages.open({ address: 'room', id: 'room', extras: { friend: 'one' }, opener: page.view })
    // The opening in the next line queues behind this event, so the old room closes before the new
    // one is made. If the room hasn't drawn yet, it hears "close" only once it has, and the
    // opening waits for that drawing.
    page.fire('room', 'close')
    page.openPage('room', { friend: 'two' })
    if (hadDrawn) page.fire('room', 'news', 'for two')
    await phone.pass()
    expect(phone.screen('room').text).toBe('with two')
    expect(heard).toEqual(hadDrawn ? ['for two'] : [])
    // A closing that came late would have taken the new room away by now.
    await phone.pass(1000)
    expect(phone.open).toEqual(['list', 'room'])
  },
)

test('a reload starts the screen over under the same id, with the same extras and opener', async () => {
  const phone = testPhone()
  let runs = 0
  addPage('again', ({ extras, on, reload, view }) => {
    on('reload', reload)
    return `run ${++runs} ${extras<{ word: string }>().word} ${view.opener?.id}`
  })
  const again = await phone.visit('again', { word: 'hello' })
  await again.fire('reload')
  expect(again.text).toBe('run 2 hello index')
  // A reload ends the run and fills the same element anew, so the page keeps its place in the
  // document.
  expect(document.querySelectorAll('[data-page-id=again]')).toHaveLength(1)
})

test('the back key asks the last one who wants it, then closes the page, never the shell', async () => {
  const phone = testPhone()
  const asked: string[] = []
  addPage('top', ({ onBack }) => {
    onBack(() => void asked.push('first'))
    // push gives the new length: 1 at the first back, which uses the key up, and 2 at the second,
    // which passes it on to "first". That one returns nothing, so the page closes.
    onBack(() => asked.push('last') === 1)
    const letGo = onBack(() => asked.push('gone'))
    letGo()
    // Letting go twice must not take off somebody else's listener: "last" and "first" are still
    // asked below.
    letGo()
  })
  await phone.visit('top')
  phone.phone.back()
  expect([asked, phone.open]).toEqual([['last'], ['top']])
  phone.phone.back()
  expect([asked, phone.open]).toEqual([['last', 'last', 'first'], []])
  phone.phone.back()
  expect(phone.phone.pages.find('index')).toBeDefined()
})

test('a screen that fails leaves the other pages as they were', async () => {
  const phone = testPhone()
  addPage('good', () => 'good')
  addPage('bad', () => {
    throw new Error('broken')
  })
  await phone.visit('good')
  // With an opener the page is stacked and covers "good" until the failure closes it, so "good"
  // has to become usable again.
  expect(await phone.phone.pages.open({ address: 'bad', id: 'bad', opener: phone.phone.pages.find('index') })).toBe(
    false,
  )
  expect(phone.open).toEqual(['good'])
  expect(phone.screen('good').element.hasAttribute('inert')).toBe(false)
})
