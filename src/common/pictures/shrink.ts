import { phone } from '../../platform/current'
import type { JpegOptions } from '../../platform/host'

/** A picture as JPEG: upright, on white, at a share of its size in percent. Fails when the file is no picture. */
export const shrink = (file: Blob, how: Pick<JpegOptions, 'quality' | 'scale'> = {}): Promise<Blob> =>
  phone.toJpeg(file, how)

/** From so many bytes on, a picture that is sent keeps so many percent of its width and height. */
const STEPS = [
  [10_485_760, 42],
  [8_388_608, 46],
  [6_291_456, 48],
  [4_194_304, 50],
  [2_097_152, 55],
  [512_000, 60],
  [204_800, 70],
]
const SMALL = 80

/** How much of its width and height a file of this size keeps: a photo of a document, a picture of a chat. */
export const scaleBySize = (bytes: number) => STEPS.find(([from]) => bytes >= from)?.[1] ?? SMALL
