/** What members do in a chat. */
import type { Page } from '@playwright/test'
import { chromiumSandbox, findChromium } from '../../tools/chromium.js'
import { addPicture, button, expect, front, tapUntil } from '../phone'

/** A browser with a camera that shows a clock, and a microphone that hums. */
export const humming = {
  executablePath: findChromium(),
  chromiumSandbox,
  args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
}

export const talk = (phone: Page) => front(phone).getByRole('log')

/** All that stands there. `innerText` would leave out what hasn't been drawn yet. */
export const allSaid = async (phone: Page) => (await talk(phone).textContent()) as string

export async function say(phone: Page, text: string) {
  await front(phone).getByLabel('消息').fill(text)
  await button(phone, '发送').tap()
  await expect(talk(phone)).toContainText(text)
}

export async function sendPicture(phone: Page) {
  await button(phone, '更多').tap()
  await addPicture(phone, '相册')
}

/** Speaks for a second, or as long as a room wants. */
export async function speak(phone: Page, seconds = 1) {
  await button(phone, '语音').tap()
  await button(phone, '按住说话').hover()
  await phone.mouse.down()
  const said = async () => Number.parseInt(await front(phone).getByRole('timer').innerText(), 10)
  await expect.poll(said).toBeGreaterThanOrEqual(seconds)
  await phone.mouse.up()
}

/** On a busy machine a sound would be over before anybody looks: from now on each goes on until it is stopped. */
export const playOn = (phone: Page) =>
  phone.evaluate(() => {
    const { start } = AudioBufferSourceNode.prototype
    AudioBufferSourceNode.prototype.start = function (...when) {
      this.loop = true
      start.apply(this, when)
    }
  })

/** Plays the last clip, and stops it. */
export async function listen(phone: Page) {
  await playOn(phone)
  const stop = talk(phone).getByRole('button', { name: '点击停止' })
  await tapUntil(talk(phone).getByRole('button', { name: '点击播放' }).last(), stop)
  await stop.tap()
}
