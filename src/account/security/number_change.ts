/**
 * The bound number changes in two steps: the old number or a safety question proves the member, then the new one
 * itself.
 */
import { accepted } from '../../common/flow'
import { clearSession, tellEnd } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import NumberForm from './NumberForm.vue'

/** What the first step brought, for the second one. */
export type Proof = { _oldVer: string } | { _txt: string; _id: number | string }

export const NEW_NUMBER = 'html/common/security/sure_num'

const numberForm = family(NumberForm)

export const oldNumber = numberForm(({ ask, closePage, openPage, toast }) => ({
  label: '旧电话号码',
  button: '提交',
  sendCode: (mobile) => ask(`${settings.common_url}/tavoapp/SafeQuestion/getCurrentSms`, { mobile }),
  async submit(mobile, sms) {
    const sent = ask(`${settings.sappUrl}/tavoapp/SafeQuestion/oldPhoneVerify`, { mobile, sms })
    if (!(await accepted(sent, toast))) return
    openPage(NEW_NUMBER, { _oldVer: sms } satisfies Proof)
    closePage({ after: 1000 })
  },
}))

/** As the server takes it with the number that wants a code. */
function fieldsOf(proof: Partial<Record<'_oldVer' | '_txt' | '_id', unknown>>) {
  if (proof._oldVer) return { type: 2, sms: proof._oldVer }
  return proof._txt ? { type: 1, answer: proof._txt, id: proof._id } : {}
}

/** Open pages that belong to whoever had the old number, lowest first. */
const LEFT = ['html-common-setting', 'html-common-security-index', 'html-common-security-modification_num', 'opener']

/** Afterwards the member signs in with the new number. */
export const newNumber = numberForm(({ ask, closePage, extras, toast }) => ({
  label: '新电话号码',
  button: '确认修改',
  sendCode: (mobile) => ask(`${settings.common_url}/tavoapp/SafeQuestion/getSms`, { mobile, ...fieldsOf(extras()) }),
  async submit(mobile, sms) {
    const sent = ask(`${settings.sappUrl}/tavoapp/SafeQuestion/resetPhone`, { mobile, sms })
    if (!(await accepted(sent, toast))) return
    clearSession({ keepsDirectories: true })
    tellEnd({ 'html-common-my': 'open_login' })
    for (const [place, page] of LEFT.entries()) closePage({ page, after: (place + 1) * 100 })
    closePage({ after: 500 })
  },
}))
