/*
 * Lists the staff and customers of one platform and opens a web page about the one who is tapped.
 * The staff come with the page's extras, the customers from a directory kept on the phone for this
 * member and platform. The web page then answers with an event: `chat` opens the room, `score`
 * shows a text and ends the waiting.
 */
import { entriesOf } from '../../common/server/reply'
import { member } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import { readDirectory } from '../directory'
import { useHub } from '../hub_link'
import { FRIEND } from '../sides'
import { customersKey, type StaffContact } from '../staff'
import StaffList from './StaffList.vue'

/** Lists of contacts: `staffPage((page) => ({ title, staff, customers, open }))`. */
export const staffPage = family(StaffList)

/** The server draws the pages of both platforms: one about the member, one about a contact. */
const PAGES: Record<number, { own: string; contact: string }> = {
  1: { own: 'lcs_service1', contact: 'lcs_down_identity' },
  2: { own: 'jjr_service', contact: 'jjr_down_identity' },
}

/**
 * `platform_id` picks the entry in `PAGES` and the directory of customers; `name` becomes the
 * title.
 */
interface Extras {
  datas: { name: string; platform_id: number; up_data: StaffContact[] }
}

export const staffList = staffPage(({ extras, on, openPage, stopWaiting, toast }) => {
  useHub() // hears when a message couldn't be sent
  const { name, platform_id, up_data } = extras<Extras>().datas
  // Undefined for a platform other than 1 and 2. The link is then missing and a tap on a contact
  // opens no web page.
  const pages = PAGES[platform_id]
  // Each web page gets an id with its own name at the end, so the page about the member and the
  // one about a contact don't share one.
  const openWeb = (page: string, extras: object) =>
    openPage(`${settings.sappUrl3}/tavoapp/PageCustomerService/${page}`, extras, {
      id: `webpage-tavoapp-customer_service-${page}`,
      wait: true,
    })

  // The contact's page starts the chat.
  on('chat', (chat: { d: StaffContact; is_send_score: number }) => openPage(FRIEND.room.path, chat))
  // No room opens after this event, so the waiting has to be ended here.
  on('score', ({ d }: { d: { msg: string } }) => {
    toast(d.msg)
    stopWaiting()
  })

  return {
    title: name,
    staff: entriesOf(up_data),
    customers: readDirectory<StaffContact>(customersKey(`${member()?.friends_tk}`, platform_id)),
    placeholder: '请输入好友昵称',
    link: pages && { text: '客服身份', tap: () => openWeb(pages.own, { type: platform_id }) },
    // The key is asked for only when a score is to be sent: without `ftk` the member then reads
    // why there is no chat, and no page opens. Otherwise a contact without a key goes through to
    // the web page.
    open(datas, is_send_score) {
      if (is_send_score && !datas.ftk) return toast('该用户未进入APP实名认证,暂不能和其聊天')
      if (pages) openWeb(pages.contact, { datas, is_send_score })
    },
  }
})
