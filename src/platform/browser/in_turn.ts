import type { Life } from '../host'

type Draw = (life: Life, box: HTMLElement, load: string) => Promise<void>

/**
 * Tabs that nobody sees yet draw one at a time, once the one in front has been painted. Whichever is shown before its
 * turn draws at once.
 */
export function inTurn(draw: Draw): Draw {
  let front: Promise<unknown> = Promise.resolve()
  let last = front
  return async (life, box, load) => {
    const { isLasting, isShown } = life.view
    if (isLasting && !isShown) {
      last = last.then(() => front).then(nextPicture)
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
