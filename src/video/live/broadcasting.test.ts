/*
 * Plays through a member's broadcasts on a pretend phone: the text of the time left, the
 * application form, and a broadcast that opens, ends or loses its camera. Each page test gives the
 * replies it needs, visits a page, taps through it and moves the clock with `phone.pass`. The
 * camera tests share `openBroadcast`, which puts a false camera and recorder in place before the
 * visit and collects the films whose recording has started. Their sockets open when a test calls
 * `connect`, so a test decides what happens before that.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { testPhone } from '../../testing'
import { spanOf } from './countdown'

const OWN = 'html/common/lcs_star/my_live'
const PUSH = 'html/common/lcs_star/rtmp_push'
const me = { id: 1, friends_tk: 'F1', nick_name: '芳芳', avatar_img: '' }
const store = { public_tk: 't-1', is_login: '1', my_data: JSON.stringify(me) }

// 90,061.9 seconds are 86,400 + 3,600 + 60 + 1.9, and fractions are cut off. Units that are zero
// are left out; 0.4 leaves none at all, hence the "0秒".
test.each([
  [125, '2分5秒'],
  [3600, '1小时'],
  [90_061.9, '1天1小时1分1秒'],
  [0.4, '0秒'],
])('%s seconds are left as "%s"', (seconds, text) => expect(spanOf(seconds)).toBe(text))

test('a broadcast is asked for within a week, by the server’s clock', async () => {
  const phone = testPhone({
    store,
    replies: { wdzb: {}, now_time: { now_time: '2026-06-10 23:58:30' }, sqzb: { msg: '申请成功' } },
  })
  const own = await phone.visit(OWN)
  expect(own.text).toContain('点击右上角去申请直播吧')
  await own.tap('直播申请')
  const form = phone.screen('html-common-lcs_star-apply_live')
  await phone.pass(1)
  await form.type('请输入直播名称', '新年第一课')
  await form.tap('提交')
  // The name is filled in by now, so the check that fails next is the one for the start.
  expect(phone.dialogs.text).toContain('请选择直播开始时间')
  await phone.dialogs.tap('知道了')
  await form.tap('开始时间')
  // The picker is confirmed as it opens: 23:58:30 and three minutes make 00:01:30, shown to the
  // minute.
  await phone.dialogs.tap('确认')
  // Three minutes from now is tomorrow.
  expect(form.field('请选择直播开始时间').value).toBe('2026-06-11 00:01')
  await form.tap('直播时长')
  await phone.dialogs.tap('1.5小时')
  await form.tap('提交')
  // The form adds the seconds to the start and sends 1.5 hours as 90 minutes. `friends_tk` and
  // `nick_name` come from the stored member, not from the form.
  expect(phone.requests.at(-1)?.fields).toMatchObject({
    video_name: '新年第一课',
    start_time: '2026-06-11 00:01:00',
    video_length: '90',
    type_id: '0',
    friends_tk: 'F1',
    nick_name: '芳芳',
  })
  await phone.dialogs.tap('知道了')
  await phone.pass()
  // The application has closed itself after the success, and the list below it is left.
  expect(phone.open).toEqual(['html-common-lcs_star-my_live'])
})

test('without a place to send to the page closes', async () => {
  const phone = testPhone({ store, replies: { get_push_url: { err_code: 1, msg: '直播已结束' } } })
  await phone.visit(PUSH, { d: { id: 402, end_time: '2099-01-01' } })
  await phone.dialogs.tap('知道了')
  await phone.pass()
  expect([phone.open, phone.device.sockets]).toEqual([[], []])
})

test('a broadcast whose time is over closes by itself', async () => {
  const phone = testPhone({ store, replies: { get_push_url: { push_url: 'rtmp://push.test/402' } } })
  // The countdown ticks once as it is set up, so the end shows before any time has passed.
  const page = await phone.visit(PUSH, { d: { id: 402, end_time: '2020-01-01 10:00' } })
  expect(page.text).toContain('还剩余已结束')
  expect(phone.dialogs.text).toContain('直播已结束，即将下播')
  await phone.pass(3000)
  expect(page.isOpen).toBe(false)
})

/** A film that ends when the camera is turned. */
function newFilm() {
  // `track` is declared below, which works because these functions read it only when they are
  // called.
  const film = { active: true, getTracks: () => [track], getVideoTracks: () => [track] }
  const track = {
    enabled: true,
    getSettings: () => ({}),
    // Ending the one track ends the whole film, and `Recorder.start` looks at just that.
    stop: () => Object.assign(film, { active: false }),
    // `stop` doesn't call this. A test that takes the camera away has to call it by hand.
    onended: () => {},
  }
  return film
}

/** A broadcast that is being opened, and the films that went on air. */
async function openBroadcast(getUserMedia = async () => newFilm()) {
  const recorded: ReturnType<typeof newFilm>[] = []
  // Refuses a film that has ended, so a page that holds on to the old one after a turn adds
  // nothing to `recorded`.
  class Recorder {
    static isTypeSupported = () => true
    state = 'inactive'
    constructor(readonly film: ReturnType<typeof newFilm>) {}
    start() {
      if (!this.film.active) throw new Error('The film has ended.')
      recorded.push(this.film)
    }
  }
  vi.stubGlobal('MediaRecorder', Recorder)
  // This has to stand before the visit, since the page already asks for the camera when it opens.
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  onTestFinished(() => void vi.unstubAllGlobals())
  const phone = testPhone({ store, replies: { get_push_url: { push_url: 'ws://push.test/402' } } })
  const page = await phone.visit(PUSH, { d: { id: 402, end_time: '2099-01-01' } })
  return {
    phone,
    page,
    recorded,
    async connect() {
      // Opens the newest socket, which may be another one than at the last call.
      phone.device.sockets.at(-1)?.onOpen?.()
      await phone.pass()
    },
  }
}

test('who turns the camera while the broadcast is being opened goes on air with the new film', async () => {
  const { connect, page, phone, recorded } = await openBroadcast()
  await page.tap('开始直播')
  await page.tap('镜头翻转')
  // Connecting twice must still give a single recording and a single toast.
  for (let tries = 0; tries < 2; tries++) await connect()
  expect([recorded.length, phone.toasts, page.has('暂停直播')]).toEqual([1, ['开始直播'], true])
})

test('a camera that was refused at first is asked for again with the broadcast', async () => {
  const camera = vi.fn(async () => newFilm())
  // Only the first request is refused; later ones get a film from `newFilm`.
  camera.mockRejectedValueOnce(new DOMException('', 'NotAllowedError'))
  const { connect, page, recorded } = await openBroadcast(camera)
  expect(page.text).toContain('没有相机权限')
  await page.tap('开始直播')
  await connect()
  expect([recorded.length, page.has('暂停直播'), page.text.includes('没有相机权限')]).toEqual([1, true, false])
})

test('a broadcast whose camera another app has taken goes on with a new film, or stays paused', async () => {
  const { connect, page, phone, recorded } = await openBroadcast()
  // Gives whether the track of the newest recorded film is enabled, which tells a running
  // broadcast from a paused one.
  const takeCamera = async () => {
    const [track] = recorded.at(-1)?.getTracks() ?? []
    track.stop()
    track.onended()
    await phone.pass(4000)
    await connect()
    return recorded.at(-1)?.getTracks()[0].enabled
  }
  await page.tap('开始直播')
  await connect()
  // The entries are worked out from left to right, so the length already counts the film that came
  // after the loss.
  expect([await takeCamera(), recorded.length]).toEqual([true, 2])
  await phone.pass(1000)
  await page.tap('暂停直播')
  // A third film is recorded although the broadcast is paused, but its track stays off.
  expect([await takeCamera(), recorded.length]).toEqual([false, 3])
})
