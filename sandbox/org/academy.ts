/** The academy's account with the payment service, which shows it on a page of its own. */
import { inYuan } from '../../src/common/text/amounts'
import { type Calls, refuse } from '../server/calls'
import { facts, htmlPage } from '../server/page_template'
import type { Subsystem } from '../server/subsystem'
import { accounts } from '../world/cash'
import { hasOffices } from './identity'

/**
 * The answer holds only an address; the sums are reckoned when the page itself is fetched.
 */
export const calls: Calls = {
  'sappUrl3/tavoapp/AdaPayDraw/xy_login': ({ member, origin }) =>
    hasOffices(member) ? { redirect_url: `${origin}/files/academy` } : refuse('您没有查看权限'),
}

export const routes: Subsystem['routes'] = {
  'img_url/academy'(_request, response) {
    const fees = [...accounts.values()].filter(({ kind }) => kind === 'service').flatMap(({ entries }) => entries)
    // Only what came in counts: entries of 500, -200 and 300 cents make 800, so money taken out
    // doesn't lower the total.
    const paid = fees.reduce((sum, { cents }) => sum + Math.max(0, cents), 0)
    const content = facts('澄穗研究院', {
      账户状态: '正常',
      已发放服务费: `${inYuan(paid)} 元`,
      结算周期: '每月 15 日',
    })
    // The policy lets nothing load but inline styles, and `sandbox` stops scripts. A picture or a
    // linked stylesheet added to the page wouldn't show.
    response
      .setHeader('content-type', 'text/html; charset=utf-8')
      .setHeader('content-security-policy', "default-src 'none'; style-src 'unsafe-inline'; sandbox")
      .end(htmlPage('汇付天下账户', `<main>${content}</main>`))
  },
}
