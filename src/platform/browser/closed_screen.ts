import { drawStill } from './still_screen'

/** What stands there after the app has quit. */
export function showClosed(restart: () => void) {
  document.body.replaceChildren()
  void drawStill({ title: '应用已退出', button: '重新打开', busy: '正在打开…' }).then(restart)
}
