/**
 * Short texts that come and go by themselves, each of which is seen: a new one stands below the former. They lie over the
 * title bar, so that they cover nothing that has to be read, and keep clear of every box that waits for the member.
 */
import { make } from '../make'

const MS = 3500
/** A box may open while a toast shows. */
const LOOK_AGAIN = 100
const DISTANCE = 12
/** So many stand there at once; further ones follow. */
const MOST = 3
/** Calls that fail together, within so many ms, are heard once. */
const AT_ONCE = 500

export function createToasts(container: HTMLElement) {
  const toasts = container.appendChild(make('div', { class: 'phone-toasts', 'aria-live': 'polite' }))
  let looking: ReturnType<typeof setInterval> | undefined
  /** What stands there, by its text, and when that was last told to those who hear the screen. */
  const shown = new Map<string, { toast: HTMLElement; end: ReturnType<typeof setTimeout>; told: number }>()
  /** Texts that follow, and for how long. */
  const next = new Map<string, number>()
  /** As it was written last. */
  let last: string | undefined

  /** Over the title bar, or in the gap below a box that stands too high for that. */
  function place() {
    const height = document.documentElement.clientHeight
    const boxes = boxesIn(document.body, height)
    const above = Math.min(...boxes.map((box) => box.top))
    const below = height - Math.max(...boxes.map((box) => box.bottom))
    const own = [...toasts.children].reduce((sum, toast) => sum + toast.clientHeight + DISTANCE, DISTANCE)
    const isBelow = above < Math.min(own, below)
    toasts.classList.toggle('below', isBelow)
    // A text that no gap has room for is shown whole all the same.
    toasts.style.top = isBelow ? `${height - Math.max(own, below)}px` : ''
  }

  return function show(text: string, ms = MS) {
    // What is said again stands there once.
    const same = shown.get(text)
    if (!same && shown.size === MOST) return void next.set(text, ms)
    const toast = same?.toast ?? toasts.appendChild(make('div', { role: 'status' }))
    const now = performance.now()
    const isNews = !same || now > same.told + AT_ONCE
    if (isNews) {
      // Screen readers drop a text that equals the last one.
      last = text === (same ? toast.textContent : last) ? `${text}\u00a0` : text
      toast.textContent = last
    }
    clearTimeout(same?.end)
    place()
    looking ??= setInterval(place, LOOK_AGAIN)
    const end = setTimeout(() => {
      // Nobody has seen it while the app was out of sight.
      if (document.hidden) return document.addEventListener('visibilitychange', () => show(text, ms), { once: true })
      toast.remove()
      shown.delete(text)
      const [follower] = next
      if (follower) {
        next.delete(follower[0])
        show(...follower)
      }
      if (shown.size) return
      clearInterval(looking)
      looking = undefined
    }, ms)
    shown.set(text, { toast, end, told: isNews ? now : same.told })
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
