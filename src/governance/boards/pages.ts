import type { PageTable } from '../../common/screen'
import { unbuilt } from '../../ui/unbuilt'

export const pages: PageTable = {
  'html/vbqw/legalPerson/shareholders/directors_supervisors': () => unbuilt('董事会'),
  'html/vbqw/legalPerson/shareholders/edit/edit': () => unbuilt('删除成员'),
  'html/vbqw/legalPerson/directorate/addPerson': () => unbuilt('添加成员'),
  'html/vbqw/legalPerson/directorate/setChairman': () => unbuilt('董事会'),
  'html/vbqw/legalPerson/directorate/member': () => unbuilt('董事成员'),
  'html/vbqw/legalPerson/supervisor/member': () => unbuilt('监事成员'),
  'html/vbqw/legalPerson/supervisor/powers': () => unbuilt('监事职权'),
  'html/vbqw/legalPerson/directorate/powers': () => unbuilt('董事职权'),
  'html/vbqw/legalPerson/directorate/executive_list': () => unbuilt('高管成员'),
  'html/vbqw/legalPerson/directorate/add_executive': () => unbuilt('高管邀请'),
  'html/vbqw/legalPerson/directorate/setExecutive': () => unbuilt('高管层管理'),
  'html/vbqw/legalPerson/directorate/programme': () => unbuilt('会议程序'),
  'html/vbqw/legalPerson/shareholders/programme': () => unbuilt('会议程序'),
  'html/vbqw/legalPerson/supervisor/programme': () => unbuilt('会议程序'),
  'html/vbqw/legalPerson/directorate/dire-info': () => unbuilt('董事信息'),
  'html/vbqw/legalPerson/shareholders/historyMeeting': () => unbuilt('历史会议'),
  'html/vbqw/legalPerson/shareholders/meetingShow': () => unbuilt('会议展示'),
  'html/mczj/index': () => unbuilt('沐辰之家'),
}
