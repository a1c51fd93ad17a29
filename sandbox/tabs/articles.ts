/** What members read: the platform's notices and news, news of other sites, and its messages to each of them. */
import { oneOf } from '../basics/draws'
import { photo } from '../pictures/drawings'
import { type Calls, pageOf } from '../server/calls'
import { type Article, articleBy, messagesOf, published } from '../world/articles'
import type { Member } from '../world/members'

const CATEGORIES = [
  ['top', '头条'],
  ['caijing', '财经'],
  ['keji', '科技'],
  ['shehui', '社会'],
  ['wenhua', '文化'],
  ['jiankang', '健康'],
  ['lvxing', '旅行'],
].map(([name_english, name_chinese], i) => ({ id: i + 1, name_english, name_chinese }))
const SITES = ['澄穗研究院', '云栖晚报', '槿泽生活', '西湖财经']

/** The same articles as on other sites, each category in another order. */
function webNews(type_id: unknown, page: unknown, origin: string) {
  const all = published('news')
  const first = (Number(type_id) * 5) % all.length
  const turned = [...all.slice(first), ...all.slice(0, first)]
  return pageOf(turned, page, 6).map(({ id, title }) => {
    const key = `${type_id}-${id}`
    const picture = (more: string) => `${origin}/files/${photo(key + more)}`
    return {
      title,
      url: `${origin}/files/web/${id}`,
      author_name: oneOf(SITES, key, 'site'),
      thumbnail_pic_s: picture(''),
      thumbnail_pic_s02: id % 3 ? picture('b') : '',
      thumbnail_pic_s03: id % 3 === 1 ? picture('c') : '',
    }
  })
}

const messageRow = ({ id, title, update_time }: Article) => ({ id, msg_title: title, create_time: update_time })
const unreadOf = (member: Member) => messagesOf(member).filter(({ isRead }) => !isRead)

export const calls: Calls = {
  'sappUrl/home/NewsInfo/NoticeIndex': ({ fields }) => ({
    data: pageOf(published('notice'), fields.page, 6).map(({ id, title, update_time }) => ({
      id,
      news_title: title,
      update_time,
    })),
  }),
  'sappUrl/home/NewsInfo/NoticeShow': ({ fields }) => {
    const { id, title, content, update_time } = articleBy('notice', fields.id)
    return { data: { id, news_title: title, company_name: '澜启服务中心', update_time, news_content: content } }
  },

  'sappUrl/home/NewsInfo/NewsIndex': ({ fields }) => ({
    data: pageOf(published('news'), fields.page, 6).map(({ id, title, image, update_time }) => ({
      id,
      news_title: title,
      img_url: image,
      update_time,
    })),
  }),
  'sappUrl/home/NewsInfo/NewsShow': ({ fields }) => {
    const { id, title, content, update_time } = articleBy('news', fields.id)
    return { data: { id, news_title: title, update_time, news_content: content } }
  },

  'common_url/tavoapp/PublicNewsInfo/navigation': () => ({ data: CATEGORIES }),
  'common_url/tavoapp/PublicNewsInfo/index': ({ fields, origin }) => ({ data: webNews(fields.type_id, 1, origin) }),
  'sappUrl/tavoapp/PublicNewsInfo/newsIndex': ({ fields, origin }) => {
    const data = webNews(fields.type_id, fields.page, origin)
    return data.length ? { data } : { err_code: 1, msg: '没有更多新闻' }
  },

  'sappUrl/tavoapp/PublicMessageInfo/index': ({ fields, member }) => ({
    data: messagesOf(member)
      .filter(({ isRead }) => isRead === (`${fields.message_type}` === '0'))
      .map(messageRow),
  }),
  'sappUrl/tavoapp/PublicMessageInfo/unReadCount': ({ member }) => ({ data: unreadOf(member).length }),
  /** Whoever has had a message shown has read it. */
  'sappUrl/tavoapp/PublicMessageInfo/show': ({ fields }) => {
    const message = articleBy('message', fields.id)
    message.isRead = true
    return { data: { ...messageRow(message), msg_content: message.content } }
  },
}
