/*
 * Shows who is on a business card and offers to write to them or to ask for their friendship. The
 * page asks the hub as it opens, and `isFriend` stays undefined, with no button on show, until the
 * answer comes. What is returned is a function, so the buttons follow `isFriend` when it changes.
 */
import { ref } from 'vue'
import { pictureUrl } from '../../common/pictures/picture_address'
import { useHub } from '../hub_link'
import { type Friend, nameOf } from '../records'
import { personPage } from './person_page'

/** Who stands on a business card: a friend to write to, or somebody to ask. */
export const cardDetail = personPage(({ closePage, extras, on, openPage }) => {
  const { tell } = useHub()
  const { content: card } = extras<{ datas: { content: Friend & { b_card: string } } }>().datas
  const { b_card, avatar_img, mobile, nick_name, true_name, area } = card

  /** Nothing can be done before the hub has answered. */
  const isFriend = ref<boolean>()
  on('is_friends', ({ d }: { d: { is_friends?: number | string } }) => {
    // 1 and "1" both mean a friend. An answer without the field changes nothing, so the buttons
    // stay away.
    if (d.is_friends != null) isFriend.value = Number(d.is_friends) === 1
  })
  tell('is_friends', { d: { b_card } })

  function write() {
    // Rooms that are still open are closed before the hub is told to start the chat; this page
    // follows 800 ms later.
    for (const page of ['html-common-chat-new_chat', 'html-common-chat-new_gchat']) closePage({ page })
    tell('chat_f', { ftk: b_card })
    closePage({ after: 800 })
  }
  const ask = () =>
    openPage('html/common/chat/validata', {
      datas: { ftk: b_card, name: nick_name, mobile, avatar_img, _isFlag: 1 },
      type: 2,
    })

  return () => ({
    title: `${true_name || nameOf(card)}的信息`,
    name: true_name || nameOf(card),
    picture: pictureUrl(avatar_img),
    note: nick_name && `昵称：${nick_name}`,
    facts: { 姓名: true_name, 电话号码: mobile, 地区: area },
    entries: [{ text: '朋友圈' }],
    buttons: [
      isFriend.value !== undefined &&
        (isFriend.value ? { text: '发送消息', tap: write } : { text: '加为好友', tap: ask }),
    ],
  })
})
