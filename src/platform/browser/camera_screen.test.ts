/*
 * Runs the film screen on a stubbed camera with a single track that the test ends by hand, and
 * follows it from the loss to the message and the cancelled film.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { testPhone } from '../../testing'
import { takeVideo } from './camera_screen'

test('a camera that a call has taken is asked for again, and the member reads when it does not come', async () => {
  const track = { getSettings: () => ({}), onended: () => {}, stop: () => {} }
  const getUserMedia = vi.fn(async () => ({ getTracks: () => [track], getVideoTracks: () => [track] }))
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia, enumerateDevices: async () => [] } })
  onTestFinished(() => void vi.unstubAllGlobals())
  const phone = testPhone()
  const film = takeVideo(60)
  await phone.pass()
  // The opening has been answered by now, so this failure meets the second request.
  getUserMedia.mockRejectedValueOnce(new DOMException('', 'NotReadableError'))
  track.onended()
  await phone.pass()
  expect(phone.dialogs.text).toContain('无法使用相机')
  await phone.dialogs.tap('取消')
  expect([await film, getUserMedia.mock.calls.length]).toEqual([undefined, 2])
})
