/** The same roadshows as the older pages of companies show them: with slides, costs and stages of their own. */
import { type Calls, type Changes, pageOf, refuse } from '../server/calls'
import { memberBehind } from '../world/companies/people'
import {
  applyForRoadshow,
  confirmCost,
  enrol,
  freeApplicationsOf,
  mayApply,
  type RoadshowApplication,
  roadshowApplicationsOf,
  tripsOf,
} from '../world/companies/roadshows'
import { type Meeting, meetingBy, meetings, signInTime, stateOf } from '../world/meetings'

const COST = '5000.00'

/** From 0 to 4: the papers were refused or wait, the slides wait or were refused, all has passed. */
const stageOf = ({ review, state }: RoadshowApplication) => {
  // Comes first, as a passed application is 4 whichever review it was in. Below, whatever is not
  // waiting counts as refused; a cancelled application would too, so the index call leaves those
  // out.
  if (state === 'passed') return 4
  if (review === 'slides') return state === 'waiting' ? 2 : 3
  return state === 'waiting' ? 1 : 0
}

const applicationRow = (application: RoadshowApplication) => {
  const { create_time, id, isSelfPaid, title } = application
  return { id, title, create_time, is_pay: Number(isSelfPaid), is_verify: stageOf(application) }
}

/** From 1 to 5; 0 once it is over. */
function progressOf(meeting: Meeting) {
  const state = stateOf(meeting)
  // These two states come before the rest, so a meeting that is over gives 0 even if it has a
  // company and reports. One that is neither planned, over nor cancelled is told apart by what it
  // has: 2 without a company, 3 with one, 5 with reports too.
  if (state === 'over' || state === 'cancelled') return 0
  if (state === 'planned') return 1
  if (!meeting.company_id) return 2
  return meeting.reports.length ? 5 : 3
}

/**
 * Signing in opens at `signInTime` and closes with the meeting itself, hence `end_time` stands in
 * two fields.
 */
const meetingRow = (meeting: Meeting) => {
  const { apply_end_time, apply_time, city, district, end_time, id, max_person, meet_addr, province, start_time } =
    meeting
  return {
    id,
    title: meeting.title,
    province,
    max_person,
    meet_addr: `${city}${district}${meet_addr}`,
    meet_start_date: start_time,
    meet_end_date: end_time,
    apply_start_date: apply_time,
    apply_end_date: apply_end_time,
    sign_start_date: signInTime(meeting),
    sign_end_date: end_time,
    verify_status: progressOf(meeting),
  }
}

const hasEnded = (meeting: Meeting) => stateOf(meeting) === 'over'

export const calls: Calls = {
  'vbqwDomain/EnterpriseRoadshowApplication/index': ({ company }) => ({
    data: roadshowApplicationsOf(company)
      .filter(({ state }) => state !== 'cancelled')
      .map(applicationRow),
  }),
  'EnterpriseRoadshowApplication/add': ({ company }) =>
    mayApply(company)
      ? { counts: roadshowApplicationsOf(company).length + 1 }
      : refuse(company.certification === 'passed' ? '您的路演申请正在审核' : '您的企业尚未完成认证', 1000),
  'vbqwDomain/EnterpriseRoadshowApplication/create': ({ fields, files, person }) => {
    // Files are found by the name of their form field and not by position, since the payment can
    // be missing. Each is undefined if its field did not come.
    const [document, payment] = ['selectFile', 'ptInput'].map((name) => files.find(({ field }) => field === name)?.path)
    if (!document) return refuse('请上传申请资料')
    // Anything but 0 counts as paid by the company itself, even a missing field, which becomes the
    // text 'undefined'. Such a call needs the payment picture as well.
    const isSelfPaid = `${fields.is_pay}` !== '0'
    if (isSelfPaid && !payment) refuse('请上传付款凭证')
    const papers = payment ? [payment] : []
    // The page sends a single document, which serves as both plan and slides.
    applyForRoadshow(person, { title: fields.title, isSelfPaid, plan: [document], papers, slides: document })
    return { msg: '提交成功，请等待审核' }
  },
  'EnterpriseRoadshowApplication/show': ({ company, fields }) => {
    // Looks among the company's own applications only, so the id of another company's application
    // is refused like one that does not exist.
    const application = roadshowApplicationsOf(company).find(({ id }) => id === Number(fields.aid))
    return { data: [applicationRow(application ?? refuse('申请不存在'))] }
  },

  'MeetingEnterpriseJoin/index': ({ company, fields }) => ({
    data: freeApplicationsOf(company).map(applicationRow),
    meeting: meetingRow(meetingBy(fields.detail_id)),
  }),
  'MeetingEnterpriseJoin/create': ({ fields, person }) => {
    // Whoever sends the call is the one who is enrolled: name and mobile come from the member's
    // record and not from the fields.
    const { mobile, true_name } = memberBehind(person)
    enrol(person, meetingBy(fields.detail_id), { true_name, mobile }, Number(fields.application_id))
    return { msg: '报名成功' }
  },

  'EnterpriseCostConfirmation/index': ({ company, fields }) => {
    // 1 asks for the costs that are advanced for the company. The filter then keeps applications
    // with `isSelfPaid` false, as false differs from true; for any other type it keeps the
    // self-paid ones. Only the advanced ones get a contract to download.
    const isAdvanced = `${fields.type_id}` === '1'
    return {
      data: roadshowApplicationsOf(company)
        .filter(({ isSelfPaid, state }) => isSelfPaid !== isAdvanced && (state === 'passed' || state === 'waiting'))
        .map(({ create_time, id, isPaid, title }) => ({
          id,
          title,
          create_time,
          enterprise_cost: COST,
          contract_completion: Number(isPaid),
          contract_url: isAdvanced ? 'documents/费用垫付确认函.pdf' : '',
        })),
    }
  },
  'EnterpriseCostConfirmation/create': ({ company, fields, files, person }) => {
    if (!files.length) refuse('请选择图片')
    // As in the show call, the search stays within the company's own applications, and an id that
    // is not among them is refused before anything is confirmed.
    const application = roadshowApplicationsOf(company).find(({ id }) => id === Number(fields.id))
    confirmCost(person, application ?? refuse('申请不存在'))
    return { msg: '上传成功，请等待平台确认' }
  },

  'MeetingDetail/myCompanyDetail': ({ company }) => ({
    data: tripsOf(company)
      .filter(({ meeting }) => meeting.company_id === company.id)
      .map(({ meeting }) => meetingRow(meeting)),
  }),
  'MeetingDetail/index': ({ fields }) => ({
    data: pageOf(
      meetings.filter(({ kind }) => kind === 'roadshow'),
      fields.page,
      4,
    ).map(meetingRow),
  }),
  'MeetingDetail/show': ({ fields }) => ({ data: meetingRow(meetingBy(fields.id)) }),
  'MeetingDetail/historyDetail': () => ({
    data: meetings.filter((meeting) => meeting.kind === 'roadshow' && hasEnded(meeting)).map(meetingRow),
  }),
}

export const changes: Changes = {
  'vbqwDomain/EnterpriseRoadshowApplication/create': 'tk title contact mobile is_pay',
  'MeetingEnterpriseJoin/create': 'tk application_id detail_id',
  'EnterpriseCostConfirmation/create': 'tk id',
}
