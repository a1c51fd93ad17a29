/** What members read: the platform's notices and news, and its messages to each of them. */
import { type Calls, type Changes, pageOf } from '../server/calls'
import { type Article, articleBy, messagesOf, published } from '../world/articles'
import type { Member } from '../world/members'

/**
 * Used for the list and for a single message, so both carry the same fields. The app gets the time
 * of the last update under the name create_time.
 */
const messageRow = ({ id, title, update_time }: Article) => ({ id, msg_title: title, create_time: update_time })
/**
 * Counted afresh from the messages on each request, so there is no separate counter to keep in
 * step.
 */
const unreadOf = (member: Member) => messagesOf(member).filter(({ isRead }) => !isRead)

/**
 * Lists leave out the content, which the show calls add. In the index of messages, a message_type
 * of 0 asks for those already read; any other value, also a missing one, asks for the unread.
 */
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

  'sappUrl/tavoapp/PublicMessageInfo/index': ({ fields, member }) => ({
    data: messagesOf(member)
      .filter(({ isRead }) => isRead === (`${fields.message_type}` === '0'))
      .map(messageRow),
  }),
  'sappUrl/tavoapp/PublicMessageInfo/unReadCount': ({ member }) => ({ data: unreadOf(member).length }),
  /** Whoever has had a message shown has read it. */
  'sappUrl/tavoapp/PublicMessageInfo/show': ({ fields }) => {
    // The mark is set on the article itself, not on a copy, so that the index and the unread count
    // can see it. With three unread messages, showing one should leave two.
    const message = articleBy('message', fields.id)
    message.isRead = true
    return { data: { ...messageRow(message), msg_content: message.content } }
  },
}

/**
 * Showing a message is listed here although it looks like plain reading, because it sets `isRead`.
 */
export const changes: Changes = { 'sappUrl/tavoapp/PublicMessageInfo/show': 'aside: id' }
