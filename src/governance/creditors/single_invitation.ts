/*
 * Builds the form that invites one person by name and number, as shareholder or creditor,
 * depending on the type with which the page was opened.
 */
import { askCompany } from '../../common/company'
import { accepted } from '../../common/flow'
import { form, input } from '../../ui/forms/form'
import { wrongWith } from '../invitee'

/** By the number of what somebody is invited as. */
const KINDS: Record<number, { title: string; call: string }> = {
  1: { title: '邀请股东', call: 'Invitation/mobilePushShareholder' },
  2: { title: '邀请债权人', call: 'Invitation/mobilePushCreditor' },
}

/** Creditors invite somebody whom the company doesn't know yet. */
export const singleInvitation = form(
  {
    true_name: input('姓名', '被邀请人姓名'),
    mobile: input('电话', '被邀请人电话', { type: 'tel' }),
  },
  (page) => {
    const { closePage, extras, toast } = page
    // The type may arrive as text, so '1' becomes 1. A missing or unknown one gives NaN or no
    // entry and falls back to creditors.
    const { title, call } = KINDS[Number(extras<{ type?: number | string }>().type)] ?? KINDS[2]
    return {
      title,
      button: '确定',
      async submit({ true_name, mobile }) {
        const words = { noName: '请输入被邀请人姓名', noMobile: '请输入被邀请人手机号' }
        const wrong = wrongWith({ true_name, mobile }, words)
        if (wrong) return toast(wrong)
        // Closes only once the server has accepted; otherwise what was typed stays for another
        // try.
        if (await accepted(askCompany(page, call, { true_name, mobile }), toast)) closePage()
      },
    }
  },
)
