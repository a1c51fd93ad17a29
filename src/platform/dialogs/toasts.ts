/**
 * Short texts that come and go by themselves. They keep clear of every box that waits for the member, and of what there is
 * to read.
 */
import { make } from '../make'

const MS = 3500
/** A box may open while a toast shows. */
const LOOK_AGAIN = 100
const DISTANCE = 12

export function createToasts(container: HTMLElement) {
  const toasts = container.appendChild(make('div', { class: 'phone-toasts', 'aria-live': 'polite' }))
  let looking: ReturnType<typeof setInterval> | undefined
  const ends = new Map<HTMLElement, ReturnType<typeof setTimeout>>()

  /**
   * In the middle where nothing stands, else above a box, or below where there is more room. Where the page itself has
   * something to read in the middle, they lie over its title bar.
   */
  function place() {
    const height = document.documentElement.clientHeight
    const boxes = boxesIn(document.body, height)
    const top = Math.min(...boxes.map((box) => box.top))
    const bottom = Math.max(...boxes.map((box) => box.bottom))
    const own = [...toasts.children].reduce((sum, toast) => sum + toast.clientHeight + DISTANCE, DISTANCE)
    const isFree = !boxes.length || top > (height + own) / 2 || bottom < (height - own) / 2
    const isAbove = top >= Math.min(own, height - bottom)
    // Once they have made way they stay there, or they would jump about while the page is scrolled.
    const isRead = toasts.dataset.place === 'top' || isReadAround(height / 2, own)
    toasts.dataset.place = isFree ? (isRead ? 'top' : 'middle') : isAbove ? 'above' : 'below'
    // A text that no gap has room for is shown whole all the same.
    const room = Math.max(own, isAbove ? top : height - bottom)
    toasts.style.setProperty('--rest', `${height - room}px`)
  }

  return (text: string, ms = MS) => {
    // What several pages say at once stands there once.
    const same = [...ends.keys()].find(({ textContent }) => textContent === text)
    const toast = same ?? toasts.appendChild(make('div', { role: 'status' }, text))
    clearTimeout(ends.get(toast))
    place()
    looking ??= setInterval(place, LOOK_AGAIN)
    const end = setTimeout(() => {
      toast.remove()
      ends.delete(toast)
      if (ends.size) return
      clearInterval(looking)
      looking = undefined
      delete toasts.dataset.place
    }, ms)
    ends.set(toast, end)
  }
}

/** Whether words, buttons or fields stand in a band of this height across the screen. */
function isReadAround(middle: number, height: number) {
  const { clientWidth } = document.documentElement
  for (let y = middle - height / 2; y <= middle + height / 2; y += 10)
    for (const part of [0.3, 0.4, 0.5, 0.6, 0.7])
      if (isRead(document.elementFromPoint?.(part * clientWidth, y))) return true
  return false
}
const isRead = (element: Element | null | undefined) =>
  !!element &&
  !element.closest('[role=progressbar]') &&
  (!!element.closest('button, input, textarea') ||
    [...element.childNodes].some((node) => node.nodeType === Node.TEXT_NODE && node.nodeValue?.trim()))

/** Where boxes stand that can be used: native ones, and those of the page on top. */
const boxesIn = (root: HTMLElement, whole: number) =>
  [...root.querySelectorAll('[role=dialog], [role=alertdialog]')]
    .filter((box) => !box.closest('[inert]'))
    // What fills the screen is only the veil around the box.
    .map((box) => (box.matches('.phone-layer') ? (box.firstElementChild ?? box) : box).getBoundingClientRect())
    // Nothing keeps clear of what fills the screen itself, such as a picture.
    .filter((box) => box.height && box.height < 0.9 * whole)
