/*
 * Plays a member's hands on the video feed and on the pages around it: likes, comments, coins and
 * reports. Tests that begin with `open` get a feed of ten videos handed over by the page before,
 * then act through `swipe` and `tap` and read the visible slide, the film's address, the toasts
 * and the requests. Replies are looked up by call and may be functions or be exchanged halfway, so
 * that a call can fail first and succeed later. The member in `store` is F1, while the videos
 * belong to F9 unless a test says otherwise.
 */
import { expect, test, vi } from 'vitest'
import { keepSession } from '../../common/server/session'
import type { Fields } from '../../common/text/form_body'
import { lateReply, type TestPhone, testPhone } from '../../testing'

const FEED = 'html/common/lcs_star/new_video'
const ID = 'html-common-lcs_star-video'
const video = (id: number, more: object = {}) => ({
  id,
  video_name: `视频${id}`,
  video_url: `http://films.test/${id}`,
  video_img: '',
  ftk: 'F9',
  nick_name: '程以宁',
  like_count: '7',
  leave_msg_count: '2',
  is_like: 0,
  ...more,
})
const videos = (from: number, count: number) => Array.from({ length: count }, (_, i) => video(from + i))
const store = {
  public_tk: 't-1',
  is_login: '1',
  my_data: JSON.stringify({ id: 1, friends_tk: 'F1', nick_name: '芳芳' }),
}

type Start = Parameters<typeof testPhone>[0]

/** A finger on the feed, and what it sees. */
function hands(phone: TestPhone, page: { element: HTMLElement }) {
  const box = page.element.querySelector('.window') as HTMLElement
  // A height of 700 puts a quarter of the screen at 175 px, which the swipes of 174 and 176 below
  // lie on either side of.
  Object.defineProperty(box, 'clientHeight', { value: 700 })
  const touch = (type: string, y: number) =>
    box.dispatchEvent(Object.assign(new Event(type), { touches: [{ clientX: 100, clientY: y }] }))
  /** A finger that goes so many px up, or down below 0. */
  async function swipe(way: number) {
    // With 300 the finger ends at 100, higher up, and the next video comes. With -300 it ends at
    // 700, and the one before returns.
    touch('touchstart', 400)
    touch('touchmove', 400 - way)
    touch('touchend', 400 - way)
    await phone.pass(150)
  }
  // Looked up anew at each call, since another slide loses `inert` after a swipe. In spite of the
  // cast it gives null when a list has no videos.
  const shown = () => page.element.querySelector('.slide:not([inert])') as HTMLElement
  return { swipe, shown }
}

async function open(extras: object = {}, start: Start = {}) {
  const phone = testPhone({ store, ...start })
  // `uftk` is the viewer as the server named them and has to match `friends_tk` in `store`; an
  // empty one is a guest. Page 1 is what was handed over, so the next request is for page 2.
  // `extras` come last and replace any of these.
  const handed = { show_msg: videos(1, 10), _url: 'video/Index/zxsp', uftk: 'F1', index: 0, now_p: 1, ...extras }
  const page = await phone.visit(FEED, handed, { id: ID })
  await phone.pass(1000)
  const { shown, swipe } = hands(phone, page)
  // Takes the first button of the visible slide whose text contains `name`. When there is none,
  // nothing is tapped and no error is thrown, so a wrong name shows only in what the test expects
  // later.
  const tap = async (name: string) => {
    ;[...shown().querySelectorAll('button')].find(({ textContent }) => textContent?.includes(name))?.click()
    await phone.pass()
  }
  // Keeps only requests for a further page, which carry `p`. One with page 2 and id 10 reads "2
  // after 10"; without an id it is just "2".
  const asked = () =>
    phone.requests
      .filter(({ fields }) => 'p' in fields)
      .map(({ fields: { p, id } }) => [p, id].filter(Boolean).join(' after '))
  const film = () => page.element.querySelector('video')?.getAttribute('src')
  return { phone, page, swipe, shown, tap, asked, film }
}

test('a swipe of a quarter of the screen goes on by one video, and only that one loads', async () => {
  const { film, page, phone, shown, swipe } = await open()
  await swipe(-400)
  await swipe(174)
  // Neither swipe counted: there is nothing before the first video, and 174 px is short of a
  // quarter.
  expect(film()).toBe('http://films.test/1')
  await swipe(176)
  expect([shown().textContent, film()]).toEqual([expect.stringContaining('视频2'), 'http://films.test/2'])
  await phone.pass(400)
  const player = page.element.querySelector('video')!
  const pause = vi.spyOn(player, 'pause')
  // Makes the player look as if it were running, so that a click on it has to pause.
  vi.spyOn(player, 'paused', 'get').mockReturnValue(false)
  player.click()
  expect(pause).toHaveBeenCalledOnce()
  expect(page.element.querySelectorAll('video')).toHaveLength(1)
  expect(page.element.querySelectorAll('section')).toHaveLength(4)
})

test.each([
  ['video/Index/zxsp', 6, ['2 after 10']],
  ['video/Index/rmsp', 6, ['2']],
  // Near the end already, it asks at once, without an id.
  ['video/Index/zxsp', 8, ['2']],
])('%s, opened at %i, goes on with the next page', async (_url, index, expected) => {
  const { asked, shown, swipe } = await open({ _url, index }, { replies: { sp: { data: videos(11, 10) } } })
  for (const _ of '1234') await swipe(300)
  // Index 6 shows video 7, and four swipes lead to video 11, the first of the fetched page. This
  // fails if that page isn't added behind the ten.
  expect(shown().textContent).toContain(`视频${index + 5}`)
  expect(asked()).toEqual(expected)
})

test('a page that was lost is asked for again, an empty one is the end', async () => {
  const answers = ['lost', { data: [] }]
  // The first request is lost and the second finds nothing. A third would get 500, and would also
  // show as an extra entry in `asked`.
  const { asked, swipe } = await open({ index: 7 }, { replies: { zxsp: () => answers.shift() ?? 500 } })
  for (const _ of '1234') await swipe(300)
  expect(asked()).toEqual(['2 after 10', '2 after 10'])
})

test('a like counts on the video that was tapped, whichever shows when the answer comes', async () => {
  const [late, answer] = lateReply()
  // Only the like of video 1 waits for `answer`; others are answered at once.
  const dz = ({ video_id }: Fields) => (video_id === '1' ? late() : {})
  const { phone, shown, swipe, tap } = await open({}, { replies: { dz } })
  await tap('点赞')
  await tap('点赞') // the first is still under way
  await swipe(300)
  await tap('点赞')
  // Three taps make two requests: the second tap on video 1 is dropped while the first is under
  // way, but video 2 doesn't have to wait for it.
  expect(phone.requests.filter(({ to }) => to === 'video/Index/dz')).toHaveLength(2)
  expect(shown().textContent).toContain('点赞8')
  answer({})
  await swipe(-300)
  // The late answer raised video 1 from 7 to 8, although video 2 was showing when it came.
  expect(shown().textContent).toContain('点赞8')
})

test('who signs in while watching counts as signed in', async () => {
  const { phone, tap } = await open({ uftk: '' }, { store: {}, replies: { dz: {} } })
  await tap('点赞')
  expect([phone.toasts, phone.open]).toEqual([['尚未登录'], [ID, 'html-common-login-login']])
  // Signs in behind the open feed. The feed was opened as a guest, so its own `uftk` stays empty;
  // the like goes through because the stored member has changed since then.
  phone.phone.store.set('my_data', store.my_data)
  await tap('点赞')
  expect(phone.requests.at(-1)?.to).toBe('video/Index/dz')
})

test('a like whose answer was lost shows as the server has it', async () => {
  // A request without `p` is the one that looks up the likes again after the lost answer. Its like
  // and its count of 8 differ from the video handed over, so they can only have come from there.
  const lists = { zxsp: ({ p }: Fields) => ({ data: p ? [] : [video(1, { is_like: 1, like_count: 8 })] }), dz: 'lost' }
  const { shown, tap } = await open({}, { replies: lists })
  await tap('点赞')
  expect(shown().querySelector('[aria-pressed="true"]')?.textContent).toBe('点赞8')
})

test('after a sign-in the likes are those of the member, and a tap never takes away one that showed as none', async () => {
  const lists = { zxsp: ({ p }: Fields) => ({ data: p ? [] : videos(1, 10) }), dz: {} }
  const { phone, shown, tap } = await open({ uftk: '' }, { store: {}, replies: lists })
  // The lookup that follows the sign-in fails, so the feed still shows the guest's view, without
  // likes, when the button is tapped.
  phone.replies.zxsp = 'lost'
  keepSession({ ok: true, err_code: 0, msg: '', public_tk: 't-1', data: JSON.parse(store.my_data) })
  await phone.pass()
  phone.replies.zxsp = { data: [video(1, { is_like: 1, like_count: 8 })] }
  // The tap first asks for the member's own likes and finds that this one is there already.
  // Sending `dz` now would take it away, because that call only turns a like over.
  await tap('点赞')
  const heart = () => shown().querySelector('[aria-pressed="true"]')?.textContent
  expect([heart(), phone.requests.some(({ to }) => to.endsWith('dz'))]).toEqual(['点赞8', false])
  // Now the like is visible, so a tap means to remove it and `dz` is sent.
  await tap('点赞')
  expect([heart(), phone.requests.at(-1)?.to]).toEqual([undefined, 'video/Index/dz'])
})

test.each([
  ['arrives', {}, ['点赞8', '点赞7']],
  ['is lost', 'lost', ['点赞8', '点赞7']],
  // The video is left before that, each time.
  ['comes later', new Promise<object>(() => {}), ['点赞7', '点赞8']],
])('a like whose answer %s is known when the video is opened again', async (_, answer, counts) => {
  let isLiked = false
  const rmsp = ({ p }: Fields) => ({
    data: p ? [] : [video(1, { is_like: isLiked ? 1 : 0, like_count: isLiked ? 8 : 7 })],
  })
  const dz = () => {
    // The server turns the like over before it answers, so it has counted even where the answer is
    // lost or never comes.
    isLiked = !isLiked
    return answer
  }
  const phone = testPhone({ store, replies: { 'VersionUpdate/update': {}, rmsp, dz } })
  const tab = await phone.visit('html/common/new_experience')
  for (const _ of '123') await phone.pass(100)
  const feedPage = () => phone.screen(ID).element.querySelector('.slide:not([inert])') as HTMLElement
  const like = async () => {
    await tab.tap('视频1')
    await phone.pass(2000)
    ;[...feedPage().querySelectorAll('button')].find(({ textContent }) => textContent?.includes('点赞'))?.click()
    await phone.pass()
    const count = feedPage().querySelector('[aria-pressed]')?.textContent
    // Closes the feed, so that the next round opens it again from the tab.
    phone.phone.back()
    await phone.pass(1000)
    return count
  }
  // The two rounds run one after the other. When the answer never comes, the first still reads 7
  // and the second reads 8, which the server had meanwhile; after both, the like is off again.
  expect([await like(), await like()]).toEqual(counts)
  expect(isLiked).toBe(false)
})

test('a second finger leaves no feed between two videos; wheel and keys move it by one', async () => {
  const { film, page, phone } = await open()
  const box = page.element.querySelector('.window') as HTMLElement
  const touch = (type: string, ...ys: number[]) =>
    box.dispatchEvent(Object.assign(new Event(type), { touches: ys.map((clientY) => ({ clientY })) }))
  touch('touchstart', 400)
  touch('touchmove', 250)
  // The first finger has dragged the feed 150 px when a second one lands. The track must return to
  // an offset of 0 instead of staying there.
  touch('touchstart', 250, 500)
  expect((page.element.querySelector('.track') as HTMLElement).style.transform).toContain('+ 0px')
  // Two wheel events in quick succession count as one step, from video 1 to video 2.
  for (const deltaY of [40, 60]) box.dispatchEvent(new WheelEvent('wheel', { deltaY }))
  await phone.pass(150)
  expect(film()).toBe('http://films.test/2')
  box.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true }))
  await phone.pass(150)
  expect(film()).toBe('http://films.test/3')
})

test.each([
  ['', { coin: 30, sur_coin: 20 }, '请输入赠送数量'],
  ['1', { coin: 0, sur_coin: 0 }, '赠送的沐辰币数量超过自己持有数量'],
])('coins for a video: "%s" of %j says %s', async (typed, balance, told) => {
  const phone = testPhone({ store, replies: { get_all_coin: balance } })
  const packet = await phone.visit('html/common/lcs_star/red_bag', { d: video(1) })
  await packet.type('赠送沐辰币', typed)
  await packet.tap('确定赠送')
  // An empty field is told apart from a gift that is too large: 1 is more than the 0 coins held.
  expect(phone.toasts).toEqual([told])
})

test('the own video leads to the studio and takes neither likes nor coins', async () => {
  const { phone, tap } = await open(
    { show_msg: [video(1, { ftk: 'F1' })], now_p: 1 },
    { replies: { zxsp: { data: [] }, 'GZS/index': {} } },
  )
  await tap('点赞')
  await phone.pass(4000)
  await tap('红包')
  expect(phone.toasts).toEqual(['不可给自己点赞', '不可给自己打赏'])
  // A tap on the author's name opens the member's own studio, which is told the id of the feed it
  // was opened from.
  await tap('程以宁')
  expect(phone.phone.pages.find('html-common-lcs_star-studio')?.extras).toEqual({ prev_id: ID })
})

const comment = { id: 5, nick_name: '李<强>', content: '好', down_count: 1 }

test('an answer names whom it is for, and shows exactly as it was typed', async () => {
  const sent: Fields[] = []
  const replies = {
    'Index/comment': { data: [comment] },
    comment_create: (fields: Fields) => {
      sent.push(fields)
      return { id: 9 }
    },
    // Returns the content just as it was sent, so the text checked below has been marked on
    // sending and read back for display.
    second_comment: () => ({ data: [{ id: 6, nick_name: '芳芳', content: sent[0].content }] }),
  }
  const { page, phone, tap } = await open({}, { replies })
  await tap('评论')
  await page.tap('李<强>好')
  // Only the opening that names the addressee stands in the field, which counts as no answer, so
  // nothing is sent.
  await page.tap('发送')
  expect(phone.toasts).toEqual(['请输入想回复的内容'])
  // The typed text keeps the whole opening `回复李<强>: `. If it became shorter than that, the answer
  // would turn back into a plain comment.
  await page.type('说点什么吧', '回复李<强>: 1 < 2 & <b>')
  await page.tap('发送')
  expect(sent).toMatchObject([
    {
      video_id: '1',
      a_id: '5',
      level: '1',
      ftk: 'F1',
      content: expect.stringContaining("<span class='reply_man'>@李"),
    },
  ])
  expect(page.text).toContain('芳芳@李<强>: 1 < 2 & <b>')
  // An answer leaves the number of comments at 2; only the comment below raises it to 3.
  expect(page.text).toContain('2条评论')

  await page.type('说点什么吧', '谢谢')
  await page.tap('发送')
  // Level 0 shows that sending the answer also let go of its addressee.
  expect(sent[1]).toMatchObject({ content: '谢谢', level: '0' })
  expect(page.text).toContain('3条评论')
})

test('one odd entry hides no others, and who has no nickname is answered like anybody', async () => {
  // Null, a list, and an object whose `toString` can't be called: turning the last into text would
  // throw and could take the whole list with it.
  const odd = [null, ['x'], { toString: 0 }].map((content, i) => ({ id: 20 + i, nick_name: content, content }))
  const replies = {
    'Index/comment': { data: [...odd, { ...comment, nick_name: null }] },
    comment_create: {},
    second_comment: { data: [...odd, { id: 6, nick_name: '芳芳', content: '谢谢' }] },
  }
  const { page, phone, tap } = await open({}, { replies })
  await tap('评论')
  await page.tap('查看回复(1)')
  expect(page.text).toContain('芳芳谢谢')
  await page.tap('好')
  // Without a nickname the opening is just `回复: `, and the answer still goes to comment 5.
  expect(page.field('说点什么吧').value).toBe('回复: ')
  await page.type('说点什么吧', '回复: 同意')
  await page.tap('发送')
  const sent = phone.requests.find(({ to }) => to.endsWith('comment_create'))
  expect(sent?.fields).toMatchObject({ a_id: '5', content: "<span class='reply_man'>@</span>: 同意" })
})

test('what was being typed is there when the comments are opened again, for its own video', async () => {
  const replies = { 'Index/comment': { data: [comment] }, comment_create: {}, second_comment: { data: [] } }
  const { page, phone, shown, swipe, tap } = await open({}, { replies })
  const field = () => page.field('说点什么吧')
  ;[...shown().querySelectorAll('button')].at(-1)?.focus()
  await tap('评论')
  expect(document.activeElement?.getAttribute('aria-label')).toBe('评论')
  await page.tap('李<强>好')
  await page.type('说点什么吧', '回复李<强>: 同意')
  // Back closes the comments but not the feed, and the focus returns to the button that opened
  // them.
  phone.phone.back()
  await phone.pass(300)
  expect([document.activeElement?.textContent, page.isOpen]).toEqual(['评论2', true])

  await swipe(300)
  await tap('评论')
  // The draft belongs to video 1, so the field for video 2 starts empty.
  expect(field().value).toBe('')
  await page.tap('关闭')
  await swipe(-300)
  await tap('评论')
  expect(field().value).toBe('回复李<强>: 同意')
  await page.tap('发送')
  // The addressee came back along with the text. Had only the text been kept, this would go out as
  // a comment of level 0, without `a_id`.
  expect(phone.requests.find(({ to }) => to.endsWith('comment_create'))?.fields).toMatchObject({
    a_id: '5',
    level: '1',
  })
  expect(field().value).toBe('')
})

test('a comment that arrived, though its answer was lost, stands in the list and no longer in the field', async () => {
  const arrived = { ...comment, id: 9, nick_name: '芳芳', content: '谢谢' }
  const { page, phone, tap } = await open({}, { replies: { 'Index/comment': { data: [] }, comment_create: 'lost' } })
  await tap('评论')
  // Set after the panel has loaded an empty list, so id 9 is unknown when the comment is sent. A
  // new id with the same content is what marks it as arrived.
  phone.replies['Index/comment'] = { data: [arrived] }
  await page.type('说点什么吧', '谢谢')
  await page.tap('发送')
  expect([page.text.includes('芳芳谢谢'), page.field('说点什么吧').value]).toEqual([true, ''])
  // The count rises from 2 to 3 although the reply to the comment itself was lost.
  expect(page.text).toContain('3条评论')
})

test('comments that the server refuses leave the panel empty, not with those of another video', async () => {
  const { page, phone, swipe, tap } = await open({}, { replies: { 'Index/comment': { data: [comment] } } })
  await tap('评论')
  await page.tap('关闭')
  // Video 1 has loaded its comment by now, so a leftover would show in the panel of video 2.
  phone.replies['Index/comment'] = { err_code: 1, msg: '稍后再试' }
  await swipe(300)
  await tap('评论')
  expect(page.text).toContain('还没有评论')
})

test.each([
  ['kinds without a code are no failure', { data: [{ id: 1, type_name: '广告' }] }, []],
  ['none, and why', { data: null }, ['稍后再试']],
])('a report offers %s', async (_, reply, told) => {
  const phone = testPhone({ store, replies: { spjb_type: { err_code: null, msg: '稍后再试', ...reply } } })
  await phone.visit('html/common/lcs_star/report', { d: video(1) })
  // `err_code` is null in both cases, so it is the missing list that brings up the message.
  expect(phone.toasts).toEqual(told)
})

test('when the browser refuses to begin, the play button shows', async () => {
  const refused = Object.assign(new Error('No gesture.'), { name: 'NotAllowedError' })
  // Only the first call is refused; later ones reach the usual `play` again.
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockRejectedValueOnce(refused)
  const { page, swipe } = await open()
  expect(page.has('播放')).toBe(true)
  await page.tap('播放')
  // Two calls: the refused start and the one from the button, which then disappears.
  expect([page.has('播放'), play.mock.calls.length]).toEqual([false, 2])
  await swipe(300)
  expect(page.has('播放')).toBe(false)
  // The prototype is shared by every player in this file, so the spy has to go before the next
  // test.
  play.mockRestore()
})

test('the earlier feed keeps the place of each list, also when the first one was lost', async () => {
  const replies = { rmsp: 'lost', zxsp: ({ p }: Fields) => ({ data: p ? [] : videos(1, 3) }), mv: { err_code: 1 } }
  const phone = testPhone({ store, replies })
  const page = await phone.visit('html/common/lcs_star/video', {}, { id: ID })
  const { shown, swipe } = hands(phone, page)
  await phone.pass(4000)
  await page.tap('最新视频')
  await swipe(300)
  // The list has three videos, so its next page is asked for after id 3.
  expect(phone.requests.at(-1)?.fields).toMatchObject({ p: '2', id: '3' })
  await page.tap('音乐')
  expect([phone.toasts.at(-1), shown()]).toEqual(['暂无视频', null])
  await page.tap('最新视频')
  // The second video still shows after a visit to another list, one that had nothing to show.
  expect(shown().textContent).toContain('视频2')
  await page.tap('热门视频')
  await phone.pass(4000)
  // The first list was lost when the page opened, so it has no place to keep: the retry begins at
  // its first video, 21.
  phone.replies.rmsp = { data: videos(21, 3), uftk: 'F1' }
  await page.tap('点击重试')
  expect(shown().textContent).toContain('视频21')
  expect(page.has('点击重试')).toBe(false)
})
