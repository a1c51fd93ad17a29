/*
 * Builds the page of one group member from what the opener passed and what the hub answers. It
 * asks the hub with `member_info` on opening; until the reply stands in `detail`, the name comes
 * from the passed record and there is no button to write or to ask. Taps tell the hub, then open
 * the next page or close this one.
 */
import { ref } from 'vue'
import { pictureUrl } from '../../common/pictures/picture_address'
import { member } from '../../common/server/session'
import { useSwipeBack } from '../../ui/swipe_back'
import type { FromHub, GroupMember } from '../events'
import { useHub } from '../hub_link'
import { personPage } from '../people/person_page'
import { nameOf } from '../records'
import { FRIEND } from '../sides'

type Member = GroupMember & { gtk: string; group_name: string; stk?: string }

/**
 * A member of a group, opened from a list of members, or from a message of theirs: then `stk` holds their chat key, and
 * whether one may remove them is known only from the hub.
 */
const memberPage = (isMessage: boolean) =>
  personPage(({ closePage, extras, fire, openPage, showConfirm, view }) => {
    useSwipeBack()
    const { tell, hear } = useHub()
    const { datas, is_owner } = extras<{ datas: Member; is_owner?: number }>()
    const ftk = isMessage ? `${datas.stk}` : datas.ftk
    // Both fields get the same key, so whoever receives this record finds it under either name.
    const person: Member = { ...datas, ftk, stk: ftk }
    const isMe = ftk === member()?.friends_tk

    const detail = ref<FromHub['member_info']>()
    hear('member_info', (reply) => {
      detail.value = reply
    })
    // Asked only after the listener above is in place, so that no reply can be missed.
    tell('member_info', { d: person })

    // The hub's remark comes first, then the nickname, but that only once the hub has replied.
    // Before, or when both are empty, `nameOf` decides from the passed record.
    const name = () => detail.value?.mark_name2 || (detail.value ? person.nick_name : '') || nameOf(person)
    const named = () => ({ ...person, mark_name: name() })

    function ask() {
      openPage('html/common/chat/validata', { datas: { ...named(), _isFlag: 1 }, type: 2 })
      closePage({ after: 1000 })
    }
    function write() {
      tell('member_send_msg', undefined)
      openPage(FRIEND.room.path, { d: named() })
    }
    const remove = (event: 'del_g' | 'del_black_g', title: string, question: () => string) => async () => {
      if (!(await showConfirm(question(), { title }))) return
      tell(event, { d: named() })
      if (!isMessage) {
        // From the list of all members, the page behind that list has to reload too, as well as
        // the list itself.
        if (view.opener?.id === 'html-common-chat-all_gmember') fire('opener.opener', 'reload')
        fire('opener', 'reload')
      }
      closePage()
    }
    /** A refusal doesn't say whether they are a friend. */
    const maySend = () => !isMe && detail.value?.is_friends != null
    // A missing value becomes NaN, which is not above 0: a page opened from a message offers no
    // removal before the hub has replied.
    const isOwner = () => Number(isMessage ? detail.value?.is_owner : is_owner) > 0 && !isMe

    return () => ({
      title: '成员信息',
      name: name(),
      picture: pictureUrl(person.avatar_img),
      badge: person.is_realname !== undefined && Number(person.is_realname) === 0 ? '【未实名】' : '',
      note: person.nick_name && `昵称：${person.nick_name}`,
      facts: { 姓名: person.true_name, 电话号码: person.mobile, 地区: person.area },
      dangers: isOwner()
        ? [
            {
              text: '删除成员',
              tap: remove('del_g', '删除成员', () => `确定把成员${name()}从${person.group_name || '群'}中删除吗`),
            },
            {
              text: '加入黑名单',
              tap: remove('del_black_g', '拉入黑名单', () => `是否把${name()}加入黑名单，该用户以后不能申请本群`),
            },
          ]
        : [],
      buttons: [
        maySend() &&
          (Number(detail.value?.is_friends) === 1 ? { text: '发送消息', tap: write } : { text: '加为好友', tap: ask }),
      ],
    })
  })

export const listedMember = memberPage(false)
export const writingMember = memberPage(true)
