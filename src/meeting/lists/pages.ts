/*
 * Maps the paths of the hub and the meeting lists to imports that run on demand; joined and past
 * meetings are two exports of one module.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/common/meeting/index': () => import('./MeetingHub.vue'),
  'html/common/meeting/join_meeting/list': () => import('./own_meetings').then((all) => all.joinedMeetings),
  'html/common/meeting/history_meeting/list': () => import('./own_meetings').then((all) => all.pastMeetings),
  'html/common/meeting/meeting_now/meeting_list': () => import('./current_meetings').then((all) => all.currentMeetings),
}
