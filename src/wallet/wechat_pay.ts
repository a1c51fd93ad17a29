/** Pays an order of the server's by WeChat Pay. That tells the phone, not the server, what came of it. */
import { meansAgain } from '../common/doubts'
import type { Page } from '../common/page'
import { doubtsAbout, endDoubt, expectAnswer, giveUp, isKept, settle } from '../common/shared/unanswered'
import { phone } from '../platform/current'
import type { ServiceFailure } from '../platform/host'
import { NO_WECHAT_PAY, refusalOf, UNKNOWN } from './payment_words'

export const WECHAT_PAY = 'wxpay'

interface Outcome {
  /** Nothing was asked of the service; it took no money; nobody knows; it took it. */
  state: 'not begun' | 'failed' | 'unknown' | 'paid'
  /** What went wrong, if anything did. */
  wrong?: string
}

/**
 * `about` names what is paid for: while nobody knows whether that has been paid, the member is asked before it is paid
 * again. Gives nothing when they don't mean that. `other` is for a failure without words of its own.
 */
export async function payByWeChat(
  page: Pick<Page, 'showConfirm' | 'startWaiting'>,
  order: unknown,
  about: string,
  other?: (code: number) => string,
): Promise<Outcome | undefined> {
  const services = await phone.paymentServices().catch((failure: Error) => failure)
  if (services instanceof Error) return { state: 'not begun', wrong: `获取支付通道失败：${services.message}` }
  if (!services.includes(WECHAT_PAY)) return { state: 'not begun', wrong: NO_WECHAT_PAY }

  const doubts = doubtsAbout(about)
  if (doubts.length && !(await meansAgain(page, doubts))) return
  const payment = expectAnswer(about, { what: '微信支付' })
  // Its answer may come some time after the app is back in front.
  const uncover = page.startWaiting()
  await isKept()
  try {
    await phone.pay(WECHAT_PAY, JSON.stringify(order))
    settle(payment)
    endDoubt(about) // not sooner: who cancels this one still doesn't know of the one before
    return { state: 'paid' }
  } catch (failure) {
    const { code } = failure as ServiceFailure
    const wrong = refusalOf(code, other?.(code))
    if (code !== UNKNOWN) settle(payment)
    else giveUp(payment)
    return { state: code === UNKNOWN ? 'unknown' : 'failed', wrong }
  } finally {
    uncover()
  }
}
