/*
 * Tests two makers of pictures: a QR code is read back by a real barcode reader, and a signature
 * pad is drawn on with an event made by hand.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import { pages } from '../../pages'
import { testPhone } from '../../testing'
import { qrPicture } from './qr_code'
import SignaturePad from './SignaturePad.vue'

test('a code that was saved as a picture can be read again', async () => {
  // The engine is read from the installed package, so the reader needn't fetch it.
  const engine = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')
  prepareZXingModule({ overrides: { wasmBinary: readFileSync(engine).buffer as ArrayBuffer } })
  // Latin letters, Chinese characters and a sign of two UTF-16 units all have to come back
  // unchanged.
  const text = '1-芳芳😀Qx7'
  const [code] = await readBarcodes(new Uint8Array(await (await qrPicture(text)).arrayBuffer()))
  expect(code.text).toBe(text)
})

test('a signature is a picture as soon as something is drawn, and none again after it was cleared', async () => {
  const phone = testPhone()
  const pad = ref<InstanceType<typeof SignaturePad>>()
  pages.sign = async () => () => h(SignaturePad, { ref: pad })
  const page = await phone.visit('sign')
  // The result is noted after each step, since `picture()` tells only the state of the moment.
  const said = [pad.value?.picture()]
  page.target('签名区域').dispatchEvent(Object.assign(new Event('pointerdown'), { button: 0, offsetX: 9, offsetY: 9 }))
  said.push(pad.value?.picture())
  pad.value?.clear()
  said.push(pad.value?.picture())
  expect(said).toEqual(['', expect.stringMatching(/^data:image\/png;base64,/), ''])
})
