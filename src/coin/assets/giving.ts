/** Coins for a friend. */
import { silent } from '../../common/change'
import type { Reply } from '../../common/server/reply'
import { family } from '../../ui/family'
import { form, input } from '../../ui/forms/form'
import DonePage from '../../ui/look/DonePage.vue'
import { moveMoney } from '../../wallet/move_money'
import { inAssets, myCoins } from '../coins'

const fields = {
  true_name: input('姓名', '请输入好友名字'),
  mobile: input('电话', '请输入好友电话', { type: 'phone' }),
  coin: input('数量', '请输入赠送数量', { type: 'amount' }),
}

/** The server knows whether the friend exists, and what can be given. */
export const gift = form(fields, (page) => ({
  title: '赠送给好友',
  button: '完成',
  note: '注：您赠与的用户需已经注册并信息是一致，故匹配成功，反之不成功。',
  async submit(given) {
    const told = { tell: page.toast, done: silent }
    /** Nothing is asked before a gift: the same one must not go out again with the next tap. */
    function forget(reply?: Reply) {
      if (reply) given.coin = ''
    }
    if (await moveMoney(page, myCoins('giveFriend'), { ...given, true_name: given.true_name.trim() }, forget, told))
      page.openPage(inAssets('gift_icon_success'))
  },
}))

const done = family(DonePage)

/** The form below stays open. Whoever opened that has other balances now. */
export const given = done(({ closePage, fire, view }) => ({
  title: '赠送成功',
  text: '沐辰币已赠送成功',
  done() {
    const hub = view.opener?.opener
    if (hub?.opener) fire(hub.opener.id, 'reload')
    if (hub) fire(hub.id, 'reload_icon')
    closePage()
  },
}))

export const exchanged = done(({ closePage, fire }) => ({
  title: '兑换优先股',
  text: '沐辰币已兑换成功',
  done() {
    fire('opener', 'reload')
    fire('opener.opener', 'reload')
    closePage()
  },
}))
