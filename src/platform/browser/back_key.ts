import type { Phone } from '../host'

/**
 * Each tap lays down an entry of the browser's history, up to so many, and each press of the back button takes one.
 * Safari and Firefox leave out those that came without a tap of their own.
 */
const MOST = 10

/** The app's place among them, also after a restart. */
let place = 0
/** It never stays as low as this: the page before the app lies there, or what a frame has left. */
let ground = 0

const push = () => history.pushState(++place, '')

/** The next press of the back button comes to the app, whatever lies in the history now. */
export function standOnTop() {
  ground = place
  push()
}

/** The browser's back button and Escape are the phone's back key. */
export function bindBackKey(phone: Phone) {
  place = Number(history.state) || 0
  if (!place) push()
  addEventListener('click', () => place < ground + MOST && push(), true)
  addEventListener('popstate', ({ state }) => {
    const isForward = state > place
    place = Number(state) || 0
    while (place < ground + 2) push() // one lies under the app again
    if (!isForward) phone.back()
  })
  addEventListener('keydown', (key) => {
    if (key.key !== 'Escape' || key.defaultPrevented) return
    key.preventDefault()
    phone.back()
  })
}
