/** Pages come from the right, and from the left when one leads back to them. The short slide holds nothing up. */
import './slide.css'
import { make } from '../make'

const MS = 220
const FROM = { right: 'translateX(32%)', left: 'translateX(-16%)' }

export function slideIn(element: HTMLElement | undefined, from: keyof typeof FROM) {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
  element?.animate?.({ transform: [FROM[from], 'none'] }, { duration: MS, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' })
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
