/*
 * Checks the answer to the server's question against Node's own Base64 and MD5, then plays the
 * page `video_detail` on a test phone. `watch` opens that page with a film and returns an `end`
 * that stands for the film running out. The tests send media events to the video element by hand
 * and look at the requests, the dialogs and the place in the film.
 */
import { createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'
import { answerOf } from './reward_video'

const base64 = (text: string) => Buffer.from(text).toString('base64')
const md5 = (text: string) => createHash('md5').update(text).digest('hex')

// In '会2员1' the places 1 and 3 hold 2 and 1, so Base64 runs twice and MD5 once. Two zeros leave
// the text as it is. A letter at a place, or a place past the end, gives no answer.
test.each([
  ['x0y0', 1, 3, 'x0y0'],
  ['会2员1', 1, 3, md5(base64(base64('会2员1')))],
  ['x2yz', 1, 3, undefined],
  ['x2', 1, 9, undefined],
])('the question "%s" with digits at %i and %i', (a, b, c, answer) => expect(answerOf({ a, b, c })).toBe(answer))

const film = { id: 7, title: '认识沐辰币', thumb_url: '', video_url: 'http://films.test/7' }
/**
 * Both digits of this question are 0, so its right answer is 'x0y0' itself.
 */
const replies = {
  get_video_controller: { data: 'viewing' },
  get_video_controller_r: { data: { a: 'x0y0', b: 1, c: 3 } },
  'VbPromotionalVideo/index': { err_code: 1, msg: '您已领取过' },
}

async function watch(type_id: number) {
  const phone = testPhone({ replies })
  const page = await phone.visit('html/common/lcs_star/video_detail', { msg: film, type_id })
  const player = page.element.querySelector('video')!
  const end = async () => {
    player.dispatchEvent(new Event('ended'))
    await phone.pass()
  }
  return { phone, page, player, end }
}

test('the first end of a film asks for its reward, whatever the server says to it', async () => {
  const { phone, end } = await watch(1)
  await end()
  await end()
  expect(phone.dialogs.text).toContain('您已领取过')
  // Two ends make only one round of three calls. The film's id goes under one of two names, hence
  // the `??`; 'viewing' from the first reply comes back in the next two, and the answer joins in
  // the last.
  expect(phone.requests.map(({ fields: { type_id, v_id, tk, v_salt } }) => [type_id ?? v_id, tk, v_salt])).toEqual([
    ['7', undefined, undefined],
    ['7', 'viewing', undefined],
    ['7', 'viewing', 'x0y0'],
  ])
})

test('when the network is away at the end, the reward can be asked for again without the film', async () => {
  const { phone, end } = await watch(1)
  const { get_video_controller_r } = phone.replies
  phone.replies.get_video_controller_r = 'lost'
  await end()
  phone.replies.get_video_controller_r = get_video_controller_r
  await phone.dialogs.tap('重试')
  expect(phone.dialogs.text).toContain('您已领取过')
})

test('a film that broke off, or waits on a dead line, is loaded anew and goes on from there', async () => {
  const { phone, page, player } = await watch(1)
  let loads = 0
  // Loading puts the place back to 0, so a 3 afterwards can only come from the page itself.
  player.load = () => {
    loads++
    player.currentTime = 0
  }
  await page.tap('继续播放')
  player.currentTime = 3
  player.dispatchEvent(new Event('timeupdate'))
  // The film isn't paused yet has no data beyond the present picture: a dead line, as the page
  // sees it.
  Object.defineProperties(player, { paused: { value: false }, readyState: { value: 2 } })
  player.dispatchEvent(new Event('waiting'))
  await phone.pass(20_000)
  expect([player.currentTime, loads]).toEqual([3, 1])

  Object.defineProperty(player, 'error', { value: {} })
  player.dispatchEvent(new Event('error'))
  await phone.pass()
  await page.tap('继续播放')
  expect([player.currentTime, loads]).toEqual([3, 2])
})

test('any other film only plays', async () => {
  const { phone, end } = await watch(2)
  await end()
  expect(phone.requests).toEqual([])
})

test('who winds forward lands where they were', async () => {
  const { player } = await watch(2)
  player.currentTime = 3
  player.dispatchEvent(new Event('timeupdate'))
  // A jump from 3 to 9 is undone, while going back to 1 is allowed.
  player.currentTime = 9
  player.dispatchEvent(new Event('seeking'))
  expect(player.currentTime).toBe(3)
  player.currentTime = 1
  player.dispatchEvent(new Event('seeking'))
  expect(player.currentTime).toBe(1)
})
