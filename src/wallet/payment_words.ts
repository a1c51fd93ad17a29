/** What a member reads when a payment hasn't worked, or when nobody knows whether it has. */
import { FAILURE_TEXTS } from '../common/server/server'

/** For `lost`: the call may have arrived, so nobody may say that it failed. */
export const RESULT_UNKNOWN = '网络中断，结果未知。请先核对余额和记录，不要重复提交'

/** For calls that only come before a payment. */
export const NOTHING_PAID = { ...FAILURE_TEXTS, error: '网络中断，没有提交，请重试' }

/** Nobody knows whether it is enough. */
export const BALANCE_UNKNOWN = '余额读取失败，请重试'

export const NO_WECHAT_PAY = '您的手机暂不支持微信支付'

/** The payment service's code when it can't say whether the order was paid. */
export const UNKNOWN = -1

/** By the code that the payment service fails with. */
const REFUSALS: Record<number, string> = {
  [UNKNOWN]: '未知异常',
  [-2]: '用户取消支付',
  [-3]: '发送失败',
  [-4]: '认证被否决',
  [-5]: NO_WECHAT_PAY,
}

/** Why the payment service took no payment; `other` for a code without a text of its own. */
export const refusalOf = (code: number, other = '支付失败') => REFUSALS[code] ?? other
