import { pictureUrl } from '../../common/pictures/picture_address'
import { entriesIn } from '../directory'
import { type FriendEntry, friendIndex } from '../friends'
import { useHub } from '../hub_link'
import { nameOf } from '../records'
import { keepTyped, typedFor } from '../typed'
import { personPage } from './person_page'

/** A friend: how the member calls them, and the end of the friendship. */
export const friendInfo = personPage(({ closePage, extras, showConfirm, showPrompt, toast }) => {
  const { tell } = useHub()
  const { datas: friend } = extras<{ datas: FriendEntry }>()
  const name = nameOf(friend)

  /** The room goes too: it was opened for the friend as they were. */
  function leave() {
    closePage({ page: 'html-common-chat-new_chat' })
    closePage()
  }
  async function rename() {
    const { ftk } = friend
    const message = { act: 'edit_fmark', ftk }
    const { mark: value } = typedFor<{ mark: string }>(message)
    const mark = await showPrompt('修改备注', { title: '', placeholder: friend.mark_name, value })
    if (mark === undefined) return
    if (!mark) return toast('啥都不写怎么改^_^')
    if (mark === friend.mark_name) return toast('这不叫改哦^_^')
    // A friend who was opened from the list of conversations comes without the number.
    const fid = friend.fid ?? entriesIn(friendIndex()).find((entry) => entry.ftk === ftk)?.fid
    keepTyped(message, { mark })
    tell('edit_fmark', { d: { mark, ftk, fid } })
    leave()
  }
  const end = (event: 'del_f' | 'black_ff', text: string, title: string) => async () => {
    if (!(await showConfirm(text, { title }))) return
    tell(event, { d: friend })
    leave()
  }

  return {
    title: `${name}的信息`,
    name,
    picture: pictureUrl(friend.avatar_img),
    note: friend.nick_name && `昵称：${friend.nick_name}`,
    facts: { 姓名: friend.true_name, 电话号码: friend.mobile },
    entries: [{ text: '朋友圈' }, { text: '修改备注', tap: rename }],
    dangers: [
      { text: '删除好友', tap: end('del_f', `确定删除与${name}的好友关系吗`, '删除好友') },
      { text: '加入黑名单', tap: end('black_ff', `是否把${name}加入黑名单`, '拉入黑名单') },
    ],
    buttons: [{ text: '发送消息', tap: () => closePage() }],
  }
})
