import { qrPicture } from '../../src/ui/media/qr_code'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { signInText } from '../world/meetings'
import { anyMeetingBy } from './records'

export const routes: Subsystem['routes'] = {
  /** What stands at the entrance of a meeting: "17.png". */
  async 'img_url/codes/'(request, response, name) {
    const picture = await qrPicture(signInText(anyMeetingBy(name.split('.')[0])))
    send(request, response, name, Buffer.from(await picture.arrayBuffer()))
  },
}
