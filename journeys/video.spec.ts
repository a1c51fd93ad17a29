/*
 * Takes films and broadcasts through the app from camera to viewer. The first journey records a
 * clip, saves the download, uploads that same file, and lets a second member watch, like, comment
 * and give coins before the first one looks at the film again. The second sends a live picture
 * from one phone to another and stops the server in between. The third answers a broadcaster's
 * offer from a plain page, then feeds a live room a hand-written playlist.
 */
import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { back, button, expect, front, open, test } from './phone'
import { humming } from './talks/talking'

// These options replace the `launchOptions` of the config instead of joining them, so `humming`
// has to carry whatever is still needed of those. They belong to the worker, which is why this
// stands at the top level and not in a group.
test.use({ launchOptions: humming })
// Films are made on the spot: one after another, or a slow machine drops their pictures.
test.describe.configure({ mode: 'default' })

const film = (phone: Page) => front(phone).locator('video').first()
/**
 * A paused film yields false and one at its start yields 0; neither passes, so this polls until
 * the position has really moved.
 */
const isPlaying = (phone: Page) =>
  expect
    .poll(() => film(phone).evaluate((video: HTMLVideoElement) => !video.paused && video.currentTime))
    .toBeGreaterThan(0)

test('a video is filmed and sent; another member finds it, likes it, answers and gives coins', async ({
  member: wang,
  li,
}, info) => {
  await open(wang, 'html/common/lcs_star/studio')
  await button(wang, '拍摄').tap()
  // The pattern below first matches at 0:43, when 60 - 43 = 17 seconds are filmed, two more than
  // the least.
  await wang.getByRole('button', { name: '开始录像' }).tap()
  // It counts down from a minute, and a film has at least 15 seconds.
  await expect(wang.getByRole('timer')).toHaveText(/^0:([0-3]\d|4[0-3])$/)
  // Listening starts before the tap, or a quick download could be over before anybody waits for
  // it.
  const download = wang.waitForEvent('download')
  await wang.getByRole('button', { name: '停止录像' }).tap()
  const clip = await download
  const path = info.outputPath(clip.suggestedFilename())
  await clip.saveAs(path)
  await wang.getByRole('button', { name: '知道了' }).tap()

  await button(wang, '视频上传').tap()
  // As with the download, the wait must begin before the tap that opens the chooser.
  const chooser = wang.waitForEvent('filechooser')
  await button(wang, '选择文件').tap()
  await (await chooser).setFiles(path)
  await isPlaying(wang)
  await front(wang).getByPlaceholder('请输入视频名称').fill('元旦的第一堂课')
  await button(wang, '立即上传视频').tap()
  await expect(wang.getByRole('alertdialog', { name: '完成' })).toContainText('上传成功')
  await wang.getByRole('button', { name: '知道了' }).tap()
  await expect(button(wang, '元旦的第一堂课')).toContainText('审核中')

  // The review ends in its own time, so each round asks for news again. Returning early counts as
  // passed: once the mark is gone there is nothing to refresh.
  await expect(async () => {
    if (!(await button(wang, '元旦的第一堂课').innerText()).includes('审核中')) return
    await button(wang, '刷新信息').tap()
    await wang.getByRole('button', { name: '知道了' }).tap()
    // One second instead of the usual minute, so that a film still under review soon gets the next
    // refresh.
    await expect(button(wang, '元旦的第一堂课')).not.toContainText('审核中', { timeout: 1000 })
  }).toPass()

  await li.getByRole('tab', { name: '体验', exact: true }).tap()
  await li.getByRole('tab', { name: '最新视频' }).tap()
  await li.getByRole('button', { name: '元旦的第一堂课' }).tap()
  await isPlaying(li)
  // The count is part of the button's name: finding "点赞 0" proves that nobody liked it before, and
  // "点赞 1" that this tap counted once.
  await front(li).getByRole('button', { name: '点赞 0' }).tap()
  await expect(front(li).getByRole('button', { name: '点赞 1' })).toHaveAttribute('aria-pressed', 'true')
  await front(li).getByRole('button', { name: '评论 0' }).tap()
  await front(li).getByPlaceholder('说点什么吧').fill('新年好！')
  await button(li, '发送').tap()
  await expect(front(li)).toContainText('1条评论')
  await button(li, '关闭').tap()
  await front(li).getByRole('button', { name: '红包 0' }).tap()
  await front(li).getByLabel('赠送沐辰币').fill('8')
  await button(li, '确定赠送').tap()
  await li.getByRole('button', { name: '确认' }).tap()
  await li.getByRole('button', { name: '知道了' }).tap()

  await back(wang)
  await open(wang, 'html/common/lcs_star/studio')
  await expect(button(wang, '元旦的第一堂课')).toContainText(/018$/)
})

test('a broadcast goes on with picture, sound, chat and gifts after the server has been away', async ({
  member: wang,
  li,
  server,
}) => {
  /** Pictures and sounds that have come through so far. */
  const received = () =>
    film(li).evaluate((video: HTMLVideoElement & { webkitAudioDecodedByteCount: number }) =>
      Math.min(
        video.currentTime && video.getVideoPlaybackQuality().totalVideoFrames,
        video.webkitAudioDecodedByteCount,
      ),
    )
  // Passes once the smaller of both counts has grown. With 40 frames and 9000 bytes of sound
  // `before` is 40, and 41 frames are enough; without any sound the smaller count stays 0 and this
  // fails.
  const isOnAir = async () => {
    const before = await received()
    await expect.poll(received).toBeGreaterThan(before)
  }

  await open(wang, 'html/common/lcs_star/my_live')
  await button(wang, '我的直播 即将直播').tap()
  await button(wang, '开始直播').tap()
  await expect(button(wang, '暂停直播')).toBeVisible()

  await open(li, 'html/common/lcs_star/live')
  await li.getByRole('button', { name: '我的直播' }).tap()
  await isOnAir()

  const say = async (text: string) => {
    await front(li).getByPlaceholder('说点什么吧').fill(text)
    // The text is filled in once, outside the rounds, and an empty field is the sign that it went
    // out. A round that finds it empty stops there, so a slow answer doesn't lead to a second
    // message.
    await expect(async () => {
      if (!(await front(li).getByPlaceholder('说点什么吧').inputValue())) return
      await button(li, '发送').tap()
      await expect(front(li).getByPlaceholder('说点什么吧')).toHaveValue('', { timeout: 500 })
    }).toPass()
    for (const phone of [wang, li]) await expect(front(phone).getByRole('log')).toContainText(text)
  }
  const give = async (coins: string) => {
    await button(li, '礼物').tap()
    await li.getByRole('radio', { name: coins }).tap()
    // A session that the new server doesn't know is renewed by the first call.
    await expect(async () => {
      // The choice of coins is gone once the gift went through. Without this way out a late
      // success would be followed by another try on a closed sheet.
      if (await li.getByRole('radio', { name: coins }).isHidden()) return
      await li.getByRole('button', { name: '确定', exact: true }).tap()
      await li.getByRole('button', { name: '确认' }).tap()
      await expect(li.getByRole('radio', { name: coins })).toBeHidden({ timeout: 2000 })
    }).toPass()
    for (const phone of [wang, li]) await expect(front(phone).getByRole('log')).toContainText(`赠送了${coins}沐辰币`)
  }

  await say('声音很清楚')
  await give('10枚')
  await server.stop()
  await server.start()
  await say('我又回来了')
  await give('5枚')
  // Counted afresh after the restart, so pictures from before the stop can't make it pass.
  await isOnAir()
  // The log must hold both halves in order, what was said before the stop and after it; `s` lets
  // the dots run across line breaks.
  await expect(front(li).getByRole('log')).toHaveText(/声音很清楚.*10枚沐辰币.*我又回来了.*5枚沐辰币/s)
})

test('a broadcast goes out to a media server, and a live room plays what such a server sends', async ({
  member: phone,
  server,
  context,
}) => {
  // Another page stands in for the server that takes broadcasts.
  const media = await context.newPage()
  await media.goto(server.address)
  // Turns the offer of the broadcaster into an answer, inside the page that receives. The text of
  // the offer goes in as an argument, because the function runs in the browser and can't see
  // variables from here.
  const answer = (sdp: string | null) =>
    media.evaluate(async (sdp) => {
      const peer = new RTCPeerConnection()
      const video = Object.assign(document.createElement('video'), { muted: true, id: 'taken' })
      document.body.append(video)
      // Set before the offer is applied, since that is what makes the tracks appear. The video is
      // muted because browsers refuse to start one with sound that nobody has tapped.
      peer.ontrack = ({ streams: [stream] }) => {
        video.srcObject = stream
        void video.play()
      }
      await peer.setRemoteDescription({ type: 'offer', sdp: sdp ?? '' })
      await peer.setLocalDescription()
      // The answer travels in a single response, so all network candidates must be in it before it
      // is read.
      while (peer.iceGatheringState !== 'complete') await new Promise((done) => setTimeout(done, 50))
      return peer.localDescription?.sdp
    }, sdp)
  await phone.route('**/whip', async (route) =>
    route.fulfill({ status: 201, body: await answer(route.request().postData()) }),
  )
  // The address given here ends in `whip`, which the route above catches; both must stand before
  // the broadcast starts.
  await phone.route('**/get_push_url', (route) =>
    route.fulfill({ json: { err_code: 0, msg: '', push_url: `${server.address}whip` } }),
  )
  await open(phone, 'html/common/lcs_star/my_live')
  await button(phone, '我的直播 即将直播').tap()
  await button(phone, '开始直播').tap()
  await expect(button(phone, '暂停直播')).toBeVisible()
  const taken = () => media.locator('#taken').evaluate((video: HTMLVideoElement) => video.currentTime)
  await expect.poll(taken).toBeGreaterThan(0)
  await back(phone)
  await phone.getByRole('button', { name: '确认' }).tap()

  // A film in two parts, as HLS has it.
  const film = readFileSync('sandbox/pictures/films/wide.mp4')
  // A box in an MP4 begins with four bytes of length, then its name. If "moof" is found at 1204,
  // the box starts at 1200: bytes 0 to 1199 are the head, the rest is the one segment.
  const head = film.indexOf('moof') - 4
  // The ranges are reckoned from the file on disk but asked of this address, so both must hold the
  // same bytes.
  const part = `${server.address}files/videos/film.mp4`
  const list = [
    ...['#EXTM3U', '#EXT-X-VERSION:7', '#EXT-X-TARGETDURATION:8', `#EXT-X-MAP:URI="${part}",BYTERANGE="${head}@0"`],
    ...['#EXTINF:7', `#EXT-X-BYTERANGE:${film.length - head}@${head}`, part, '#EXT-X-ENDLIST'],
  ]
  await phone.route('**/live.m3u8', (route) =>
    route.fulfill({ contentType: 'application/vnd.apple.mpegurl', body: list.join('\n') }),
  )
  const room = { id: 401, video_name: '周五理财直播', is_start: 1, video_pull_url: `${server.address}live.m3u8` }
  await phone.route('**/zxzb', (route) => route.fulfill({ json: { err_code: 0, msg: '', data: [room] } }))
  await open(phone, 'html/common/lcs_star/live')
  await front(phone).getByRole('button', { name: '周五理财直播' }).tap()
  await isPlaying(phone)
})
