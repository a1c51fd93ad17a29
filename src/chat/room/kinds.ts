/** How the rooms of the main chat draw each kind of message, and what a tap on it does. */
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { written } from '../../common/text/written'
import { type ChatRecord, KIND, kindOf } from '../records'
import { cardLook, clipLook, type Look, pictureLook, textLook } from './look'

/**
 * A kind without an entry and a look of undefined come to the same: the message is an empty
 * bubble.
 */
export type Looks = Record<number, (record: ChatRecord) => Look | undefined>

/** Kinds that nobody wrote, and coins and ratings, can't be forwarded, copied or deleted. */
const FIXED: number[] = [KIND.line, KIND.met, KIND.packet, KIND.transfer, KIND.ratingRequest, KIND.time]

/**
 * `kindOf` gives one number to compare, so a `content_type` stored as text must be judged through
 * it, too.
 */
export const hasMenu = (record: ChatRecord) => !FIXED.includes(kindOf(record))
/**
 * Choosing asks for more than the menu does. A message without `msg_id` gives NaN, which isn't
 * above 0, so it has a menu but no tick.
 */
export const canBeChosen = (record: ChatRecord) =>
  hasMenu(record) && kindOf(record) !== KIND.hint && Number(record.msg_id) > 0

/**
 * An address that isn't there becomes the text "undefined" and fails, as does
 * "javascript:alert(1)". Only http and https pass.
 */
const isWeb = (address: unknown) => /^https?:\/\//i.test(`${address}`)

/** Pages of shared articles, by what `type_id` says. */
const ARTICLES: Record<string, { path: string; extras: (content: ChatRecord['content']) => object | false }> = {
  0: { path: 'html/common/tavo_news/details', extras: ({ id }) => ({ index: id }) },
  1: { path: 'html/common/notice/details', extras: ({ id }) => ({ index: id }) },
  2: { path: 'html/common/news/detail', extras: ({ _url, title }) => isWeb(_url) && { _url, title } },
}

/**
 * Of the page only `openPage` is needed. It is called by a tap, not while a message is drawn.
 */
export function sharedLooks({ openPage }: Page): Looks {
  // The key is made a text, so 1 and '1' find the same entry. With an unknown `type_id`, or when
  // `extras` is false for an address that isn't of the web, the tap does nothing.
  function openArticle(content: ChatRecord['content']) {
    const article = ARTICLES[`${content?.type_id}`]
    const extras = article?.extras(content)
    if (extras) openPage(article.path, extras)
  }
  // `content` is taken apart without a check because only a card with a title has a tap, and then
  // there is a content.
  function openMeeting({ type_id, type_name, id }: ChatRecord['content']) {
    const folder = 'html/common/meeting/meeting_now'
    if (Number(type_id) === 0) openPage(`${folder}/new_detail`, { _id: id, type: 0 })
    else openPage(`${folder}/mc_detail`, { datas: { id, sub_title: type_name } })
  }
  // The page gets the whole record, not only its content. A `type_id` other than 1 leads to the
  // iframe page.
  const openNotice = (datas: ChatRecord) =>
    openPage(`html/common/chat/chat_notice/${Number(datas.content?.type_id) === 1 ? 'chat_notice_img' : 'iframe'}`, {
      datas,
    })

  // Contents come from others and may be null, hence the `?.` in the cards: a missing title then
  // ends in an empty bubble instead of an error.
  return {
    [KIND.text]: ({ content }) => textLook(content),
    [KIND.picture]: ({ content }) => pictureLook(content),
    [KIND.clip]: ({ content }) => clipLook(content),
    [KIND.line]: ({ content }) => ({ line: written(content) }),
    [KIND.met]: ({ content }) => ({ line: written(content) }),
    [KIND.time]: ({ create_time }) => ({ line: create_time }),
    [KIND.card]: (record) =>
      cardLook({
        title: record.content?.true_name || record.content?.nick_name,
        note: record.content?.mobile,
        kind: '个人名片',
        picture: pictureUrl(record.content?.avatar_img),
        tap: () => openPage('html/common/chat/card_detail', { datas: record }),
      }),
    // Picture and icon exclude each other. With `type_id` 1 the icon stands there even if
    // `need_img` is filled; otherwise it appears only when `need_img` is empty.
    [KIND.article]: ({ content }) =>
      cardLook({
        title: content?.title,
        note: content?.test,
        picture: Number(content?.type_id) === 1 ? undefined : pictureUrl(content?.need_img),
        icon: content?.need_img && Number(content?.type_id) !== 1 ? undefined : 'newspaper-o',
        tap: () => openArticle(content),
      }),
    [KIND.notice]: (record) =>
      cardLook({
        title: record.content?.title,
        kind: '【服务通知】',
        picture: pictureUrl(record.content?.theme_photo),
        tap: () => openNotice(record),
      }),
    [KIND.meeting]: ({ content }) =>
      cardLook({ title: content?.title, note: content?.test, icon: 'tv-o', tap: () => openMeeting(content) }),
  }
}
