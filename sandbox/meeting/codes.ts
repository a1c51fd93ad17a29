/*
 * Provides what the entrance of a meeting needs: a call that hands the meeting to beginSoon and
 * tells its title and start, and a picture of the code that members scan to sign in.
 */
import { qrPicture } from '../../src/ui/media/qr_code'
import type { Calls } from '../server/calls'
import { send } from '../server/sending'
import type { Subsystem } from '../server/subsystem'
import { beginSoon, meetingBy, signInText } from '../world/meetings'
import { anyMeetingBy } from './records'

export const calls: Calls = {
  'sandbox/meeting': ({ fields }) => {
    const meeting = meetingBy(fields.id)
    beginSoon(meeting)
    // Read after beginSoon, so the answer has the start as that call leaves it.
    return { title: meeting.title, start_time: meeting.start_time }
  },
}

export const routes: Subsystem['routes'] = {
  /** What stands at the entrance of a meeting: "17.png". */
  async 'img_url/codes/'(request, response, name) {
    // The part before the first dot is the id: "17.png" asks for meeting 17.
    const picture = await qrPicture(signInText(anyMeetingBy(name.split('.')[0])))
    send(request, response, name, Buffer.from(await picture.arrayBuffer()))
  },
}
