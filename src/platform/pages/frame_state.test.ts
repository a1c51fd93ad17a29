/*
 * Lets a frame load by hand and time pass, then reads what the box tells the member about the
 * page.
 */
import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'
import { showFrame } from './frame_state'

/** Shows a page of the server, or any other, and gives what stands in its box. */
async function open(speaks: boolean) {
  const { phone, pass } = testPhone()
  const box = document.createElement('div')
  const frame = document.createElement('iframe')
  const leave = vi.fn()
  const life = { view: {}, ended: new AbortController().signal } as Parameters<typeof showFrame>[1]
  const isReady = showFrame(phone, life, box, frame, { leave, speaks })
  await pass()
  return { box, isReady, leave, pass, load: () => frame.dispatchEvent(new Event('load')) }
}

test('an error of the server, which never says that it is ready, can be left or asked for again', async () => {
  const { box, isReady, leave, load, pass } = await open(true)
  load()
  // More than the 2500 ms that a loaded page of the server has to say it is ready.
  await pass(3000)
  expect(box.textContent).toBe('网页没有打开，请稍后重试返回点击重试')
  const [back, again] = box.querySelectorAll('button')
  back.click()
  expect(leave).toHaveBeenCalledOnce()
  again.click()
  // Takes the load listener off as well, so the load that follows starts no new wait; 9000 ms
  // outlast both that wait and the 8000 ms for a slow page.
  isReady()
  load()
  await pass(9000)
  expect(box.textContent).toBe('')
})

test('a page of somebody else is there once it has loaded', async () => {
  const { box, load, pass } = await open(false)
  load()
  await pass(9000)
  expect(box.textContent).toBe('')
})
