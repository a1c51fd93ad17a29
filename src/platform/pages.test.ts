/*
 * Opens the shell and checks the name that its screen shows.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../testing'

test('opens the shell', async () => {
  const phone = testPhone()
  await phone.visit('index', {}, { id: 'second' })
  expect(phone.screen('second').text).toBe('澜启')
})
