import { isCovered } from '../../common/covered'
import type { Page } from '../../common/page'
import { settings } from '../../common/shared/settings'
import { orDash } from '../../common/text/amounts'

/**
 * How many coins the member can give away. Nothing for who can't give any; without a payment password they may set one.
 * Nothing, too, for who has gone on to another page before the answer came.
 */
export async function coinBalance(page: Page): Promise<string | undefined> {
  const { ask, openPage, showConfirm, toast } = page
  const password = await ask(`${settings.sappUrl}/tavoapp/MyFunds/passwordStart`)
  if (!password || isCovered(page)) return
  if (!password.ok) {
    if (await showConfirm('请先设置支付密码', { title: password.msg }))
      openPage('html/common/money/password/set_password')
    return
  }
  const reply = await ask(`${settings.sappUrl}/chat/Index/mcb`)
  if (isCovered(page)) return
  if (reply?.ok) return `${orDash(reply.mcb)}`
  if (reply) toast('当前沐辰币不足')
}
