/** What somebody has to do at a meeting, as a document. */
import { pictureUrl } from '../../common/pictures/picture_address'
import { phone } from '../../platform/current'
import { recordPage } from '../../ui/details/record_page'
import { committeeCall } from './director'

/**
 * The record is nothing but the path of the document, which the button turns into an address for
 * the phone to open.
 */
export const duties = recordPage<string>(({ ask, closePage, extras, showAlert }) => ({
  title: '岗位职责',
  load: () => ask(committeeCall('getDuty'), { type_id: extras<{ type_id: number }>().type_id }, { wait: true }),
  // Without a path there is nothing to read, so the page closes, but only after the alert has been
  // awaited.
  async refused(msg) {
    await showAlert(msg)
    closePage()
  },
  blocks: () => [{ text: '岗位职责说明了该岗位在会议前后要做的工作，请下载后阅读。' }],
  buttons: (path) => [{ text: '点击下载岗位职责', tap: () => phone.openAddress(pictureUrl(`${path}`)) }],
}))
