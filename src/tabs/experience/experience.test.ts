/*
 * Runs the tab of short videos on a simulated phone and checks which lists it asks for, what it
 * shows and what it hands to the player. `open` visits the tab, waits for its first list and
 * returns `sent`, which sums up the requests for videos in order. Further tests change or remove
 * the member, refuse or lose replies, and tap the robot's entries.
 */
import { expect, test, vi } from 'vitest'
import type { Fields } from '../../common/text/form_body'
import { testPhone } from '../../testing'

const TAB = 'html/common/new_experience'
const video = (id: number) => ({ id, video_name: `视频${id}`, video_img: '', video_url: '', avatar_img: '' })
const videos = (from: number, count: number) => Array.from({ length: count }, (_, i) => video(from + i))
const store = { public_tk: 't-1', is_login: '1', my_data: JSON.stringify({ id: 1, friends_tk: 'F1' }) }
const session = { 'VersionUpdate/update': {} }

async function open(start: Parameters<typeof testPhone>[0] = {}) {
  const phone = testPhone({ ...start, replies: { ...session, ...start.replies } })
  const page = await phone.visit(TAB)
  // What follows the first picture comes in three steps.
  for (const _ of '123') await phone.pass(100)
  const lists = () => phone.requests.filter(({ to }) => to.startsWith('video/'))
  // Path, page and last video in short: `video/Index/zxsp` with p 2 and id 10 reads "zxsp 2 10".
  // Fields that weren't sent are left out.
  const sent = () => lists().map(({ to, fields: { p, id } }) => [to.split('/')[2], p, id].filter(Boolean).join(' '))
  return { phone, page, sent }
}

test('each category pages on by itself, and the player goes on where it stands', async () => {
  // Only requests for further pages carry `p`, so they get videos 11 to 20 and the first ones 1 to
  // 10.
  const pages = ({ p }: Fields) => ({ data: p ? videos(11, 10) : videos(1, 10) })
  const { phone, page, sent } = await open({ store, replies: { rmsp: pages, zxsp: pages } })
  await page.tap('最新视频')
  await page.tap('点击加载更多')
  await page.tap('热门视频')
  await page.tap('点击加载更多')
  await page.tap('最新视频')
  // Going back to a category that has videos asks for nothing. The hot list pages by number alone,
  // the others also send the id of their last video.
  expect(sent()).toEqual(['rmsp', 'zxsp', 'zxsp 2 10', 'rmsp 2'])

  // No list has told a key here, so the member's own is used, and it is read at the tap: F2, not
  // F1.
  phone.phone.store.set('my_data', JSON.stringify({ id: 2, friends_tk: 'F2' }))
  await page.tap('视频12')
  const { show_msg, ...handed } = phone.phone.pages.find('html-common-lcs_star-video')?.extras ?? {}
  // Video 12 stands at index 11, after two pages of 10, and `now_p` tells the player where to go
  // on.
  expect(handed).toEqual({ d: video(12), _url: 'video/Index/zxsp', index: 11, now_p: 2, uftk: 'F2' })
  expect(show_msg).toHaveLength(20)
})

test('the player gets the key that came with the first videos, but none of who has left', async () => {
  const { phone, page } = await open({ store, replies: { rmsp: { uftk: 'K1', data: videos(1, 2) } } })
  const key = async () => {
    await page.tap('视频1')
    return phone.phone.pages.find('html-common-lcs_star-video')?.extras
  }
  // The key from the list goes before the member's own F1.
  expect(await key()).toMatchObject({ uftk: 'K1' })
  phone.phone.pages.close(phone.phone.pages.find('html-common-lcs_star-video')!)
  phone.phone.store.delete('my_data')
  phone.replies.rmsp = { data: videos(1, 2) }
  // Showing the tab again is when it notices that the member has gone: it forgets the key and
  // loads the list anew. That reply must bring no key, or it would count again.
  phone.phone.pages.show(phone.phone.pages.find(phone.open[0])!)
  await phone.pass(1100)
  expect(await key()).toMatchObject({ uftk: '' })
})

test('whom a member follows is shown to nobody else', async () => {
  const { phone, page, sent } = await open({ store, replies: { gzsp: { data: videos(1, 2) }, rmsp: { data: [] } } })
  await page.tap('关注视频')
  phone.phone.store.delete('my_data')
  // A guest is refused this list, so a video still on the page could only be left from the member.
  phone.replies.gzsp = { err_code: 1 }
  phone.phone.pages.show(phone.phone.pages.find(phone.open[0])!)
  await phone.pass(100)
  // Only the category on show is asked for again; the hot one waits until it is chosen.
  expect([page.has('视频1'), sent()]).toEqual([false, ['rmsp', 'gzsp', 'gzsp']])
})

test('the reward videos are a page of their own', async () => {
  const { phone, page } = await open({ replies: { rmsp: { data: videos(1, 3) } } })
  await page.tap('奖励视频')
  expect(phone.open).toContain('html-common-lcs_star-video_reward')
  // This category has no list of its own, so the tab stays on the one it was showing.
  expect(page.has('视频1')).toBe(true)
})

test('after its end a list can be asked for more', async () => {
  // 9 videos are fewer than a full page of 10, so the list says it has ended, yet a tap still asks
  // for page 2.
  const { page, sent } = await open({ replies: { rmsp: ({ p }) => ({ data: p ? videos(10, 1) : videos(1, 9) }) } })
  await page.tap('无更多数据')
  expect(page.has('视频10')).toBe(true)
  expect(sent()).toEqual(['rmsp', 'rmsp 2'])
})

test('a page that the server refused is asked for again, so that no video is left out', async () => {
  const refusal = { err_code: 1, msg: '系统繁忙' }
  const { page, sent } = await open({ replies: { rmsp: ({ p }) => (p ? refusal : { data: videos(1, 10) }) } })
  await page.tap('点击加载更多')
  await page.tap('点击加载更多')
  // A refusal takes the page number back from 2 to 1. Otherwise the second tap would ask for page
  // 3 and page 2 would be missing.
  expect(sent()).toEqual(['rmsp', 'rmsp 2', 'rmsp 2'])
})

test('videos that a renewal of the session has swallowed come once it has ended', async () => {
  const answers = [{ err_code: 300, msg: '' }, { data: videos(1, 2) }]
  const { page } = await open({
    store,
    secrets: { login_credential: 'secret1' },
    replies: {
      // The first call gets the reply that sets off the renewal, the repeated one gets the videos.
      rmsp: () => answers.shift() ?? {},
      'NewLogin/initialData': { a: btoa(`${'048'.repeat(128)}101234567`) },
      'NewLogin/doLogin': { public_tk: 't-2', data: { id: 1, mobile: '13800000001' } },
    },
  })
  expect(page.has('视频2')).toBe(true)
})

test('without a network the member can try again', async () => {
  const { phone, page } = await open({ replies: { rmsp: 'lost' } })
  phone.replies.rmsp = { data: videos(1, 2) }
  // A lost first page leaves the category without videos, so it can begin once more.
  await page.tap('点击重试')
  expect(page.has('视频1')).toBe(true)
})

test('the robot asks the server before it opens the questions, not before the suggestions', async () => {
  const { phone, page } = await open({
    replies: { rmsp: { data: [] }, get_question: { err_code: 1, msg: '问答维护中' } },
  })
  await page.tap('禾禾')
  await page.tap('问一问')
  expect(phone.toasts).toEqual(['问答维护中'])
  // Watched only from here on, so the last call is that of the suggestions. They open although
  // `get_question` would still be refused.
  const opening = vi.spyOn(phone.phone.pages, 'open')
  await page.tap('提建议')
  expect(opening.mock.lastCall?.[0]).toMatchObject({ id: 'webpage-robot-suggest', extras: { type_id: 5 } })
})
