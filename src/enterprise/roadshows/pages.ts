/*
 * Maps the paths of the roadshow screens to imports that run when called. Vue files are handed on
 * as whole modules, while list and record pages are picked by export: './applications', './costs'
 * and './older_roadshows' serve two paths each. Other modules open these screens with the path as
 * plain text, as './open_roadshows' does for `luyan_enroll`, so a key can't be renamed here alone.
 */
import type { PageTable } from '../../common/screen'

export const pages: PageTable = {
  'html/vbqw/enterService/road_show/apply': () => import('./ApplicationForm.vue'),
  'html/vbqw/enterService/road_show/index': () => import('./RoadshowHome.vue'),
  'html/vbqw/enterService/road_show/meeting_list': () => import('./open_roadshows').then((all) => all.openRoadshows),
  'html/vbqw/enterService/road_show/luyan_enroll': () => import('./Enrolment.vue'),
  'html/vbqw/enterService/road_show/trip_list': () => import('./TripList.vue'),
  'html/vbqw/enterService/road_show/trip_detail': () => import('./TripDetail.vue'),
  'html/vbqw/meeting/meeting_apply': () => import('./applications').then((all) => all.applications),
  'html/vbqw/meeting/meeting_add': () => import('./NewApplication.vue'),
  'html/vbqw/meeting/apply_detail': () => import('./applications').then((all) => all.application),
  'html/vbqw/meeting/roadshow_meeting_arrange': () => import('./Arranged.vue'),
  'html/vbqw/meeting/roadshow_advance_payment': () => import('./costs').then((all) => all.advancedCosts),
  'html/vbqw/meeting/company_self_pay': () => import('./costs').then((all) => all.ownCosts),
  'html/vbqw/meeting/roadshow_subsidiary': () => import('./older_roadshows').then((all) => all.subsidiaries),
  'html/vbqw/meeting/history_meeting_detail': () => import('./MeetingDetail.vue'),
  'html/vbqw/meeting/companyEnter': () => import('./Joining.vue'),
  'html/vbqw/meeting/historyRoadshow': () => import('./older_roadshows').then((all) => all.past),
}
