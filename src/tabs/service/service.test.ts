/*
 * Tests the service tab, the earlier service page and the management page on the phone in memory.
 * They cover who may open which entry, when the assistant shows itself, that a service leads to
 * its own text, and how the film recovers from a failure.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

const TAB = 'html/common/new_service'
const OLDER = 'html/common/service'
const busy = '网络繁忙，请稍后重试'

// Each row gives who taps, how the phone starts, the entry, the toast expected and the id of the
// page that opens; undefined means that there is none.
test.each([
  ['a guest', {}, '企业展示', '尚未登录', 'html-common-login-login.html'],
  ['a guest', {}, '董事会', undefined, 'html-common-service-board_of_directors'],
  ['a guest', {}, '查看详情', '敬请期待!', undefined],
  ['a guest on a slow network', { network: '2g' as const }, '查看详情', busy, undefined],
  ['a member', { store: { public_tk: 't-1' } }, '我的企业', undefined, 'html-common-my_company-all_company'],
])('%s with %j taps %s', async (_, start, entry, words, id) => {
  const phone = testPhone({ ...start, replies: { '': {} } })
  const page = await phone.visit(TAB)
  await page.tap(entry)
  // The first open page is the tab itself, so only what the tap has opened is compared.
  expect([phone.toasts, phone.open.slice(1)]).toEqual([words ? [words] : [], id ? [id] : []])
})

// A refusal keeps the assistant away without a word to the member, yet the event "boot" still
// brings it. The second visit has an id of its own because the first page is still open.
test('the assistant of the earlier page comes when the server says that it is open, or when it is called', async () => {
  const phone = testPhone({ replies: { 'Robot/is_open': { err_code: 1, msg: '维护中' } } })
  const page = await phone.visit(OLDER)
  await phone.pass(300)
  expect([page.has('朵朵'), phone.toasts]).toEqual([false, []])
  await page.fire('boot')
  expect(page.has('朵朵')).toBe(true)
  phone.replies['Robot/is_open'] = {}
  const again = await phone.visit(OLDER, {}, { id: 'again' })
  await phone.pass(300)
  expect(again.has('朵朵')).toBe(true)
})

// The tap has to pass on both the number and the title: the title begins the page, and "应收账款"
// shows that a text about receivables came with it.
test('each service of the management has its own text', async () => {
  const phone = testPhone()
  const page = await phone.visit('html/common/service/management')
  await page.tap('保理业务')
  const text = phone.screen('html-common-introduce-index').text
  expect([text.startsWith('保理业务'), text.includes('应收账款')]).toEqual([true, true])
})

test('a film that could not be loaded, or waits on a dead line, is loaded anew and goes on from there', async () => {
  const phone = testPhone()
  const page = await phone.visit(TAB)
  const player = page.element.querySelector('video')!
  const loads: number[] = []
  // Like a real player, this one goes back to the start when it loads. It notes the place first,
  // so `loads` shows where the film stood each time.
  player.load = () => {
    loads.push(player.currentTime)
    player.currentTime = 0
  }
  const play = '播放企业智能服务中心介绍'
  await page.tap(play)
  player.currentTime = 3
  Object.defineProperty(player, 'error', { value: {}, configurable: true })
  player.dispatchEvent(new Event('error'))
  await phone.pass()
  await page.tap(play)
  // The player now claims to be playing with data for the current moment only, as on a line that
  // has gone dead.
  Object.defineProperties(player, { paused: { value: false }, readyState: { value: 2 } })
  player.dispatchEvent(new Event('waiting'))
  await phone.pass(20_000)
  // Two loads, one for the tap after the error and one for the long wait, both begun at second 3.
  // The film stands at 3 again, so the page has put the place back after each.
  expect([player.currentTime, loads, page.has(play)]).toEqual([3, [3, 3], false])
})
