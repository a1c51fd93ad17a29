import { expect, test, vi } from 'vitest'
import { testPhone } from '../../testing'
import { keepPicture } from '../forms/pictures'

test.each([
  [204_799, 80],
  [204_800, 70],
  [512_000, 60],
  [10_485_759, 46],
  [10_485_760, 42],
])('a picture of %i bytes keeps %i percent of its sides', async (bytes, scale) => {
  const phone = testPhone()
  const page = await phone.blankPage()
  const toJpeg = vi.spyOn(phone.device, 'toJpeg')
  await keepPicture(page, new Blob([new Uint8Array(bytes)], { type: 'image/png' }), { bySize: true })
  expect(toJpeg.mock.calls[0][1]).toEqual({ quality: 0.8, scale })
})
