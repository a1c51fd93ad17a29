/** What the list of conversations says of the last message. */
import { written } from '../../common/text/written'
import { type Conversation, KIND, kindOf, nameOf } from '../records'

/** "<br/>" and whatever else stands in angle brackets. */
const plain = (text: unknown) => written(text).replace(/<[^<>]*>/g, '')

/**
 * Looked up by the row's kind; a kind without an entry gives an empty preview.
 */
const PREVIEWS: Record<number, (row: Conversation) => string> = {
  [KIND.text]: ({ content }) => plain(content),
  [KIND.met]: ({ content }) => plain(content),
  [KIND.picture]: () => '【图片】',
  [KIND.clip]: () => '【语音】',
  // Only `is_self` of exactly 0 counts as received. A card for A sent to a group without a name
  // reads 【你向群聊推荐了A】. The group's fields are split off, so `nameOf` sees just the rest of the row.
  [KIND.card]: ({ content, is_self, gtk, group_name, ...friend }) =>
    is_self === 0
      ? `【${nameOf(friend)}向你推荐了${written(content?.true_name)}】`
      : `【你向${gtk ? group_name || '群聊' : nameOf(friend)}推荐了${written(content?.true_name)}】`,
  [KIND.article]: ({ content }) => `【链接】${written(content?.title)}`,
  [KIND.notice]: ({ content }) => `【链接】${written(content?.title)}`,
  [KIND.meeting]: ({ content }) => `【会议】${written(content?.title)}`,
  [KIND.packet]: () => '【沐辰币】',
  [KIND.transfer]: () => '【转账】',
  // In a group a rating request leaves the preview empty.
  [KIND.ratingRequest]: ({ gtk }) => (gtk ? '' : '【评分】'),
}

export const previewOf = (row: Conversation) => PREVIEWS[kindOf(row)]?.(row) ?? ''
