import './closed_screen.css'
import { make } from './make'

/** What stands there after the app has quit. */
export function showClosed(restart: () => void) {
  const button = make('button', { click: restart }, '重新打开')
  document.body.replaceChildren(make('main', { class: 'phone-closed' }, make('p', {}, '应用已退出'), button))
  button.focus()
}
