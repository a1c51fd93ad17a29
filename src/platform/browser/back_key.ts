import type { Phone } from '../host'

/**
 * So many entries of the browser's history lie ready for its back button. Safari leaves out those that came without a
 * tap, so they are laid down with each tap, and it has to do with them until the next one.
 */
const MOST = 10

/** The app's place among them, also after a restart. */
let place = 0
/** It never stays as low as this: the page before the app lies there, or what a frame has left. */
let ground = 0

function rise(steps: number) {
  while (place < ground + steps) history.pushState(++place, '')
}

/** The next press of the back button comes to the app, whatever lies in the history now. */
export function standOnTop() {
  ground = place
  rise(1)
}

/** The browser's back button and Escape are the phone's back key. */
export function bindBackKey(phone: Phone) {
  place = Number(history.state) || 0
  rise(1)
  addEventListener('click', () => rise(MOST), true)
  addEventListener('popstate', ({ state }) => {
    const isForward = state > place
    place = Number(state) || 0
    rise(1)
    if (!isForward) phone.back()
  })
  addEventListener('keydown', (key) => {
    if (key.key !== 'Escape' || key.defaultPrevented) return
    key.preventDefault()
    phone.back()
  })
}
