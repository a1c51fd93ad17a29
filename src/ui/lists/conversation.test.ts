/*
 * Turns a wheel over a `Conversation` and counts how often it calls `older`. That call stays
 * pending until the test runs the function kept in `answers`, which puts the older row first and
 * then resolves.
 */
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import Conversation from './Conversation.vue'

test('a pull at the start asks for older rows, once until they are there', async () => {
  const rows = ref(['今天'])
  const answers: (() => void)[] = []
  const older = () =>
    new Promise<void>((done) => {
      answers.push(() => {
        rows.value = ['昨天', ...rows.value]
        done()
      })
    })
  pages['test/talk'] = () => ({ render: () => h(Conversation, { older }, () => rows.value.join()) })
  const phone = testPhone()
  const page = await phone.visit('test/talk')
  /** Each is a pull of its own: the finger or wheel has rested since. */
  async function turn(deltaY: number) {
    // Longer than `PAUSE` in pull.ts, 200, so the next wheel event begins a new pull.
    await phone.pass(1000)
    const wheel = new WheelEvent('wheel', { deltaY, bubbles: true })
    page.element.querySelector('.conversation')?.dispatchEvent(wheel)
    await phone.pass()
  }

  await turn(40)
  expect(answers).toHaveLength(0)
  await turn(-40)
  // A new pull, but the first promise is still pending, so `older` isn't called again.
  await turn(-40)
  expect(answers).toHaveLength(1)
  expect(page.text).toBe('正在加载...今天')
  answers[0]()
  await phone.pass()
  expect(page.text).toBe('昨天,今天')
  await turn(-40)
  expect(answers).toHaveLength(2)
})
