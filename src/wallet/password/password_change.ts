import type { Page } from '../../common/page'
import type { Reply } from '../../common/server/reply'

/** How a new payment password is sent. `event` tells the menu that opened the page that it has been taken. */
export const passwordChange = ({ fire, reload }: Page, event: 'login' | 'reload' = 'reload') => ({
  changed(reply?: Reply) {
    fire('opener', reply ? event : 'reload')
    // What proved the member may be used up, and the new password the one to prove it with: it begins anew.
    if (!reply) reload()
  },
  lost: '网络中断，结果未知。付款时，新密码无效的话请用旧密码，或找回支付密码',
})
