/** Payment and sign-in as a browser plays them: the member sees a simulation and says how it ends. */
import { phone } from '../current'
import { type Device, ServiceFailure } from '../host'

type Services = Pick<Device, 'paymentServices' | 'pay' | 'signInServices' | 'authorize' | 'signOut'>

const CANCELLED = -2
const UNSUPPORTED = -5
/** The service said no. What became of a lost call stays unknown, the code -1. */
const REFUSED = -100

/** Parts of an order that a member knows. */
const ORDER_PARTS: Record<string, string> = { amount: '金额', order_no: '单号' }

/** `address` is where the services answer. */
export function simulatedServices(address: string, call: Device['call']): Services {
  /** Fails unless the member agrees. */
  async function ask(title: string, lines: string[], yes: string, no: string) {
    const chosen = await phone.dialogs.sheet({
      title: [title, '这是演示，不会连接微信', ...lines].join('\n'),
      entries: [yes, no],
    })
    if (chosen < 0) throw new ServiceFailure('用户取消', CANCELLED)
    if (chosen === 1) throw new ServiceFailure(no, REFUSED)
  }

  async function post(action: string, body: string) {
    const url = `${new URL(address, document.baseURI).href.replace(/\/$/, '')}/${action}`
    try {
      const answer = await call({
        url,
        method: 'POST',
        body,
        headers: { 'content-type': 'application/json' },
        timeout: 20_000,
        isChange: true,
      })
      return answer.status === 200 ? JSON.parse(await answer.text()) : undefined
    } catch {
      throw new ServiceFailure('未知异常') // it may have arrived
    }
  }

  return {
    paymentServices: async () => ['wxpay'],
    async pay(_service, order) {
      await ask('模拟微信支付', orderLines(order), '支付', '支付失败')
      const reply = await post('pay', order)
      if (reply?.ok === false) throw new ServiceFailure(reply.msg || '支付失败', REFUSED)
      if (reply?.ok !== true) throw new ServiceFailure('未知异常')
    },
    signInServices: async () => ['weixin'],
    async authorize(_service, request) {
      await ask('模拟微信登录', [], '同意', '登录失败')
      const { appid, scope, state } = request
      const reply = await post('authorize', JSON.stringify({ appid, scope, state }))
      if (!reply?.code) throw new ServiceFailure(reply?.msg || '登录失败', REFUSED)
      return { code: reply.code, state: reply.state ?? state, userInfo: reply.userInfo }
    },
    signOut: async () => {},
  }
}

const unsupported = () => Promise.reject(new ServiceFailure('您的手机暂不支持此服务', UNSUPPORTED))

/** What a phone without such services answers. */
export const noServices: Services = {
  paymentServices: async () => [],
  pay: unsupported,
  signInServices: async () => [],
  authorize: unsupported,
  signOut: unsupported,
}

function orderLines(order: string) {
  try {
    return Object.entries(JSON.parse(order)).map(([key, value]) => `${ORDER_PARTS[key] ?? key}：${value}`)
  } catch {
    return [order]
  }
}
