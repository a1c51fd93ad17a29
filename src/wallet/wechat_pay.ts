/** Paying through WeChat: the phone hands over an order of the server's, and the member pays it there. */
import { meansAgain } from '../common/change'
import type { Page } from '../common/page'
import { endDoubt, expectAnswer, giveUp, isInDoubt, isKept, settle } from '../common/shared/unanswered'
import { phone } from '../platform/current'
import type { ServiceFailure } from '../platform/host'
import { NO_WECHAT_PAY, refusalOf, UNKNOWN } from './payment_words'

const SERVICE = 'wxpay'

export interface Payment {
  /** What went wrong, if anything did. */
  wrong?: string
  /** Also when something went wrong and nobody knows. Missing when WeChat wasn't even reached. */
  mayBePaid?: boolean
}

/**
 * `about` names what is paid, as for `change`: the app may end while the member is in WeChat, and then they are asked before
 * they pay the same once more. Nothing comes back when they don't mean that. `other` tells a code without a text of its own.
 */
export async function payByWeChat(
  page: Pick<Page, 'showConfirm'>,
  about: string,
  order: unknown,
  other?: (code: number) => string,
): Promise<Payment | undefined> {
  try {
    if (!(await phone.paymentServices()).includes(SERVICE)) return { wrong: NO_WECHAT_PAY }
  } catch (failure) {
    return { wrong: `获取支付通道失败：${(failure as Error).message}` }
  }
  if (isInDoubt(about) && !(await meansAgain(page))) return
  endDoubt(about)
  const id = expectAnswer(about)
  await isKept()
  try {
    await phone.pay(SERVICE, JSON.stringify(order))
    settle(id)
    return { mayBePaid: true }
  } catch (failure) {
    const { code } = failure as ServiceFailure
    const mayBePaid = code === UNKNOWN
    if (mayBePaid) giveUp(id)
    else settle(id)
    return { wrong: refusalOf(code, other?.(code)), mayBePaid }
  }
}
