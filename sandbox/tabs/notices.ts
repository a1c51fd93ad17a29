/** What hangs off the tab pages: notices, reports, feedback. */

import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { type Calls, each, pageOf, refuse } from '../server/calls'

/**
 * Newest first: ids and dates are both worked out from the place in this list, so a new title at
 * the top gets the highest id and shifts the dates of the rest.
 */
const TITLES = [
  '关于国庆假期服务时间的通知',
  '杭州线下交流会开始报名',
  '新版资产说明上线',
  '防范冒充客服诈骗的提醒',
  '理财师认证考试安排',
  '系统维护公告',
  '会员商城秋季活动',
  '关于调整提现到账时间的说明',
  '优秀理财师名单公布',
  '语音助手新增方言识别',
  '第三季度服务报告',
  '实名认证流程优化',
  '会议室预约规则更新',
  '平台用户协议修订说明',
]

/**
 * With 14 titles the first gets id 14 and is one day old, the last gets id 1 and is 66 days old.
 * All of this is made once, when the module loads.
 */
const notices = TITLES.map((news_title, i) => ({
  id: TITLES.length - i,
  news_title,
  company_name: '澜启服务中心',
  update_time: daysAgo(i * 5 + 1),
  news_content: `<p>尊敬的会员：</p>
    <p>${news_title}如下，请您留意。如有疑问，可随时联系<strong>在线客服</strong>。</p>
    <p><img src="/${photo('杭州西湖')}"></p>
    <ul><li>服务时间：每日 9:00 至 18:00</li><li>适用范围：全体会员</li></ul>
    <p><img src="/${photo('交流会现场')}"></p>
    <p>感谢您一直以来的支持。</p>`,
}))

/**
 * Goes to the app in full when one report is shown; the list leaves out the pictures, the name and
 * the opinion.
 */
interface Report {
  id: number
  title: string
  content: string
  create_time: string
  /**
   * The state as the text that is displayed: 待处理, 处理中 or 已处理.
   */
  is_deal: string
  /**
   * Paths of pictures, drawn ones for the samples and uploaded ones for new reports.
   */
  img: string[]
  true_name: string
  /**
   * Empty as long as nobody has decided.
   */
  deal_opinion: string
}

/**
 * Newest first, with the member's own name filled in. addData puts new reports into this same
 * array, so it counts on `each` keeping one per member.
 */
const reportsOf = each(({ true_name }): Report[] => [
  {
    id: 2,
    title: '群内有人发布虚假投资信息',
    content: '对方自称内部人员，承诺保本高收益，并要求私下转账。',
    create_time: daysAgo(1),
    is_deal: '处理中',
    img: [photo('聊天截图')],
    true_name,
    deal_opinion: '',
  },
  {
    id: 1,
    title: '冒充客服索要验证码',
    content: '来电自称平台客服，要求提供短信验证码。',
    create_time: daysAgo(12),
    is_deal: '已处理',
    img: [photo('通话记录'), photo('短信截图')],
    true_name,
    deal_opinion: '情况属实，已封停相关账号。感谢您的举报。',
  },
])

/**
 * The list of notices sends no content; NoticeShow sends the whole notice. Ids arrive as form
 * fields and are made numbers before they are compared.
 */
export const calls: Calls = {
  'sappUrl/home/NewsInfo/NoticeIndex': ({ fields }) => ({
    data: pageOf(notices, fields.page, 6).map(({ id, news_title, update_time }) => ({ id, news_title, update_time })),
  }),
  'sappUrl/home/NewsInfo/NoticeShow': ({ fields }) => ({
    data: notices.find(({ id }) => id === Number(fields.id)) ?? refuse('公告不存在或已删除'),
  }),

  'sappUrl/home/ClientComplaint/index': ({ fields, member }) => ({
    data: pageOf(reportsOf(member), fields.page, 6).map(({ id, title, content, create_time, is_deal }) => ({
      id,
      title,
      content,
      create_time,
      is_deal,
    })),
  }),
  'sappUrl/home/ClientComplaint/show': ({ fields, member }) => ({
    data: reportsOf(member).find(({ id }) => id === Number(fields.id)) ?? refuse('举报不存在'),
  }),
  'sappUrl/home/ClientComplaint/addData': ({ fields: { title, content }, files, member }) => {
    // Comes before the list is touched, so a refused report leaves no trace.
    if (!title || !content) refuse('请填写相关内容')
    const reports = reportsOf(member)
    const img = files.map(({ path }) => path)
    // The id is worked out before the report is put in: with two reports the new one gets 3. Ids
    // stay unique because nothing is taken out of the list. It goes to the front to keep the
    // newest first.
    reports.unshift({
      id: reports.length + 1,
      title,
      content,
      create_time: daysAgo(0),
      is_deal: '待处理',
      img,
      true_name: member.true_name,
      deal_opinion: '',
    })
  },

  'sappUrl/tavoapp/AboutUsOpinions/create': ({ fields, member }) => {
    // Missing content counts as an empty string and is refused, where a bare template would turn
    // it into the nine letters of 'undefined'.
    if (`${fields.content ?? ''}`.length < 5) refuse('最少5个字！')
    return { msg: `感谢${member.nick_name}的宝贵意见` }
  },
}
