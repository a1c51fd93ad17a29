import type { Page } from '../common/page'
import { phone } from '../platform/current'

/** The back key on a page that is the last one: the first press asks, a second within three seconds leaves the app. */
export function leavesOnSecondBack({ after, onBack }: Page, leave: () => void) {
  let wasPressed = false
  onBack(() => {
    if (wasPressed) leave()
    else {
      wasPressed = true
      phone.dialogs.toast('再按一次退出应用')
      after(3000, () => {
        wasPressed = false
      })
    }
    return true
  })
}
