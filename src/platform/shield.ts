import './shield.css'
import { make } from './make'

const MS = 220

/**
 * Takes the taps of a moment: the second one of a double tap isn't meant for what has just come to light, nor is one
 * that was on its way to what stood there before. Gives the cover.
 */
export function shield(place: HTMLElement, ms = MS) {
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
  place.append(cover)
  setTimeout(() => {
    isOver = true
    if (!isTouched) remove()
  }, ms)
  return cover
}
