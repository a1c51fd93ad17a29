/** Short texts that come and go by themselves. They keep clear of every box that waits for the member. */
import { make } from '../make'

const MS = 3500
/** A box may open while a toast shows. */
const LOOK_AGAIN = 100
const DISTANCE = 12

export function createToasts(container: HTMLElement) {
  const toasts = container.appendChild(make('div', { class: 'phone-toasts', 'aria-live': 'polite' }))
  let looking: ReturnType<typeof setInterval> | undefined

  /** In the middle where nothing stands, else above it, or below where there is more room. */
  function place() {
    const height = document.documentElement.clientHeight
    const boxes = boxesIn(document.body, height)
    const top = Math.min(...boxes.map((box) => box.top))
    const bottom = Math.max(...boxes.map((box) => box.bottom))
    const own = [...toasts.children].reduce((sum, toast) => sum + toast.clientHeight + DISTANCE, DISTANCE)
    const isFree = !boxes.length || top > (height + own) / 2 || bottom < (height - own) / 2
    const isAbove = top >= Math.min(own, height - bottom)
    toasts.dataset.place = isFree ? 'middle' : isAbove ? 'above' : 'below'
    // A text that no gap has room for is shown whole all the same.
    const room = Math.max(own, isAbove ? top : height - bottom)
    toasts.style.setProperty('--rest', `${height - room}px`)
  }

  return (text: string, ms = MS) => {
    const toast = toasts.appendChild(make('div', { role: 'status' }, text))
    place()
    looking ??= setInterval(place, LOOK_AGAIN)
    setTimeout(() => {
      toast.remove()
      if (toasts.childElementCount) return
      clearInterval(looking)
      looking = undefined
    }, ms)
  }
}

/** Where boxes stand that can be used: native ones, and those of the page on top. */
const boxesIn = (root: HTMLElement, whole: number) =>
  [...root.querySelectorAll('[role=dialog], [role=alertdialog]')]
    .filter((box) => !box.closest('[inert]'))
    // What fills the screen is only the veil around the box.
    .map((box) => (box.matches('.phone-layer') ? (box.firstElementChild ?? box) : box).getBoundingClientRect())
    // Nothing keeps clear of what fills the screen itself, such as a picture.
    .filter((box) => box.height && box.height < 0.9 * whole)
