/** Files that were uploaded while there was no connection, or in a session that had run out: they go out with the next. */
import type { Page } from '../../common/page'
import { phone } from '../../platform/current'
import type { Frame } from './connection'

export function keepWaitingFiles(page: Page) {
  const files: Frame[] = []
  const tell = () => files.length && phone.dialogs.toast('连接断开，图片或语音没有发出')
  page.ended.addEventListener('abort', tell)

  return {
    add(...more: Frame[]) {
      files.push(...more)
      if (page.ended.aborted) tell()
    },
    takeAll: () => files.splice(0),
  }
}
