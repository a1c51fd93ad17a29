/*
 * Maps the addresses of the organs' pages to functions that import their screens, so no screen is
 * loaded before its function is called. A .vue module is handed on whole, with the component as
 * its default export. A module that holds several screens is narrowed by then to one named export:
 * three addresses share ./member_lists and get directors, supervisors or executives from it.
 */
import type { PageTable } from '../../common/screen'

/**
 * A key is the address by which other pages open the screen. signposts.ts, for one, builds
 * html/vbqw/legalPerson/directorate/member from its FOLDER, so a key and such links have to change
 * together.
 */
export const pages: PageTable = {
  'html/vbqw/legalPerson/shareholders/directors_supervisors': () => import('./ElectedOrgan.vue'),
  'html/vbqw/legalPerson/shareholders/edit/edit': () => import('./MemberRemoval.vue'),
  'html/vbqw/legalPerson/directorate/addPerson': () => import('./MemberAdder.vue'),
  'html/vbqw/legalPerson/directorate/setChairman': () => import('./FormingBoard.vue'),
  'html/vbqw/legalPerson/directorate/setExecutive': () => import('./OlderExecutives.vue'),
  'html/vbqw/legalPerson/directorate/member': () => import('./member_lists').then((all) => all.directors),
  'html/vbqw/legalPerson/supervisor/member': () => import('./member_lists').then((all) => all.supervisors),
  'html/vbqw/legalPerson/directorate/executive_list': () => import('./member_lists').then((all) => all.executives),
  'html/vbqw/legalPerson/directorate/add_executive': () => import('./appointment').then((all) => all.appointment),
  'html/vbqw/legalPerson/directorate/powers': () => import('./directors_powers').then((all) => all.directorsPowers),
  'html/vbqw/legalPerson/supervisor/powers': () => import('./SupervisorsPowers.vue'),
  'html/vbqw/legalPerson/directorate/programme': () => import('./programmes').then((all) => all.directorsProgramme),
  'html/vbqw/legalPerson/shareholders/programme': () => import('./programmes').then((all) => all.shareholdersProgramme),
  'html/vbqw/legalPerson/supervisor/programme': () => import('./programmes').then((all) => all.supervisorsProgramme),
  'html/vbqw/legalPerson/directorate/dire-info': () => import('./signposts').then((all) => all.directorInfo),
  'html/vbqw/legalPerson/shareholders/historyMeeting': () => import('./signposts').then((all) => all.meetingHistory),
  'html/vbqw/legalPerson/shareholders/meetingShow': () => import('./signposts').then((all) => all.meetingShow),
  'html/mczj/index': () => import('./signposts').then((all) => all.organisationHome),
}
