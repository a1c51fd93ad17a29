import type { Phone } from '../host'

/** The browser's back button and Escape are the phone's back key. */
export function bindBackKey(phone: Phone) {
  // Entries of history lie under the app, so that the button has something to go back to and comes to us. Several, because
  // it can be pressed again before we have put one back. After a restart they are still there.
  if (history.state !== 'app')
    for (const place of ['under the app', 'under the app', 'under the app', 'app']) history.pushState(place, '')
  addEventListener('popstate', () => {
    if (history.state === 'app') return
    history.pushState('app', '')
    phone.back()
  })
  addEventListener('keydown', (key) => {
    if (key.key !== 'Escape' || key.defaultPrevented) return
    key.preventDefault()
    phone.back()
  })
}
