/** Pages come from the right and leave to it. The short slide holds nothing up: what is drawn meanwhile shows at once. */
import './slide.css'
import { make } from '../make'

const MS = 220

const slide = (element: HTMLElement, transform: string[], easing: string) =>
  !matchMedia('(prefers-reduced-motion: reduce)').matches &&
  element.animate?.({ transform }, { duration: MS, easing, fill: 'backwards' })

export const slideIn = (element: HTMLElement) =>
  void slide(element, ['translateX(32%)', 'none'], 'cubic-bezier(0.2, 0.8, 0.2, 1)')

/**
 * Takes a closed page away. `end` ends its screen, which clears the box that it stood in: for the moment of the slide it
 * is put back as a picture that does nothing.
 */
export function slideOut(element: HTMLElement, end: () => void) {
  const box = element.firstElementChild
  const shown = [...(box?.childNodes ?? [])]
  const scrollTop = box?.scrollTop ?? 0
  end()
  const leaving = slide(element, ['none', 'translateX(100%)'], 'ease-in')
  if (!leaving || !box) return element.remove()
  delete element.dataset.pageId
  element.dataset.leaving = ''
  element.inert = true
  for (const node of shown) if (!node.isConnected) box.append(node)
  box.scrollTop = scrollTop
  // Not at its end by itself: a browser in the background stops animations.
  setTimeout(() => element.remove(), MS - 20)
}

/** Takes the taps of a moment. The second one of a double tap on "back" isn't meant for the page below. */
export function shield(pages: HTMLElement) {
  let isTouched = false
  let isOver = false
  const remove = () => cover.remove()
  const lift = () => {
    isTouched = false
    if (isOver) setTimeout(remove, 50) // the tap itself comes after the finger has gone
  }
  const cover = make('div', {
    class: 'phone-shield',
    pointerdown: () => {
      isTouched = true
    },
    pointerup: lift,
    pointercancel: lift,
  })
  pages.prepend(cover)
  setTimeout(() => {
    isOver = true
    if (!isTouched) remove()
  }, MS)
}
