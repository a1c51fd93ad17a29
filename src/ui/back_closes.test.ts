/*
 * Opens a list of choices on a page put up for the test and goes back twice: the first press must
 * leave the page open, the second must close it.
 */
import { expect, test } from 'vitest'
import { h } from 'vue'
import { pages } from '../pages'
import { testPhone } from '../testing'
import PickOne from './choices/PickOne.vue'

test('the back key takes an open list of choices away, then the page', async () => {
  pages['test/choice'] = () => ({
    render: () => h(PickOne, { modelValue: '2026年', options: ['2026年', '2025年'] }),
  })
  const phone = testPhone()
  const page = await phone.visit('test/choice')
  await page.tap('2026年')
  phone.phone.back()
  expect(page.isOpen).toBe(true)
  phone.phone.back()
  expect(page.isOpen).toBe(false)
})
