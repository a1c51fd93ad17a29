/** What members report to the platform, and what they suggest. */
import { daysAgo } from '../basics/times'
import { photo } from '../pictures/drawings'
import { type Calls, type Changes, each, pageOf, refuse } from '../server/calls'
import { wang } from '../world/members'

/**
 * One shape for the samples and for what members send in, so list and detail needn't tell them
 * apart.
 */
interface Report {
  id: number
  title: string
  content: string
  create_time: string
  /**
   * The state in words, as the app displays it.
   */
  is_deal: string
  img: string[]
  true_name: string
  /**
   * An empty string when there is no decision, never undefined.
   */
  deal_opinion: string
}

const FINE = '情况属实，已封停相关账号。感谢您的举报。'
/** Newest first. What nobody has dealt with yet has no opinion. */
const SAMPLES: [title: string, content: string, opinion?: string, ...pictures: string[]][] = [
  ['视频评论区有人骂人', '“退休账户怎么算”下面的几条评论，请处理。'],
  ['群内有人发布虚假投资信息', '对方自称内部人员，承诺保本高收益，并要求私下转账。', '', '聊天截图'],
  ['冒充客服索要验证码', '来电自称平台客服，要求提供短信验证码。', FINE, '通话记录', '短信截图'],
  ['商品图片与实物不符', '收到的茶具比图片上小一半，商家不肯退换。', '商家已同意退款，并更换了商品图片。', '实物照片'],
  ['有人冒用我的头像', '另一个账号用了我的头像和昵称，向我的好友借钱。', FINE],
  ['会议链接指向陌生网站', '群里转发的报名链接打开后要求填写银行卡号。', FINE, '网页截图'],
  ['重复推送广告', '同一个账号每天给我发三条以上的广告。', '未发现违规。您可以在聊天详情中屏蔽对方。'],
  ['直播中售卖假证书', '主播声称付费就能拿到理财师证书，不用考试。', FINE, '直播截图'],
]

/**
 * The samples belong to `wang`; anybody else starts with an empty list. `written` can be used
 * above its definition because function declarations are hoisted.
 */
const reportsOf = each((member) => (member === wang ? SAMPLES.map(written) : []))

/**
 * Turns a sample into a report by its place. The pictures are whatever follows the opinion, so a
 * sample with pictures but no decision needs an empty string in between.
 */
function written([title, content, opinion, ...pictures]: (typeof SAMPLES)[number], place: number): Report {
  // The opinion decides the state: a text means 已处理, an empty string 处理中, a missing one 待处理. The
  // second of the eight samples has place 1, so it gets id 7, is 7 days old and, with its empty
  // opinion, is still in progress.
  return {
    id: SAMPLES.length - place,
    title,
    content,
    create_time: daysAgo(place * 6 + 1),
    is_deal: opinion ? '已处理' : opinion === '' ? '处理中' : '待处理',
    img: pictures.map(photo),
    true_name: wang.true_name,
    deal_opinion: opinion ?? '',
  }
}

/**
 * The index sends a short form of each report, while `show` sends all of it. Both look at the
 * caller's own list, so somebody else's report can't be found by its id.
 */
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
    // Title and content are both required, pictures aren't: without files `img` is an empty array.
    if (!title || !content) refuse('请填写相关内容')
    const reports = reportsOf(member)
    const img = files.map(({ path }) => path)
    // The length is read before the report goes in, so the first one of a new member gets id 1 and
    // the ninth of `wang` gets 9.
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
    // The fallback matters: without it a missing content would become the word 'undefined' and be
    // long enough.
    if (`${fields.content ?? ''}`.length < 5) refuse('最少5个字！')
    return { msg: `感谢${member.nick_name}的宝贵意见` }
  },
}

/**
 * Names the form fields that each call reads, separated by a space.
 */
export const changes: Changes = {
  'sappUrl/home/ClientComplaint/addData': 'title content',
  'sappUrl/tavoapp/AboutUsOpinions/create': 'content',
}
