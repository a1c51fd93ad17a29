/*
 * Shows a broker's contacts from the two collections in the page's extras: up_data becomes the
 * staff, down_data the customers. A row opens the contact's details. Rating goes over the hub: the
 * page starts to wait, sends the request, and the score event ends the wait and shows its message.
 */
import { type Directory, directoryOf } from '../../chat/directory'
import { useHub } from '../../chat/hub_link'
import { staffPage } from '../../chat/people/staff_list'
import { KIND, pick } from '../../chat/records'
import type { StaffContact } from '../../chat/staff'
import { entriesOf } from '../../common/server/reply'

/** The platform on which the member's own ratings can be read. */
const PLANNERS = 1

interface Extras {
  datas: { platform_id: number; up_data: StaffContact[]; down_data: Directory<StaffContact> }
}

/** A broker's contacts, who can be asked for a rating from here. */
export const brokerContacts = staffPage(({ extras, on, openPage, toast }) => {
  const { answered, tell, wait } = useHub()
  const { platform_id, up_data, down_data } = extras<Extras>().datas
  on('score', ({ d }: { d: { msg: string } }) => {
    answered()
    toast(d.msg)
  })

  return {
    title: '经纪人',
    staff: entriesOf(up_data),
    customers: directoryOf<StaffContact>(down_data),
    placeholder: '请输入好友昵称或首写字母',
    link:
      Number(platform_id) === PLANNERS
        ? {
            text: '查看评价',
            // Offered for platform 1 only. Number() lets the text '1' pass as well, and
            // platform_id goes on in the form in which it came.
            tap: () => openPage('html/common/service_system/im_supports', { type: platform_id }),
          }
        : undefined,
    open: (datas, is_send_score) => openPage('html/common/chat/customer_details', { datas, is_send_score }),
    rate(contact) {
      const whom = pick(contact, 'ftk avatar_img mark_name true_name nick_name area platform_id')
      // The score handler ends this wait. If no answer comes, it runs out with a message, as the
      // test with 20 seconds shows.
      wait()
      tell('send_msg', {
        d: { content_type: KIND.ratingRequest, content: '已发出评分请求', act: 'send_msg', is_self: 1, ...whom },
      })
    },
  }
})
