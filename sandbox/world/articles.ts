/** What members read: news and notices for all, and the messages of one member (`client_id`). */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { escapeHtml, photo } from '../pictures/drawings'
import { li, type Member, wang } from './members'

export interface Article {
  id: number
  kind: 'news' | 'notice' | 'message'
  /** Whose message it is; 0 for what all can read. */
  client_id: number
  title: string
  /** HTML. Pictures stand there with a "/" before their path. */
  content: string
  /** After `img_url`; empty for none. */
  image: string
  update_time: string
  /** Only messages are read or not. */
  isRead: boolean
}

export const articles: Article[] = []

/** News or notices, newest first. */
export const published = (kind: 'news' | 'notice') => articles.filter((article) => article.kind === kind)
export const messagesOf = ({ id }: Member) =>
  articles.filter(({ kind, client_id }) => kind === 'message' && client_id === id)
export const articleBy = (kind: Article['kind'], id: unknown) =>
  articles.find((article) => article.kind === kind && article.id === Number(id)) ?? refuse('内容不存在或已删除')

/** Sends a member a message: `inform(member, '考试通过', '恭喜您通过初级客服认证。')`. */
export function inform({ id: client_id }: Member, title: string, text: string): Article {
  const known = { kind: 'message' as const, client_id, title, content: `<p>${escapeHtml(text)}</p>`, image: '' }
  const article = { id: newId(), ...known, update_time: daysAgo(0), isRead: false }
  articles.unshift(article)
  return article
}

const NOTICES =
  '关于国庆假期服务时间的通知 杭州线下交流会开始报名 新版资产说明上线 防范冒充客服诈骗的提醒 理财师认证考试安排 系统维护公告 会员商城秋季活动 关于调整提现到账时间的说明 优秀理财师名单公布 语音助手新增方言识别 第三季度服务报告 实名认证流程优化 会议室预约规则更新 平台用户协议修订说明'.split(
    ' ',
  )
const NEWS =
  '百余位会员参加杭州交流会 服务中心新址启用 理财师队伍突破百人 砚汀仪器完成项目路演 社区金融知识讲座走进西湖 年度公益徒步圆满结束 三位会员分享养老规划 企业服务月启动 会员子女财商营开营 线上答疑日回顾 新一批讲师结业 秋茶品鉴会花絮'.split(
    ' ',
  )
const MESSAGES =
  '考试成绩已公布 您的提现已到账 会议报名成功 有新的下级客服加入 股息已发放 视频审核通过 银行卡验证成功 本月服务评分已更新 企业认证已通过 沐辰币到账提醒 请完善个人资料 欢迎加入澜启'.split(
    ' ',
  )

const body = (title: string, ...photos: string[]) => `<p>尊敬的会员：</p>
  <p>${title}，请您留意。如有疑问，可随时联系<strong>在线客服</strong>。</p>
  ${photos.map((path) => `<p><img src="/${path}"></p>`).join('')}
  <ul><li>服务时间：每日 9:00 至 18:00</li><li>适用范围：全体会员</li></ul>
  <p>感谢您一直以来的支持。</p>`

/** Numbered from the oldest on, so that the first of a list has the highest id. */
function fill(kind: Article['kind'], titles: string[], days: number, member?: Member) {
  titles.forEach((title, i) => {
    const id = titles.length - i + (member === li ? 100 : 0)
    const image = kind === 'news' ? photo(id) : ''
    const content = kind === 'message' ? `<p>${title}。</p>` : body(title, photo(id), photo(id + 4))
    const update_time = daysAgo(i * days + 1, 9 + (i % 8))
    articles.push({ id, kind, client_id: member?.id ?? 0, title, content, image, update_time, isRead: i > 3 })
  })
}
fill('notice', NOTICES, 5)
fill('news', NEWS, 4)
fill('message', MESSAGES, 3, wang)
fill('message', MESSAGES.slice(-2), 3, li)
