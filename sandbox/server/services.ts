/** The payment and sign-in services that other companies run for a real phone. */
import { wang } from '../world/members'
import { type Calls, refuse } from './calls'

const orders = new Map<string, () => void>()

/**
 * An order as the server hands it to the app, which gives it to the payment service unread. `paid` runs once it is
 * paid.
 */
export function newOrder(amount: number, paid: () => void) {
  const order_no = `${Date.now()}${orders.size}`
  orders.set(order_no, paid)
  return JSON.stringify({ order_no, amount })
}

/**
 * Who is signed in to WeChat: the first member on the phone 127.0.0.1, and on any other somebody whom the app doesn't
 * know yet.
 */
const wechatUser = (phone: string) =>
  phone === '127.0.0.1'
    ? { openid: wang.openid, nickname: '芳芳' }
    : { openid: `wechat-${phone}`, nickname: '微信新朋友' }

export const calls: Calls = {
  'services/pay': ({ fields }) => {
    const paid = orders.get(fields.order_no) ?? refuse('没有这个订单，或已支付')
    orders.delete(fields.order_no)
    paid()
    return { ok: true }
  },
  'services/authorize': ({ phone }) => {
    const user = wechatUser(phone)
    return {
      code: `code-${user.openid}`,
      userInfo: { ...user, headimgurl: '', sex: 0, province: '', city: '', country: '中国' },
    }
  },
}
