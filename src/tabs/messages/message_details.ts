import { rootedPicture } from '../../common/pictures/picture_address'
import { settings } from '../../common/shared/settings'
import { article } from '../../ui/details/article'

interface Message {
  msg_title: string
  /** HTML */
  msg_content: string
  create_time: string
}

/** One message of the platform to the member. */
export const messageDetails = article<Message>(({ ask, extras, fire }) => {
  const { message_id: id, is_unread } = extras<{ message_id: number | string; is_unread?: number | string }>()
  return {
    title: '消息详请',
    async load() {
      const reply = await ask(`${settings.sappUrl}/tavoapp/PublicMessageInfo/show`, { id })
      // The server has marked it as read: whoever counts what is unread counts anew.
      if (reply?.ok && `${is_unread}` === '1') for (const page of ['opener', 'html-common-my']) fire(page, 'reload')
      return reply
    },
    read: (it) => ({ title: it.msg_title, html: it.msg_content, from: '', date: it.create_time }),
    address: rootedPicture.all,
  }
})
