import type { Life } from '../host'

type Draw = (life: Life, box: HTMLElement, load: string) => Promise<void>

/**
 * Tabs that nobody sees yet draw one after the other, once the one in front has been painted. Whichever is shown before
 * its turn draws at once.
 */
export function inTurn(draw: Draw): Draw {
  let front: Promise<unknown> = Promise.resolve()
  let last: Promise<unknown> | undefined
  async function paintedFront() {
    await null // it may be opened in the same step, after this one
    await front
    await nextPicture()
  }
  return async (life, box, load) => {
    const { isLasting, isShown } = life.view
    if (isLasting && !isShown) {
      last = last ? last.then(nextTask) : paintedFront()
      await Promise.race([last, new Promise<void>((go) => life.onShow(go))])
    }
    const drawing = draw(life, box, load)
    if (isShown) front = drawing.catch(() => {}) // whoever opened it hears of a failure
    return drawing
  }
}

/** After the browser has painted. A window in the background paints nothing: there it is a moment later. */
export const nextPicture = () =>
  new Promise<void>((go) => {
    requestAnimationFrame(() => setTimeout(go))
    setTimeout(go, 200)
  })

/** Between two of them the browser can answer a tap. */
const nextTask = () => new Promise((go) => setTimeout(go))
