import { again } from '../../common/change'
import { changeCompany, companyUrl } from '../../common/company'
import type { Reply } from '../../common/server/reply'
import { getVbqwStorage } from '../../common/shared/storage'
import { orDash } from '../../common/text/amounts'
import { family } from '../../ui/family'
import { form, input } from '../../ui/forms/form'
import { moveMoney } from '../../wallet/move_money'
import DigitPad from './DigitPad.vue'
import type { Project } from './project'

const pad = family(DigitPad)

const UNKNOWN = '网络中断，结果未知。已支付的项目不再显示在“意向项目”中，请先查看，不要重复支付'

/** Pays what the company wanted to invest in a project. */
export const transfer = pad((page) => {
  const { closePage, extras, fire, toast } = page
  const { actual_money: money, id, name } = extras<{ data: Project }>().data
  /** The list tells what has become of it; here it can't be paid again. A refusal may only mean a wrong password. */
  function changed(reply?: Reply) {
    fire('opener', 'reload')
    if (!reply || reply.ok) closePage()
  }
  return {
    title: '转账',
    prompt: '请输入支付密码',
    amount: `￥${orDash(money)}`,
    to: name && `转给 ${name}`,
    async send(pay_password) {
      const fields = { tk: getVbqwStorage('tk'), pay_password, id, money }
      await moveMoney(page, companyUrl('EnterpriseMoneyTransfer/index'), fields, changed, {
        tell: toast,
        lost: UNKNOWN,
        rereads: true,
      })
    },
  }
})

/** One that is set twice stays the same. */
const savePassword = 'EnterprisePayPsw/index'

/** The same digits stand for their repetition. */
export const newPassword = pad((page) => ({
  title: '支付密码',
  prompt: '设置六位支付密码',
  async send(digits) {
    const fields = { pay_password: digits, repay_password: digits }
    if (await changeCompany(page, savePassword, fields, again)) page.closePage()
  },
}))

export const setPassword = form(
  {
    pay_password: input('支付密码', '请输入六位支付密码', { type: 'pin' }),
    repay_password: input('确认密码', '请再次输入支付密码', { type: 'pin' }),
  },
  (page) => ({
    title: '设置支付密码',
    button: '确定',
    submit: (passwords) =>
      changeCompany(page, savePassword, { ...passwords }, { ...again, done: () => page.toast('设置成功') }),
  }),
)
