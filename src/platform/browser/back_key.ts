import type { Phone } from '../host'

const TOP = 'app'

/** Puts the app on top of the browser's history, so that the next press of the back button comes to us. */
export const standOnTop = () => history.pushState(TOP, '')

/** The browser's back button and Escape are the phone's back key. */
export function bindBackKey(phone: Phone) {
  // Entries of history lie under the app, so that the button has something to go back to and comes to us. Several,
  // because it can be pressed again before we have put one back. After a restart they are still there.
  if (history.state !== TOP) {
    for (const place of ['under the app', 'under the app', 'under the app']) history.pushState(place, '')
    standOnTop()
  }
  addEventListener('popstate', () => {
    standOnTop()
    phone.back()
  })
  addEventListener('keydown', (key) => {
    if (key.key !== 'Escape' || key.defaultPrevented) return
    key.preventDefault()
    phone.back()
  })
}
