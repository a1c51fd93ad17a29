/** The payment and sign-in services that other companies run for a real phone. */
import type { Calls } from './calls'
import { refuse } from './calls'
import { members } from './members'

const orders = new Map<string, () => void>()

/** An order as the server hands it to the app, which gives it to the payment service unread. `paid` runs once it is paid. */
export function newOrder(amount: number, paid: () => void) {
  const order_no = `${Date.now()}${orders.size}`
  orders.set(order_no, paid)
  return JSON.stringify({ order_no, amount })
}

/** WeChat accounts by the host name that the app runs under: each is a phone of its own. */
const wechat: Record<string, { openid: string; nickname: string }> = {
  '127.0.0.1': { openid: members[0].openid ?? '', nickname: '芳芳' },
  other: { openid: 'wechat-new', nickname: '微信新朋友' },
}

export const services = (host: string): Calls => ({
  pay: ({ fields }) => {
    const paid = orders.get(`${fields.order_no}`) ?? refuse('没有这个订单')
    orders.delete(`${fields.order_no}`)
    paid()
    return { ok: true }
  },
  authorize: () => {
    const { openid, nickname } = wechat[host] ?? wechat.other
    return { code: `code-${openid}`, userInfo: { openid, nickname, headimgurl: '', sex: 0, province: '', city: '', country: '中国' } }
  },
})
