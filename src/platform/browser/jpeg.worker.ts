/** Draws pictures anew beside the pages, so that they stay smooth. */
import type { JpegOptions } from '../host'

export interface Question {
  file: Blob
  how?: JpegOptions
}
export type Answer = { picture: Blob } | { failure: string }

/** Turned as its EXIF says. Fails when the file is no picture. */
async function draw({ file, how: { quality = 0.8, scale = 100, square } = {} }: Question): Promise<Blob> {
  const picture = await createImageBitmap(file)
  const part = square?.part ?? (square ? middleOf(picture) : { x: 0, y: 0, ...sizeOf(picture) })
  const [width, height] = [part.width, part.height].map(
    (side) => square?.side ?? Math.max(1, Math.round((side * scale) / 100)),
  )
  const canvas = new OffscreenCanvas(width, height)
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  pen.imageSmoothingQuality = 'high'
  pen.drawImage(picture, part.x, part.y, part.width, part.height, 0, 0, width, height)
  picture.close()
  return canvas.convertToBlob({ type: 'image/jpeg', quality })
}

const sizeOf = ({ width, height }: ImageBitmap) => ({ width, height })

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
