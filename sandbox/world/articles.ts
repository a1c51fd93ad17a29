/** What members read: news and notices for all, and the messages of one member (`client_id`). */
import { newId } from '../basics/draws'
import { refuse } from '../basics/refusal'
import { daysAgo } from '../basics/times'
import { escapeHtml, photo } from '../pictures/drawings'
import { MESSAGES, NEWS, NOTICES } from './article_texts'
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

/** Numbered from the oldest on, so that the first of a list has the highest id. */
function fill(kind: Article['kind'], texts: string[][], days: number, member?: Member) {
  texts.forEach(([title, ...paragraphs], i) => {
    const id = texts.length - i + (member === li ? 100 : 0)
    const image = kind === 'news' ? photo(id) : ''
    const pictures = kind === 'news' ? [photo(id), photo(id + 4)] : kind === 'notice' && i % 3 === 1 ? [photo(id)] : []
    const content = [
      ...paragraphs.map((paragraph) => `<p>${escapeHtml(paragraph)}</p>`),
      ...pictures.map((path) => `<p><img src="/${path}"></p>`),
    ].join('')
    const update_time = daysAgo(i * days + 1, 9 + (i % 8))
    articles.push({ id, kind, client_id: member?.id ?? 0, title, content, image, update_time, isRead: i > 3 })
  })
}
fill('notice', NOTICES, 5)
fill('news', NEWS, 4)
fill('message', MESSAGES, 3, wang)
fill('message', MESSAGES.slice(-2), 3, li)
