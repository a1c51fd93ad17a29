/** Problems that service staff report to the platform, planners (1) and brokers (2) apart. */
import { newId } from '../basics/draws'
import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { type Call, type Calls, type Changes, each, pageOf, refuse } from '../server/calls'
import { wang } from '../world/members'
import { review } from '../world/reviews'

interface Report {
  id: number
  platform_id: number
  type_id: number
  remark: string
  feedback_img: string[]
  /**
   * A new report starts as 待处理 and becomes 已处理 with its answer; 处理中 appears only on the prepared
   * reports that have no answer.
   */
  is_deal: '待处理' | '处理中' | '已处理'
  feedback_explain: string
  create_time: string
}

/**
 * A type_id is the place in this list plus one, so new types belong at the end: moving one would
 * rename the type of existing reports.
 */
const TYPES = ['账号与登录', '视频与课程', '考试与证书', '缴费与退款', '其他问题']

/**
 * Newest first, with days as the age. An empty answer means the report is still being worked on.
 */
const PAST: [remark: string, type_id: number, days: number, answer: string, pictures?: string[]][] = [
  ['视频专区的课程播放到一半就停住，重新打开要从头看起', 2, 1, ''],
  ['证书下载后在相册里找不到', 3, 4, ''],
  ['希望考试练习可以收藏做错的题', 3, 20, '已列入下个版本的计划，谢谢您的建议。'],
  ['换手机后收不到登录验证码', 1, 35, '已为您重新登记手机号，现在可以正常接收。', ['验证码页面']],
  ['缴费后订单仍显示未支付', 4, 61, '款项已到账，订单状态已更新。', ['支付记录', '订单列表']],
  ['模拟考试提交时提示网络繁忙', 3, 90, '服务器已扩容。您的成绩没有丢失，可在成绩页面查看。'],
  ['客户的评价在手机上显示不全', 5, 130, '已修复，请更新到最新版本。'],
  ['资料专区什么时候开放', 5, 200, '正在整理资料，开放时会发布公告。'],
]

/**
 * Keeps one list for each member, which addFeedback changes in place. Only wang starts with
 * reports, the same eight on both platforms; the ids stay apart as 1 to 8 for platform 1 and 101
 * to 108 for platform 2.
 */
const reportsOf = each((member): Report[] =>
  (member === wang ? [1, 2] : []).flatMap((platform_id) =>
    PAST.map(([remark, type_id, days, answer, pictures = []], place) => ({
      id: platform_id * 100 - 99 + place,
      platform_id,
      type_id,
      remark,
      feedback_img: pictures.map(photo),
      is_deal: answer ? '已处理' : '处理中',
      feedback_explain: answer,
      create_time: daysAgo(days),
    })),
  ),
)

/**
 * A missing or zero platform_id means platform 1, the same default that addFeedback stores.
 */
const onPlatform = ({ fields, member }: Call) =>
  reportsOf(member).filter(({ platform_id }) => platform_id === (Number(fields.platform_id) || 1))
const brief = ({ id, remark, create_time }: Report) => ({ id, remark, create_time })

const controller = 'sappUrl/tavoapp/ClientFeedback'

export const calls: Calls = {
  [`${controller}/index`]: (call) => ({ data: pageOf(onPlatform(call), call.fields.page, 6).map(brief) }),
  [`${controller}/search`]: (call) => ({
    data: brief(
      onPlatform(call).find(({ remark }) => remark.includes(call.fields.search)) ?? refuse('没有找到相关反馈'),
    ),
  }),
  [`${controller}/typeData`]: () => ({ data: TYPES.map((type_name, place) => ({ id: place + 1, type_name })) }),
  [`${controller}/show`]: ({ fields, member }) => {
    // Looks through both platforms, since ids don't repeat between them, but only among the
    // member's own reports.
    const report = reportsOf(member).find(({ id }) => id === Number(fields.id)) ?? refuse('该反馈不存在')
    return { data: { ...report, type_name: TYPES[report.type_id - 1] } }
  },
  [`${controller}/addFeedback`]: ({ fields, files, member }) => {
    const type_id = Number(fields.type_id)
    // Asks whether the place exists in the list: 1 to 5 pass, while 0, 2.5 or a missing type give
    // -1, 1.5 or NaN, which are no places.
    if (!(type_id - 1 in TYPES)) refuse('请选择问题分类')
    const report: Report = {
      id: newId(),
      platform_id: Number(fields.platform_id) || 1,
      type_id,
      remark: `${fields.remark}`,
      feedback_img: files.map(({ path }) => path),
      is_deal: '待处理',
      feedback_explain: '',
      create_time: daysAgo(0),
    }
    reportsOf(member).unshift(report)
    // Changes the report that is already in the list, so the answer shows up the next time it is
    // read. Both outcomes of the review mark it as handled; sending back uses the text it is given
    // as the explanation.
    const answer = (feedback_explain: string) => Object.assign(report, { is_deal: '已处理', feedback_explain })
    review(
      member,
      '问题反馈',
      { 分类: TYPES[type_id - 1], 描述: report.remark },
      { pass: () => answer('您反馈的问题已经解决，感谢您的帮助。'), sendBack: answer },
    )
    return { msg: '提交成功' }
  },
}

export const changes: Changes = {
  [`${controller}/addFeedback`]: 'type_id remark platform_id',
}
