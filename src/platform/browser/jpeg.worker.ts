/** Draws pictures anew beside the pages, so that they stay smooth. */
import type { JpegOptions } from '../host'
import { scaled, whole } from './scaled'

export interface Question {
  file: Blob
  how?: JpegOptions
}
export type Answer = { picture: Blob } | { failure: string }

/** Turned as its EXIF says. Fails when the file is no picture. */
async function draw({ file, how: { quality = 0.8, scale = 100, square } = {} }: Question): Promise<Blob> {
  const picture = await createImageBitmap(file)
  if (file.type === 'image/jpeg' && isEmpty(picture)) throw new Error('Nothing of the photo can be drawn.')
  const part = square?.part ?? (square ? middleOf(picture) : whole(picture))
  const side = (length: number) => square?.side ?? (length * scale) / 100
  const canvas = scaled(picture, part, { width: side(part.width), height: side(part.height) })
  return canvas.convertToBlob({ type: 'image/jpeg', quality })
}

/** WebKit takes a photo that was cut off for a whole one, and draws nothing: it would be sent all white. */
function isEmpty(photo: ImageBitmap) {
  const pen = new OffscreenCanvas(1, 1).getContext('2d')!
  pen.drawImage(photo, 0, 0, 1, 1, 0, 0, 1, 1)
  return !pen.getImageData(0, 0, 1, 1).data[3]
}

function middleOf({ width, height }: ImageBitmap) {
  const side = Math.min(width, height)
  return { x: (width - side) / 2, y: (height - side) / 2, width: side, height: side }
}

addEventListener('message', ({ data }: MessageEvent<Question>) =>
  draw(data).then(
    (picture) => postMessage({ picture } satisfies Answer),
    (error) => postMessage({ failure: `${error?.message ?? error}` } satisfies Answer),
  ),
)
