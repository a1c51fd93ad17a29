/*
 * Plays the studio and the pages around it on a test phone: lists, following, the bar, recording,
 * the council seat and the upload. Replies are laid down by address before a page opens, and tests
 * change them midway to show what is asked for again. The upload tests share `choose`, which picks
 * and names a film and returns a `send` that waits for the closing dialog. `grant` makes the keys
 * for one upload, so a test can tell by the `asset_id` which keys a step used.
 */
import { expect, test, vi } from 'vitest'
import { keepSession } from '../../common/server/session'
import type { Fields } from '../../common/text/form_body'
import { lateReply, testPhone } from '../../testing'

const STUDIO = 'html/common/lcs_star/studio'
const UPLOAD = 'html/common/lcs_star/upload'
const me = { id: 1, friends_tk: 'F1', nick_name: '芳芳', avatar_img: '', is_real_name: '1', mobile: '13800000001' }
/**
 * The member is kept as JSON text, so these tests start signed in.
 */
const store = { public_tk: 't-1', is_login: '1', my_data: JSON.stringify(me) }
const video = (id: number, is_verify: number) => ({ id, video_name: `视频${id}`, is_verify, is_election: 0 })
const user = { nick_name: '芳芳', avatar_img: 'a.png', user_intro: '', ftk: 'F1' }

test('the studio keeps three lists, and opens what has passed', async () => {
  // Ten videos: the first has passed, `i && 2` makes the second one wait with 0, and the other
  // eight have been turned down with 2.
  const studio = {
    user,
    concern_count: 12,
    like_count: '30',
    is_ls: 1,
    concern: [{ nick_name: '程以宁', ftk: 'F2' }],
    data: [video(1, 1), ...Array.from({ length: 9 }, (_, i) => video(i + 2, i && 2))],
    like: [video(20, 0)],
  }
  const phone = testPhone({ store, replies: { 'GZS/index': studio, my_videos: { data: [video(11, 1)] } } })
  const page = await phone.visit(STUDIO, { prev_id: '' })
  expect(page.text).toContain('简介：暂无简介')
  // Video 2 is still waiting, so a toast comes instead of the player.
  await page.tap('视频2')
  expect(phone.toasts).toEqual(['该视频尚未审核通过'])
  await page.tap('上拉显示更多')
  expect(phone.requests.at(-1)).toMatchObject({ to: 'video/GZS/my_videos', fields: { p: '2' } })
  await page.tap('关注')
  expect(page.text).toContain('程以宁简介：无')
  await page.tap('收藏')
  // Video 20 has not passed either, yet it opens from the list of liked ones.
  await page.tap('视频20')
  expect(phone.open.at(-1)).toBe('html-common-lcs_star-other_video')
})

test.each(['at once', 'later'])(
  'who is followed no longer leaves the list, also for who goes back %s',
  async (when) => {
    // The reply hangs until `answer` is called, which leaves room to go back before it comes.
    const [late, answer] = lateReply()
    const profile = { user: { ...user, ftk: 'F2' }, is_concern: 1 }
    const replies = { 'GZS/index': { user, concern: [{ nick_name: '程以宁', ftk: 'F2' }] }, my_concern: { data: [] } }
    const phone = testPhone({ store, replies: { ...replies, 'VideoUser/index': profile, concern_user: late } })
    const page = await phone.visit(STUDIO)
    await page.tap('关注')
    await page.tap('程以宁简介：无')
    await phone.screen('html-common-lcs_star-other').tap('已关注')
    // Here the profile is already closed when the answer arrives, and the list must still hear of
    // it.
    if (when === 'at once') phone.phone.back()
    answer({})
    await phone.pass()
    expect(page.text).not.toContain('程以宁')
  },
)

test('the pages of the bar replace one another above the feed', async () => {
  const replies = { 'GZS/index': {}, StarLCS: { data: [] }, '': { data: [] } }
  const phone = testPhone({ store, replies })
  // The feed gets its id by hand, as that differs from the one its address would give.
  await phone.visit(
    'html/common/lcs_star/new_video',
    { show_msg: [], uftk: 'F1' },
    { id: 'html-common-lcs_star-video' },
  )
  const tap = async (id: string, name: string) => {
    await phone.screen(id).tap(name)
    await phone.pass(1000)
  }
  await tap('html-common-lcs_star-video', '工作室')
  await tap('html-common-lcs_star-studio', '明星')
  // The studio has made way for the stars, and the feed still lies below.
  expect(phone.open).toEqual(['html-common-lcs_star-video', 'html-common-lcs_star-star'])
  await tap('html-common-lcs_star-star', '视频')
  // The way to the feed closes what is above it and opens no second one.
  expect(phone.open).toEqual(['html-common-lcs_star-video'])
})

test('a clip is kept where the upload finds it', async () => {
  const phone = testPhone({ store, replies: { 'GZS/index': {} } })
  const page = await phone.visit(STUDIO)
  // The device has no clip to give yet, which counts as a recording called off.
  await page.tap('拍摄')
  expect(phone.toasts).toEqual(['取消录制'])
  phone.device.videos.push(new Blob(['film'], { type: 'video/webm' }))
  await page.tap('拍摄')
  expect(phone.dialogs.text).toContain('视频已保存至相册，可到工作室去上传视频')
  const [path] = phone.device.contents.keys()
  expect(path).toMatch(/^_downloads\/video\/\w+\.webm$/)
  // The gallery holds the clip under the last part of the path where the file was kept.
  expect([...phone.device.gallery.keys()]).toEqual([path.split('/').at(-1)])
})

test('whom a member follows is asked for again after a lost answer, and for who signs in', async () => {
  const profile = { user: { ...user, ftk: 'F9' }, is_concern: 0, concern_count: 1 }
  const phone = testPhone({ replies: { 'VideoUser/index': profile, concern_user: 'lost' } })
  const page = await phone.visit('html/common/lcs_star/other', { d: { ftk: 'F9' } })
  // The call to follow is lost, but the server may have heard it. The page reads the profile again
  // and shows what stands there.
  phone.replies['VideoUser/index'] = { ...profile, is_concern: 1 }
  await page.tap('关注TA')
  expect(page.has('已关注')).toBe(true)
  phone.replies['VideoUser/index'] = profile
  // Signing in alone makes the page ask again; nothing is tapped in between.
  keepSession({ ok: true, err_code: 0, msg: '', public_tk: 't-1', data: { ...me, mobile: '13800000001' } })
  await phone.pass()
  expect(page.has('关注TA')).toBe(true)
})

test('a council member asks for a seat with a video; the studio begins anew', async () => {
  const phone = testPhone({ store, replies: { is_election: { msg: '已提交' } } })
  await phone.blankPage('studio')
  const extras = { d: video(1, 1), is_ls: 0 }
  // With `is_ls` 0 the same video has no button for the council seat.
  const other = await phone.visit('html/common/lcs_star/one_video', extras, { id: 'other' })
  expect(other.has('选举理事')).toBe(false)
  const page = await phone.visit('html/common/lcs_star/one_video', { ...extras, is_ls: 1 }, { opener: 'studio' })
  await page.tap('选举理事')
  await phone.dialogs.tap('知道了')
  // The page closes, and its opener is told to load anew.
  expect([page.isOpen, phone.events.map(({ to, event }) => `${to} ${event}`)]).toEqual([false, ['studio reload']])
})

const grant = (asset_id: string) => ({
  vod_i: { access_key_id: 'k', secret_access_key: 'geheim', security_token: 's', project_id: 'p', vod_server: 'v' },
  vod_c: { bucket: 'b', location: 'l', object: `${asset_id}/film`, asset_id },
})

/** Chooses a film of so many seconds and names it. */
async function choose(replies: Record<string, unknown>, seconds = 20, size = 700_000) {
  // The default size of 700,000 bytes is more than one piece of 524,288, so such a film goes in
  // two pieces.
  const phone = testPhone({ store, replies: replies as never, secrets: { login_credential: 'secret1' } })
  await phone.blankPage('studio')
  phone.device.documents.push(new File([new Uint8Array(size)], '元旦.webm', { type: 'video/webm' }))
  const page = await phone.visit(UPLOAD, {}, { opener: 'studio' })
  await page.tap('选择文件')
  const film = page.element.querySelector('video')!
  // Not every recorder writes how long a film is.
  const duration = vi.spyOn(film, 'duration', 'get').mockReturnValue(Number.POSITIVE_INFINITY)
  // The length is infinite at this point; the real one comes with `durationchange`.
  film.dispatchEvent(new Event('loadedmetadata'))
  duration.mockReturnValue(seconds)
  film.dispatchEvent(new Event('durationchange'))
  await page.type('请输入视频名称', '元旦快乐')
  const send = async () => {
    await page.tap('立即上传视频')
    // Pieces are read in real time.
    await vi.waitFor(async () => {
      // Each round moves the clock on by a second, which also uses up the pause of 3000 ms between
      // two tries of a piece.
      await phone.pass(1000)
      expect(phone.dialogs.text).not.toContain('正在上传')
      expect(phone.dialogs.has('知道了')).toBe(true)
    })
  }
  return { phone, page, send }
}

// Both limits belong to the range: 15 and 60 pass, 14.9 and 60.1 don't.
test.each([
  [14.9, false],
  [15, true],
  [60, true],
  [60.1, false],
])('a film of %s seconds can be sent: %s', async (seconds, can) => {
  // The refusal of the server serves as proof that a film got past the check of its length.
  const { phone, send } = await choose({ video_asset: { err_code: 1, msg: '今日已达上限' } }, seconds)
  await send()
  expect(phone.dialogs.text).toContain(can ? '今日已达上限' : '视频长度必须在15秒到60秒之间请重新选择')
})

test('a film goes in signed pieces; keys that expire on the way are replaced', async () => {
  const grants = ['one', 'two']
  const steps: Fields[] = []
  const step = (name: string) => (fields: Fields) => {
    // A step is noted before its reply is chosen, so lost and refused ones count too. The fifth is
    // piece 1 under the second keys.
    steps.push({ name, ...fields })
    // The line breaks for a moment.
    if (steps.length === 5) return 'lost'
    // Keys 'one' may begin, but their first piece is told that they have expired.
    return fields.asset_id === 'one' && name === 'piece' ? { err_code: 401, msg: '' } : {}
  }
  const { phone, page, send } = await choose({
    video_asset: () => grant(grants.shift()!),
    ...Object.fromEntries(['begin', 'piece', 'join'].map((name) => [`/${name}`, step(name)])),
    uploaded: { msg: '上传成功' },
  })
  await send()
  // New keys start from "begin" and send piece 0 again, while a lost piece is only repeated by
  // itself. "join" carries the number of pieces, here 2; "begin" has none, hence the `trim`.
  expect(steps.map(({ name, asset_id, number }) => [name, asset_id, number].join(' ').trim())).toEqual([
    'begin one',
    'piece one 0',
    'begin two',
    'piece two 0',
    'piece two 1',
    'piece two 1',
    'join two 2',
  ])
  // The repeated piece 1 is signed anew with its later time, so even it has a signature of its
  // own.
  expect(new Set(steps.map(({ signature }) => signature)).size).toBe(steps.length)
  // The secret key signs the steps but must not travel with them.
  expect(JSON.stringify(steps)).not.toContain('geheim')
  expect(phone.requests.at(-1)).toMatchObject({ to: 'video/GZS/uploaded', fields: { asset_id: 'two' } })
  await phone.dialogs.tap('知道了')
  expect([page.isOpen, phone.events.at(-1)?.event]).toEqual([false, 'reload'])
})

test('a film whose publication has no answer is not sent again', async () => {
  const replies = { video_asset: grant('one'), '/begin': {}, '/piece': {}, '/join': {}, uploaded: 'lost' }
  const { phone, page, send } = await choose(replies)
  await send()
  expect(phone.dialogs.text).toContain('结果未知')
  await phone.dialogs.tap('知道了')
  // The pieces have all arrived and only the last word is missing, so the second attempt asks for
  // that alone. The single call to `video_asset` shows that no new upload was begun.
  phone.replies.uploaded = { msg: '上传成功' }
  await phone.insist(page, '立即上传视频')
  expect(phone.dialogs.text).toContain('上传成功')
  expect(phone.requests.filter(({ to }) => to.endsWith('video_asset'))).toHaveLength(1)
})

test('a session that runs out while a film is on its way costs nobody the film', async () => {
  // The first confirmation finds the session over with 300; after signing in again the second goes
  // through. A third would get 500.
  const answers = [{ err_code: 300, msg: '' }, { msg: '上传成功' }]
  const { phone, send } = await choose({
    video_asset: grant('one'),
    '/begin': {},
    '/piece': {},
    '/join': {},
    uploaded: () => answers.shift() ?? 500,
    'NewLogin/initialData': { a: btoa(`${'048'.repeat(128)}101234567`) },
    'NewLogin/doLogin': { public_tk: 't-2', data: { ...me, mobile: '13800000001' } },
  })
  await send()
  expect(phone.dialogs.text).toContain('上传成功')
})

// A lost "begin" ends the upload at once, since only pieces are tried again.
test.each([
  ['a failed upload', { video_asset: grant('one'), '/begin': 'lost' }, '上传失败，请检查网络后重试'],
  [
    'a refused confirmation',
    {
      video_asset: grant('one'),
      '/begin': {},
      '/piece': {},
      '/join': {},
      uploaded: { err_code: 1, msg: '视频已失效' },
    },
    '视频已失效',
  ],
])('%s is told, and can be tried again', async (_what, replies, text) => {
  const { phone, page, send } = await choose(replies)
  await send()
  expect(phone.dialogs.text).toContain(text)
  await phone.dialogs.tap('知道了')
  // The dialog is gone but the page stays open with the film, ready for another try.
  expect([page.isOpen, phone.dialogs.text]).toEqual([true, ''])
})
