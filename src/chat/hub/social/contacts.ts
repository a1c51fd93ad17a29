/** Whom the member has to do with on the service platforms. */
import { entriesOf } from '../../../common/server/reply'
import { getRecord, setStorage } from '../../../common/shared/storage'
import { directoryOf, entriesIn, merged, numbersIn, readDirectory, storeDirectory } from '../../directory'
import { customersKey, type StaffContact, staffKey } from '../../staff'
import type { Hub } from '../core/hub'
import { isDone } from '../server/frames'

const PLANNERS = 1
const BROKERS = 2

export function contactActs(hub: Hub) {
  const { acts, page, send, shown } = hub
  const customers = (platform: number) => readDirectory<StaffContact>(customersKey(hub.tk, platform))

  acts.service_friends = (reply) => {
    if (!isDone(reply)) return hub.say(reply.msg)
    const staff = entriesOf<StaffContact>(reply.up_data)
    const more = directoryOf<StaffContact>(reply.down_data)
    const [customer] = entriesIn(more)
    if (staff.length) setStorage(staffKey(hub.tk, `${staff[0].platform_id}`), JSON.stringify(staff))
    if (customer) {
      const key = customersKey(hub.tk, `${customer.platform_id}`)
      storeDirectory(key, merged(readDirectory<StaffContact>(key), more, 'sid'))
    }
    if (staff.length || customer) shown.hasStaff = true
    // A member without contacts gets an empty page then, not the word that they are being fetched.
    page.after(500, () => {
      shown.hasStaff = true
    })
  }

  let isAsked = false
  /** Fetches those that the phone doesn't have yet. */
  function ask() {
    const counts = [
      [PLANNERS, shown.planners],
      [BROKERS, shown.brokers],
    ]
    for (const [platform_id, count] of counts) {
      const sids = numbersIn(customers(platform_id), 'sid')
      if (count && send({ act: 'service_friends', platform_id, sids })) isAsked = true
    }
  }

  function open(name: string, platform_id: number) {
    const up_data = entriesOf<StaffContact>(getRecord(staffKey(hub.tk, platform_id)))
    const datas = { name, platform_id, up_data, down_data: customers(platform_id) }
    page.openPage('html/common/chat/p_friend', { datas })
  }

  /**
   * The tab with the friends asks for the contacts. If the server hadn't told by then that there are any, they are
   * asked for here.
   */
  const openWith = (opens: () => unknown) => () => {
    if (!isAsked) ask()
    opens()
  }
  return {
    ask,
    openBrokers: openWith(() => open('经纪人', BROKERS)),
    openPlanners: openWith(() =>
      shown.hasStaff ? open('理财师', PLANNERS) : page.toast('数据正在加载中，请稍后重试'),
    ),
  }
}
