/** What the pages about friends do to the server's record of them, and to the phone's. */
import { personPage } from '../../chat/people/person_page'
import { silent } from '../../common/change'
import { idOf } from '../../common/page_ids'
import { pictureUrl } from '../../common/pictures/picture_address'
import { recordIn } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { useRecord } from '../../ui/details/record'
import { changeRow, FRIEND, forget, LIST_PAGE, type Whom } from '../store'

export const friendsUrl = (action: string) => `${settings.sappUrl}/chat/Friends/${action}`
const CONTACTS = 'html-common-chat-contact'
const ROOM = idOf(FRIEND.room)

const RENAME = 4
const DELETE = 2

/** A friend, opened from the list of friends (`type` 1) or from the room with them (0). */
export const friendInfo = personPage((page) => {
  const { ask, change, closePage, extras, fire, openPage, showConfirm, showPrompt, toast, view } = page
  const { data: friend, type } = extras<{ data: Whom; type: number }>()
  const { friends_client_id, avatar_img, mark_name = '' } = friend
  const isFromRoom = Number(type) === 0
  /** Then the room may have been opened from here, and have brought this page back. */
  const isFromList = view.opener?.id === CONTACTS
  /** The server knows them as a friend. */
  const {
    record: shown,
    isMissed,
    askAgain,
  } = useRecord<{ nick_name?: string }>(page, {
    load: () => ask(friendsUrl('show'), { friends_client_id }),
    read: ({ data }) => recordIn(data) ?? {},
    refused: silent,
  })

  const tellList = () => fire(CONTACTS, 'loadList')
  /** One call does it all: who deletes a friend doesn't rename them once more. */
  const edit = (edit: number, more = {}) =>
    change(
      friendsUrl('editFriends'),
      { friends_client_id, edit, ...more },
      { changed: tellList, rereads: true, about: `edit ${edit} of friend ${friends_client_id}`, seenIn: '好友列表' },
    )

  /** One that the server refused is still there. */
  let typed = ''
  async function rename() {
    const words = { title: ' ', placeholder: '请填写两个以上字符', value: typed }
    const new_mark = await showPrompt('修改备注', words)
    if (new_mark === undefined) return
    // The friend would have no name anywhere.
    if (!new_mark.trim()) return toast('请填写备注')
    typed = new_mark
    if (!(await edit(RENAME, { mark_name: new_mark }))) return
    changeRow(FRIEND, friends_client_id, ({ avatar_img, content, content_type, create_time }) => ({
      mark_name: new_mark,
      id: friends_client_id,
      friends_client_id,
      avatar_img,
      content,
      content_type,
      un_read: 0,
      create_time,
    }))
    fire(isFromList ? ROOM : 'opener', 'editFriends', { new_mark })
    fire(LIST_PAGE, 'loginSuccess')
    closePage()
  }
  async function remove() {
    if (!(await showConfirm('是否删除好友', { title: ' ' })) || !(await edit(DELETE))) return
    forget(FRIEND, friends_client_id)
    fire(LIST_PAGE, 'loginSuccess')
    closePage({ page: isFromRoom ? 'opener' : ROOM })
    closePage()
  }
  function write() {
    const data = { ...friend, ...shown.value, send_client_id: friends_client_id }
    if (openPage(FRIEND.room, { data }) !== false) fire(LIST_PAGE, 'close')
  }

  return () => ({
    title: '',
    name: shown.value ? mark_name : '',
    picture: shown.value ? pictureUrl(avatar_img) : '',
    note: shown.value?.nick_name && `昵称: ${shown.value.nick_name}`,
    facts: {},
    again: isMissed.value ? askAgain : undefined,
    entries: shown.value && [{ text: '修改备注', value: mark_name, tap: rename }],
    dangers: [!!shown.value && { text: '删除', tap: remove }],
    buttons: [!!shown.value && !isFromRoom && { text: '发消息', tap: write }],
  })
})
