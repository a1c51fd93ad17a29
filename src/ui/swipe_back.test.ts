/*
 * Sends one touch per row over a small page, starting at (100, 100) and moving by `x` and `y`, and
 * checks whether the page is still open afterwards. Text in the last column makes `useSwipeBack`
 * hold back.
 */
import { expect, test } from 'vitest'
import { h } from 'vue'
import { pages } from '../pages'
import { testPhone } from '../testing'
import { useSwipeBack } from './swipe_back'

test.each([
  ['far to the right', 'p', 90, 20, false],
  ['over what was typed', 'p', 90, 20, true, '写了一半'],
  ['not far enough', 'p', 60, 0, true],
  ['rather down', 'p', 90, 60, true],
  ['to the left', 'p', -90, 0, true],
  ['over a field, where it marks text', 'input', 90, 0, true],
])('a finger that swipes %s', async (_how, where, x, y, stays, typed = '') => {
  pages['test/swiped'] = () => ({
    setup: () => useSwipeBack(() => !!typed),
    render: () => [h('p', '谈话'), h('input')],
  })
  const phone = testPhone()
  const { element } = await phone.visit('test/swiped')
  const touch = (type: string, clientX: number, clientY: number) => {
    const fingers = [{ clientX, clientY }]
    const event = Object.assign(new Event(type, { bubbles: true }), { touches: fingers, changedTouches: fingers })
    element.querySelector(where)?.dispatchEvent(event)
  }
  // 90 by 20 goes back, since 90 exceeds the larger of 70 and 2 × 20. 90 by 60 stays, since it
  // would need more than 120.
  touch('touchstart', 100, 100)
  touch('touchmove', 100 + x, 100 + y)
  touch('touchend', 100 + x, 100 + y)
  await phone.pass()
  expect(phone.open.length > 0).toBe(stays)
})
