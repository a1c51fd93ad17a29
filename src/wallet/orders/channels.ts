/** What goes through WeChat: paying a recharge, paying out a withdrawal, and binding the account that receives it. */
import { again, nowhere, silent } from '../../common/change'
import type { Page } from '../../common/page'
import { type Reply, recordIn, UNREADABLE } from '../../common/server/reply'
import { throughRenewal } from '../../common/server/unsent'
import { tellMoneyMoved } from '../../common/sums'
import { orDash } from '../../common/text/amounts'
import { phone } from '../../platform/current'
import type { ServiceFailure } from '../../platform/host'
import { family } from '../../ui/family'
import { inWallet } from '../in_wallet'
import { moveMoney } from '../move_money'
import { NOTHING_PAID, RESULT_UNKNOWN } from '../payment_words'
import { payByWeChat } from '../wechat_pay'
import { withdrawalFrom } from '../withdrawal_from'
import ChannelPage from './ChannelPage.vue'
import { lists, orderCall } from './orders'

/**
 * The four pages below share ChannelPage. Each one supplies its texts and channels, and a byWeChat
 * method that does its work; the Alipay entry has just the `closed` text.
 */
const channel = family(ChannelPage)

/** What the opener of a page of an order hands over. */
interface Order {
  /** Yuan, as the member chose or typed them. */
  pay_num: number | string
  r_id: number
}

/**
 * Paying takes two steps: `pay_order` turns the order's r_id into the data WeChat needs, then
 * payByWeChat carries out the payment with that data. A falsy result of either step ends the
 * method with the page still open, so the member can press the button again.
 */
export const payment = channel((page) => {
  const { change, closePage, extras, fire, showAlert, toast } = page
  const { pay_num, r_id } = extras<Order>()
  return {
    title: '支付',
    channels: { wxpay: '微信支付', alipay: '支付宝支付' },
    button: `确定支付${orDash(pay_num)}元`,
    closed: '暂未开放支付宝支付',
    async byWeChat() {
      // Nothing is paid yet. It may have been paid or cancelled on another phone.
      const changed = (reply?: Reply) => reply && !reply.ok && fire(lists.recharges.id, 'pay_suc')
      // The spread comes first, so the three keys after it win over the same keys in `again`.
      // `changed` fires for a reply that came and was not ok, since the list may then show a stale
      // state; no reply, or a good one, leaves the list alone.
      const how = { ...again, changed, rereads: true, done: silent }
      const order = await change(orderCall('pay_order'), { shop_id: 1, r_id, pay_type: 1 }, how)
      if (!order) return
      const outcome = await payByWeChat(page, order.data, 'recharge')
      if (!outcome) return
      toast(outcome.wrong ?? '支付成功')
      // An unknown outcome goes on together with a paid one, because the money may have moved:
      // balances and list must be told in both cases. Other states stop here, after their toast.
      if (outcome.state !== 'paid' && outcome.state !== 'unknown') return
      tellMoneyMoved()
      fire(lists.recharges.id, 'pay_suc')
      // The page stays open beneath this alert; only a payment known to be paid closes it.
      if (outcome.state === 'unknown') return showAlert(RESULT_UNKNOWN)
      closePage()
    },
  }
})

export const payout = channel((page) => {
  const { ask, closePage, extras, fire, notice, openPage, toast } = page
  const { pay_num, r_id } = extras<Order>()
  const refreshList = () => fire(lists.withdrawals.id, 'pay_suc')
  return {
    title: '提现',
    channels: { wxpay: '微信提现', alipay: '支付宝提现' },
    button: `确定提现${orDash(pay_num)}元`,
    closed: '暂未开放支付宝提现',
    async byWeChat() {
      // This question comes before any payout, so its failure can be told with texts that say
      // nothing was paid.
      const account = await throughRenewal(() => ask(orderCall('wx_app_id'), {}, { wait: true, texts: NOTHING_PAID }))
      if (!account) return
      // Without a record in `data` there is no is_subscribe to read. The member sees the server's
      // own words, or UNREADABLE when `msg` is empty.
      if (!recordIn(account.data)) return toast(account.msg || UNREADABLE)
      // Number() lets 0 and '0' both mean that no WeChat account is bound. Paying out needs one,
      // so the member is sent to bind it instead.
      if (Number(account.data.is_subscribe) === 0) {
        await notice('当前尚未绑定微信，请先去绑定')
        // post_type 1 picks the second entry of `only` in `binding`, so that page offers WeChat
        // alone.
        return openPage(inWallet('bind_draw'), { post_type: 1 })
      }
      const fields = { shop_id: 1, r_id, draw_type: 1 }
      // Whoever begins anew has another order for the same money.
      const how = { about: withdrawalFrom('recharges'), rereads: true }
      if (await moveMoney(page, orderCall('draw_order'), fields, refreshList, how)) closePage()
    },
  }
})

const bindings = { wxpay: '微信绑定', alipay: '支付宝绑定' }

export const binding = channel((page) => {
  const { ask, change, closePage, extras, notice, toast } = page
  // 1 leaves WeChat alone and 2 Alipay alone. Anything else finds undefined in the array and
  // offers both: the withdrawal form passes 3, and a missing post_type becomes NaN. The template
  // string lets a number and a numeric string work alike.
  const only = [undefined, 'wxpay', 'alipay'][Number.parseInt(`${extras<{ post_type: number }>().post_type}`, 10)] as
    | keyof typeof bindings
    | undefined
  return {
    title: '绑定提现',
    channels: only ? { [only]: bindings[only] } : bindings,
    warning: '需绑定本人实名微信或支付宝才可以正常使用该功能\n请谨慎操作',
    button: '确定绑定',
    closed: '暂未开放支付宝提现',
    async byWeChat() {
      const account = await throughRenewal(() => ask(orderCall('wx_app_id')))
      if (!account) return
      if (!recordIn(account.data)) return toast(account.msg || UNREADABLE)
      // The reverse of the test in `payout`: here an account that is already bound ends the
      // method, before WeChat is asked for anything.
      if (Number(account.data.is_subscribe) !== 0) return toast('您已绑定微信')
      await notice('您还没有绑定微信，需绑定本人实名微信才可以正常使用该功能，确定要绑定吗？')
      // The app_id just fetched names the app to WeChat. The code that comes back goes straight
      // into `wx_subscribe`.
      const code = await authorize(page, account.data.app_id)
      if (!code) return
      const how = { changed: nowhere, tell: notice, isYes: () => true, seenIn: '绑定提现' }
      if (await change(orderCall('wx_subscribe'), { code }, how)) closePage()
    },
  }
})

/** As the server expects it. */
const STATE = 'authorize test'

/** Asks WeChat for the code with which the server finds the member's account. Says nothing when the member refuses. */
async function authorize({ showAlert, toast }: Page, appid: string): Promise<string | undefined> {
  let services: string[]
  try {
    // Asked first because `weixin` has to be among the services before authorize can name it. A
    // failure here is shown with its code and message, and gives the caller undefined, just as a
    // refusal does.
    services = await phone.signInServices()
  } catch (failure) {
    const { code, message } = failure as ServiceFailure
    return void showAlert(`获取登录授权服务列表失败：${JSON.stringify({ code, message })}`)
  }
  if (!services.includes('weixin')) return void showAlert('暂不存在该授权登录服务')
  // A rejection becomes undefined, so it skips the state check below and ends without a word.
  const answer = await phone
    .authorize('weixin', { appid, scope: 'snsapi_userinfo', state: STATE })
    .catch(() => undefined)
  // Another state belongs to somebody else's request.
  if (answer && answer.state !== STATE) return void toast('微信授权失败，请重试')
  return answer?.code
}

export const unbinding = channel(({ change, closePage, notice, showConfirm }) => ({
  title: '解除绑定',
  channels: { wxpay: '解绑微信', alipay: '解绑支付宝' },
  warning: '一旦解绑，原微信或支付宝将不可再进行绑定\n请谨慎操作',
  button: '确定解除绑定',
  closed: '暂未开放支付宝提现',
  async byWeChat() {
    if (!(await showConfirm('该微信一旦解绑，将不可再进行绑定，请谨慎操作', { title: '提示', yes: '确认' }))) return
    const how = { changed: nowhere, tell: notice, seenIn: '绑定提现' }
    // No reply to go by leaves the page open, so unbinding can be tried again from here.
    if (await change(orderCall('wx_desubscribe'), {}, how)) closePage()
  },
}))
