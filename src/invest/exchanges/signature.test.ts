/*
 * Checks that an untouched signature sheet is refused and sends nothing, while a signed one
 * reaches the page named as opener and then closes.
 */
import { expect, test } from 'vitest'
import { testPhone } from '../../testing'

test('a signature goes to the page that asked for it, an empty sheet nowhere', async () => {
  const phone = testPhone()
  await phone.blankPage('agreement')
  const page = await phone.visit('html/common/stock/signature', {}, { opener: 'agreement' })
  await page.tap('确定')
  expect(page.text).toContain('你倒是签啊')
  await page.tap('知道了')
  expect(phone.events).toEqual([])
  // One press without any movement is enough for the sheet to count as signed.
  page.target('签名区域').dispatchEvent(Object.assign(new Event('pointerdown'), { button: 0, offsetX: 9, offsetY: 9 }))
  await page.tap('确定')
  const payload = { src: expect.stringMatching(/^data:image\/png;base64,/) }
  expect([phone.events, phone.open]).toEqual([[{ to: 'agreement', event: 'addSignature', payload }], ['agreement']])
})
