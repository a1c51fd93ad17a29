/*
 * Drives the button to talk and the buttons that play clips, on a fake phone whose time moves with
 * `phone.pass`. `open` mounts `HoldToTalk`, sends it made-up pointer events and gathers clips and
 * failures in one list, so a test can compare all that came out of a press. The last test needs no
 * recorder: it mounts three `ClipButton`s over one shared `useClips`.
 */
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { usePage } from '../../common/page'
import { pages } from '../../pages'
import { ServiceFailure } from '../../platform/host'
import { SOUND } from '../../platform/memory'
import { testPhone } from '../../testing'
import ClipButton from './ClipButton.vue'
import { useClips } from './clips'
import HoldToTalk from './HoldToTalk.vue'

/** A page with the button, and what came of it. */
async function open(options: object = {}) {
  const phone = testPhone()
  const heard: unknown[] = []
  pages.talk = async () => () =>
    h(HoldToTalk, {
      shortest: 800,
      longest: 60,
      folder: '_documents/chat/audio/',
      ...options,
      // The file name is 12 random characters, so it is cut to a star; folder and seconds stay
      // comparable.
      onSpoken: ({ path, seconds }) => heard.push([path.replace(/\w{12}\.amr$/, '*'), seconds]),
      onFailed: (reason) => heard.push(reason),
    })
  const page = await phone.visit('talk')
  const finger = async (kind: string, clientY = 700) => {
    // A plain `Event` has no pointer fields, so they are assigned to it. A press begins at 700
    // unless told otherwise, and slides are measured from there.
    const event = Object.assign(new Event(`pointer${kind}`, { bubbles: true }), { clientY, button: 0, pointerId: 1 })
    const button = page.target('按住说话')
    // Browsers throw when a pointer that isn't active is captured, and pointer 1 exists only in
    // these events.
    button.setPointerCapture = () => {}
    button.dispatchEvent(event)
    await phone.pass()
  }
  return { phone, page, heard, finger }
}

const CLIP = '_documents/chat/audio/*'

// Both limits are tried from either side. 799 ms is less than `shortest` and dropped, 800 is not.
// From 700, a release at 650 is 50 px away and still sends; 649 and 751 are 51 px away, so the
// direction doesn't matter.
test.each([
  ['held for 799 ms, it is too short', 799, 700, '0 s录音时间太短', []],
  ['held for 800 ms, it is sent', 800, 700, '', [[CLIP, 0.8]]],
  ['50 px away, it is sent', 2000, 650, '', [[CLIP, 2]]],
  ['51 px away, it is dropped', 2000, 649, '', []],
  ['51 px below, it is dropped', 2000, 751, '', []],
])('%s', async (_what, ms, end, hint, sent) => {
  const { phone, page, heard, finger } = await open()
  await finger('down')
  expect(page.text).toContain('0 s手指上划，取消发送')
  await phone.pass(ms)
  await finger('move', end)
  await finger('up', end)
  await phone.pass(300)
  // The button's own label is cut off, so that an empty hint means nothing else is shown.
  expect(page.text.replace(/^按住说话!?/, '')).toBe(hint)
  expect(heard).toEqual(sent)
  // "Too short" stands for 800 ms from the release; with the 300 before, 1100 have passed.
  await phone.pass(800)
  expect(page.text).toBe('按住说话')
})

test('at its longest the clip goes out and the hint goes, while the finger still holds; no later slide takes it back', async () => {
  const { phone, page, heard, finger } = await open({ longest: 5 })
  await finger('down')
  await phone.pass(5000)
  await phone.pass(300)
  expect([heard, page.text]).toEqual([[[CLIP, 5]], '按住说话'])
  // The press ended by itself at 5 seconds, so `slide` and `release` find none and change nothing,
  // even 600 px away.
  await finger('move', 100)
  await finger('up', 100)
  await phone.pass(300)
  expect([heard.length, page.text]).toEqual([1, '按住说话'])
})

test('a tap without a finger begins, the next one ends; the back key drops it', async () => {
  const { phone, page, heard } = await open()
  await page.tap('按住说话')
  await phone.pass(1000)
  await page.tap('按住说话')
  expect(heard).toEqual([[CLIP, 1]])

  await page.tap('按住说话')
  await phone.pass(1000)
  // While a press goes on, its back handler drops the recording and returns true, which keeps the
  // page open.
  phone.phone.back()
  await phone.pass(1000)
  expect([page.isOpen, heard.length, page.text]).toEqual([true, 1, '按住说话'])
})

// Codes 1 and 2 end in a toast and are not passed on as failures; any other error is passed on
// with its message and without a toast. Either way the button is at rest again without a release.
test.each([
  [new ServiceFailure('没有麦克风', 1), ['不能获取录音对象'], []],
  [new ServiceFailure('没有麦克风权限', 2), ['不能获取录音对象：没有麦克风权限'], []],
  [new Error('坏了'), [], ['坏了']],
])('a recorder that fails with %s', async (failure, toasts, heardThen) => {
  const { phone, page, heard, finger } = await open()
  phone.device.recordVoice = () => Promise.reject(failure)
  await finger('down')
  await phone.pass(2000)
  expect([phone.toasts, heard, page.text]).toEqual([toasts, heardThen, '按住说话'])
})

test('one clip plays at a time; the same tap stops it', async () => {
  const phone = testPhone({ replies: { 'one.amr': '一', 'lost.amr': 404 } })
  phone.device.contents.set('_downloads/two.amr', new Blob(['二']))
  const play = vi.spyOn(phone.device, 'playSound')
  pages.clips = async () => ({
    setup() {
      // One `clips` for all three buttons: through it they know that another one is playing.
      const clips = useClips(usePage())
      // The button's text changes while it plays, so the test finds it by the fixed name of the
      // element around it.
      const button = (place: string, name: string) => h('div', { 'aria-label': name }, h(ClipButton, { clips, place }))
      return () => [
        button('http://files.test/one.amr', '一'),
        button('_downloads/two.amr', '二'),
        button('http://files.test/lost.amr', '三'),
      ]
    },
  })
  const page = await phone.visit('clips')
  const tap = async (name: string) => {
    page.target(name).querySelector('button')!.click()
    await phone.pass()
    return page.buttons.map((text) => text === '点击停止')
  }

  expect(await tap('一')).toEqual([true, false, false])
  // A tap on the second clip while the first one plays is ignored; it neither stops that one nor
  // waits its turn.
  expect(await tap('二')).toEqual([true, false, false])
  expect(await tap('一')).toEqual([false, false, false])
  expect(await tap('二')).toEqual([false, true, false])
  await phone.pass(SOUND)
  expect(page.buttons).not.toContain('点击停止')
  // Four taps, two sounds: the ignored tap and the one that stopped a clip started nothing.
  expect(play).toHaveBeenCalledTimes(2)

  await tap('三')
  expect(phone.toasts).toEqual(['错误码：404'])
  expect(page.buttons).not.toContain('点击停止')
})
