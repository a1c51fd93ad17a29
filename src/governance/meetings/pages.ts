/*
 * Maps the paths of the meeting, member and resolution pages to functions that import their code
 * when called.
 */
import type { PageTable } from '../../common/screen'

/**
 * The Vue files are handed over as modules, while pages written in TypeScript are named exports
 * and have to be picked out with `then`.
 */
export const pages: PageTable = {
  'html/vbqw/legalPerson/meeting/index': () => import('./MeetingHub.vue'),
  'html/vbqw/legalPerson/meeting/meetingList': () => import('./MeetingList.vue'),
  'html/vbqw/legalPerson/meeting/meetingDetail': () => import('./MeetingPage.vue'),
  'html/vbqw/legalPerson/meeting/meetingCreate': () => import('./meeting_form').then((all) => all.meetingForm),
  'html/vbqw/legalPerson/memberList': () => import('./MemberList.vue'),
  'html/vbqw/legalPerson/resolution/resolutionList': () => import('./resolutions').then((all) => all.resolutions),
  'html/vbqw/legalPerson/resolution/resolutionDetailed': () => import('./resolutions').then((all) => all.resolution),
  'html/vbqw/legalPerson/resolution/resolutionAdd': () => import('./ResolutionForm.vue'),
}
