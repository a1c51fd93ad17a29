/**
 * The bound number changes in two steps: the old number or a safety question proves the member, then the new one
 * itself.
 */
import { again, nowhere } from '../../common/change'
import type { Reply } from '../../common/server/reply'
import { clearSession, member, tellEnd } from '../../common/server/session'
import { settings } from '../../common/shared/settings'
import { family } from '../../ui/family'
import { aboutCode } from '../signing_in/about_code'
import NumberForm from './NumberForm.vue'

/** What the first step brought, for the second one. */
export type Proof = { _oldVer: string } | { _txt: string; _id: number | string }

export const NEW_NUMBER = 'html/common/security/sure_num'

const numberForm = family(NumberForm)

export const oldNumber = numberForm(({ change, closePage, openPage }) => ({
  label: '旧电话号码',
  button: '提交',
  sendCode: (mobile) => change(`${settings.common_url}/tavoapp/SafeQuestion/getCurrentSms`, { mobile }, again),
  async submit(mobile, sms) {
    const url = `${settings.sappUrl}/tavoapp/SafeQuestion/oldPhoneVerify`
    if (!(await change(url, { mobile, sms }, aboutCode(nowhere)))) return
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
export const newNumber = numberForm(({ change, closePage, extras, refetchMember, showAlert, toast }) => {
  function leave() {
    clearSession({ keepsDirectories: true })
    tellEnd({ 'html-common-my': 'open_login' })
    for (const [place, page] of LEFT.entries()) closePage({ page, after: (place + 1) * 100 })
    closePage({ after: 500 })
  }

  /** An answer was lost: the number may have changed. */
  let isUnsure = false
  /** Whether it has: then there is nothing left to do here. */
  async function hasArrived(mobile: string) {
    if (isUnsure) await refetchMember()
    if (!isUnsure || member()?.mobile !== mobile) return false
    void showAlert('手机号已修改，请用新号码登录')
    leave()
    return true
  }

  return {
    label: '新电话号码',
    button: '确认修改',
    sendCode: (mobile) =>
      change(`${settings.common_url}/tavoapp/SafeQuestion/getSms`, { mobile, ...fieldsOf(extras()) }, again),
    async submit(mobile, sms) {
      const how = {
        async changed(reply?: Reply) {
          if (reply) return
          isUnsure = true
          await hasArrived(mobile)
        },
        signsInWith: { mobile },
        lost: '网络中断，结果未知。下次登录时，新号码无效的话请用旧号码',
        insists: true, // the change itself ends the session
        tell: async (msg: string) => (await hasArrived(mobile)) || toast(msg),
        done: toast,
      }
      if (await change(`${settings.sappUrl}/tavoapp/SafeQuestion/resetPhone`, { mobile, sms }, how)) leave()
    },
  }
})
