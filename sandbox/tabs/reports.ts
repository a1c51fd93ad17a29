/** What members report to the platform, and what they suggest. */
import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { type Calls, each, pageOf, refuse } from '../server/calls'

interface Report {
  id: number
  title: string
  content: string
  create_time: string
  is_deal: string
  img: string[]
  true_name: string
  deal_opinion: string
}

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

export const calls: Calls = {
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
    if (!title || !content) refuse('请填写相关内容')
    const reports = reportsOf(member)
    const img = files.map(({ path }) => path)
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
    if (`${fields.content ?? ''}`.length < 5) refuse('最少5个字！')
    return { msg: `感谢${member.nick_name}的宝贵意见` }
  },
}
