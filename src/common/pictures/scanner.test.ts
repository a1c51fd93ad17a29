/*
 * Checks that a scanner which loses its camera in the background asks for it again only when the
 * page is visible.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { testPhone } from '../../testing'

test('a scanner whose camera a call has taken opens it again once the member is back', async () => {
  const track = { onended: () => {}, stop: () => {} }
  const getUserMedia = vi.fn(async () => ({ getTracks: () => [track] }))
  vi.stubGlobal('navigator', { userAgent: '', mediaDevices: { getUserMedia } })
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  onTestFinished(() => {
    vi.unstubAllGlobals()
    isHidden.mockRestore()
  })
  const phone = testPhone()
  await phone.visit('html/common/meeting/meeting_now/scan')
  await phone.pass()
  // Plays the system ending the camera track while the page counts as hidden.
  track.onended()
  await phone.pass()
  expect(getUserMedia).toHaveBeenCalledTimes(1)
  isHidden.mockReturnValue(false)
  // Changing the mocked getter fires no event, so the test sends it itself.
  document.dispatchEvent(new Event('visibilitychange'))
  await phone.pass()
  expect(getUserMedia).toHaveBeenCalledTimes(2)
})
