import { phone } from '../../platform/current'
import { type JpegOptions, ServiceFailure } from '../../platform/host'

const UNREADABLE = '手机无法读取这张图片，请换一张'

/** One question for all pictures that wait for it. */
let asking: Promise<boolean> | undefined

/**
 * A picture as JPEG: upright, on white, at a share of its size in percent. Fails when the file is no picture, in words for
 * the member: browsers say it in English. Where the code for it doesn't come, the member can try again, and has the picture still.
 */
export async function shrink(file: Blob, how: JpegOptions = {}): Promise<Blob> {
  try {
    return await phone.toJpeg(file, how)
  } catch (error) {
    if (!(error instanceof ServiceFailure)) throw new Error(UNREADABLE, { cause: error })
    asking ??= phone.dialogs.confirm({ title: '图片还没有处理好', text: error.message, yes: '重试' }).finally(() => {
      asking = undefined
    })
    if (!(await asking)) throw error
    return shrink(file, how)
  }
}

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
