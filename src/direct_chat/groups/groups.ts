/** The member's groups, what they are called, and who is in them. */
import { groupPicture } from '../../chat/group_pictures'
import { personPage } from '../../chat/people/person_page'
import { silent } from '../../common/change'
import { firstFailure } from '../../common/flow'
import { pictureUrl } from '../../common/pictures/picture_address'
import { settings } from '../../common/shared/settings'
import { getStorage } from '../../common/shared/storage'
import { useRecord } from '../../ui/details/record'
import { area, form } from '../../ui/forms/form'
import { listPage } from '../../ui/list_pages/list_page'
import { refusalOr, refusals } from '../../ui/lists/list'
import { useSwipeBack } from '../../ui/swipe_back'
import { GROUP, type Whom } from '../store'

/**
 * Address of an action of the group service; the pages here build their requests with it.
 */
export const groupUrl = (action: string) => `${settings.sappUrl}/chat/Group/${action}`

export const groupList = listPage<Whom>(({ ask, ended, fire, openPage, view }) => {
  useSwipeBack()
  // The opener is told only if the page has really closed; when it ends while its view is still
  // open, no event is sent.
  ended.addEventListener('abort', () => view.isOpen || fire('opener', 'refreshed'))
  return {
    title: '群组',
    link: { text: '创建群聊', tap: () => openPage('html/common/chat/add_group') },
    fullPage: Number.POSITIVE_INFINITY,
    ask: () => ask(groupUrl('index'), {}, { wait: true }),
    says: refusals,
    row: ({ group_img, group_name }) => ({ round: true, picture: groupPicture(group_img), title: group_name }),
    tap(group) {
      // The member's own client_id comes after the spread, so it replaces one that the group's row
      // may carry.
      const data = { ...group, client_id: getStorage('client_id') }
      // If the room did not open, openPage gives false and the opener must stay, so it gets no
      // close event.
      if (openPage(GROUP.room, { data }) !== false) fire('opener', 'close')
    },
    reloadsOn: ['loadList'],
    foot: { end: '', empty: refusalOr('还没有群组，可以点右上角的“创建群聊”') },
  }
})

/** The name or, by its title, the notice. */
const NOTICE = '群公告'

/**
 * One form serves both texts. The title in the extras decides which: 群公告 edits the notice, any
 * other title the name. The field is keyed text in both cases, so submit needs no second version.
 */
export const groupChange = form(
  ({ extras }) => {
    const { data: title } = extras<{ data: string }>()
    // Only the notice is limited while typing, to 30; the length of a name is checked on submit.
    return { text: area(title, '', title === NOTICE ? { limit: 30, stops: true } : {}) }
  },
  ({ change, closePage, extras, fire, showAlert }) => {
    const { data: title, info } = extras<{ data: string; info: Whom }>()
    const isNotice = title === NOTICE
    return {
      title: '修改信息',
      button: '确定',
      async submit({ text }) {
        // The order counts: an empty name is also shorter than 6, so the first rule must come
        // first to give the fitting message. Names of 6 to 12 UTF-16 units pass, where many emoji
        // count as two.
        const failure = firstFailure([
          [!text, '群名称不能为空'],
          [text.length < 6 || text.length > 12, '群名称字数不足6个字符或多于12个字符'],
          [settings.illegal_string.test(text), '含有非法字符'],
        ])
        // A notice skips all three rules, so it may be empty, short or longer than 12.
        if (failure && !isNotice) return showAlert(failure)
        const field = isNotice ? 'group_notice' : 'group_name'
        // group_id goes first; id is used only where group_id is null or undefined. The computed
        // key sends either the notice or the name, never both.
        const fields = { id: info.group_id ?? info.id, [field]: text }
        const how = { changed: () => fire('opener', '_load'), seenIn: '群组信息' }
        // After a failed change the form stays open with what was typed.
        if (await change(groupUrl('editGroup'), fields, how)) closePage()
      },
    }
  },
)

interface Member {
  avatar_img?: string
  nick_name?: string
  mobile?: string
}

/**
 * Loads one member by the _id in the extras and rebuilds the page's content from the record. Until
 * the record is there, name and facts are empty and no note shows. A missed load offers askAgain.
 * An empty nickname leaves the name blank, but the note reads 未知, because it uses || and not ??.
 */
export const groupMember = personPage((page) => {
  const { _id: id } = page.extras<{ _id: number }>()
  const load = () => page.ask(groupUrl('showMember'), { id })
  const { record: member, isMissed, askAgain } = useRecord<Member>(page, { load, refused: silent })
  return () => ({
    title: '群成员',
    name: member.value?.nick_name ?? '',
    picture: pictureUrl(member.value?.avatar_img),
    note: member.value && `昵称：${member.value.nick_name || '未知'}`,
    facts: member.value ? { 电话号码: member.value.mobile } : {},
    again: isMissed.value ? askAgain : undefined,
  })
})
