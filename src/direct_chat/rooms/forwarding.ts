/** Messages that are passed on to somebody else. */
import type { Page } from '../../common/page'
import type { Conversation } from '../../service/chat/conversation'
import { isTalkKind, TALK_KIND } from '../../service/chat/kinds'
import { type DirectRecord, type DirectRow, FRIEND, GROUP, messagesWith, writeRow } from '../store'

/**
 * Forwarding goes in a circle: `ask` opens the forward page, a `forward` event comes back here
 * with its choice, the frame goes out on this room's line, and the answer is stored under whoever
 * the message went to.
 */
export function useForwarding(page: Page, talk: Conversation<DirectRecord>, isFriend: boolean) {
  // `act` stands last so that nothing in `datas` replaces it.
  page.on('forward', ({ datas }: { datas: object }) => talk.send({ ...datas, act: 'msg_forward' }))

  talk.acts.msg_forward = (frame) => {
    page.toast(frame.msg)
    const { id, content, content_type, create_time, friends_client_id, group_id } = frame
    const message = { id, content, content_type, create_time }
    const { avatar_img, mark_name, send_client_id, group_img, group_name, gtk } = frame
    const last: DirectRow = { content, content_type, un_read: 0, create_time }
    // A missing id gives NaN, which counts as false just as 0 does, so both lead to the group.
    if (Number(friends_client_id)) {
      messagesWith(FRIEND, friends_client_id).push({ ...message, is_self: 1 })
      // In the row `id` is the friend's; in the message it is the message's own.
      writeRow(FRIEND, { mark_name, id: friends_client_id, friends_client_id, avatar_img, ...last })
    } else {
      messagesWith(GROUP, group_id).push({ ...message, avatar_img, mark_name, send_client_id, self: 1 })
      writeRow(GROUP, { group_img, group_id, gtk, group_name, ...last, is_need_verify: 1 })
    }
    // It may have gone to this very conversation.
    talk.messages.newer()
  }

  return {
    /** A message was held down. */
    async ask(record: DirectRecord) {
      // Other kinds, such as times and transfers, end here without a question.
      if (!isTalkKind(record, TALK_KIND.text, TALK_KIND.picture, TALK_KIND.clip)) return
      if (!(await page.showConfirm('点击确定去转发', { title: '转发消息' }))) return
      // A clip that was fetched has a name that only this phone knows.
      const msg = { ...record, content: record.file_name ?? record.content }
      page.openPage('html/common/chat/forward', { msg, is_friends: isFriend ? 1 : 0 })
    },
  }
}
