import type { Phone } from './host'

/** The browser's back button and Escape are the phone's back key. */
export function bindBackKey(phone: Phone) {
  // One entry of history lies under the app, so that the button has something to go back to and comes to us.
  history.replaceState('under the app', '')
  history.pushState('app', '')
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
