/** Draws pictures of any size, also where a canvas may only have so many pixels. For workers. */

interface Size {
  width: number
  height: number
}
type Part = Size & { x: number; y: number }

/** Safari has no larger canvas: it draws nothing there. */
const MOST_PIXELS = 16_777_216
const pixels = ({ width, height }: Size) => width * height

/** In whole pixels, and as large as a canvas may be. */
function fitting(size: Size): Size {
  const share = Math.sqrt(MOST_PIXELS / pixels(size))
  const [width, height] = [size.width, size.height].map((side) =>
    Math.max(1, share < 1 ? Math.floor(side * share) : Math.round(side)),
  )
  return { width, height }
}

/**
 * A part of a picture in this size, or in the largest that there is, on white. It becomes smaller by halves: drawn much
 * smaller at once, writing and fine lines would break up. The picture is closed, so that the memory never holds more than
 * two.
 */
export function scaled(picture: ImageBitmap, part: Part, size: Size, how?: CanvasRenderingContext2DSettings) {
  const steps = [fitting(size)]
  for (;;) {
    const larger = { width: steps[0].width * 2, height: steps[0].height * 2 }
    if (larger.width >= part.width || larger.height >= part.height || pixels(larger) > MOST_PIXELS) break
    steps.unshift(larger)
  }
  let from: ImageBitmap | OffscreenCanvas = picture
  let { x, y, width, height } = part
  for (const step of steps) {
    const canvas = new OffscreenCanvas(step.width, step.height)
    const pen = canvas.getContext('2d', how)!
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, step.width, step.height)
    pen.imageSmoothingQuality = 'high'
    pen.drawImage(from, x, y, width, height, 0, 0, step.width, step.height)
    if (from instanceof ImageBitmap) from.close()
    else from.width = 0 // gives its memory back
    from = canvas
    ;({ x, y, width, height } = { x: 0, y: 0, ...step })
  }
  return from as OffscreenCanvas
}

export const whole = ({ width, height }: Size): Part => ({ x: 0, y: 0, width, height })
