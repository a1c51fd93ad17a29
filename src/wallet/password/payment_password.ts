/** The pages on which the member sets, changes or retrieves the payment password. */
import { silent } from '../../common/change'
import { orTell } from '../../common/flow'
import type { Asked } from '../../common/server/reply'
import { signOut } from '../../common/server/session'
import { throughRenewal } from '../../common/server/unsent'
import { settings } from '../../common/shared/settings'
import { getStorage } from '../../common/shared/storage'
import { code2 } from '../../common/text/code2'
import { gbkBase64 } from '../../common/text/gbk'
import { recordPage } from '../../ui/details/record_page'
import { family } from '../../ui/family'
import type { Entry } from '../../ui/menus/block'
import { inWallet } from '../in_wallet'
import NewPassword from './NewPassword.vue'
import { passwordChange } from './password_change'

const newPassword = family(NewPassword)
const funds = (action: string) => `${settings.sappUrl}/tavoapp/MyFunds/${action}`

const RETRIEVE: Entry = { text: '找回支付密码', icon: 'shield-o', to: inWallet('password/retrieve') }
const SET: Entry = { text: '设置支付密码', icon: 'shield-o', to: inWallet('password/set_password') }

/**
 * Leads to what can be done: a refusal says that there is no password yet. Whoever sets or retrieves it from here signs
 * in again.
 */
export const menu = recordPage<Entry>(({ ask, on, openPage }) => {
  let isSet = false
  on('login', () => {
    isSet = true
    signOut()
    openPage('html/common/login/login', {}, { id: 'html-common-login-login.html' })
  })
  return {
    title: '支付密码',
    // Who signs in again finds what holds now: in between nobody can ask the server.
    load: () => (isSet ? RETRIEVE : ask(funds('passwordStart'))),
    read: () => RETRIEVE,
    refused: silent,
    blank: SET,
    blocks: (entry) => [{ entries: [entry] }],
    reloadsOn: ['reload', 'login'],
  }
})

export const setPassword = newPassword((page) => {
  const { ask, change, closePage, toast } = page
  const askForChallenge = () => ask(`${settings.sappUrl}/tavoapp/NewMyFunds/initialData`)
  /** Each holds for one try. */
  let challenge: Asked | undefined = askForChallenge()
  return {
    title: '设置密码',
    async save(password) {
      const start = (await challenge) ?? (await throughRenewal(askForChallenge))
      challenge = undefined
      if (!start) return
      if (!start.ok) return toast(start.msg)
      const proof = code2(start.a, password, password)
      const url = `${settings.sappUrl}/tavoapp/NewMyFunds/createPayPassword`
      if (await change(url, { ...proof }, passwordChange(page, 'login'))) closePage()
    },
  }
})

/** Some calls read the digits together with the session's token. */
const joined = (digits: string) => gbkBase64(`${digits}&&&${getStorage('public_tk')}`)
const twice = (digits: string) => ({ password: joined(digits), again_password: joined(digits) })

export const olderSetPassword = newPassword((page) => ({
  title: '设置密码',
  async save(password) {
    if (await page.change(funds('createPassword'), twice(password), passwordChange(page))) page.closePage()
  },
}))

export const changePassword = newPassword((page) => ({
  title: '重置密码',
  prompts: { old: '请输入原支付密码，用于身份验证', first: '设置新密码', repeat: '请再次输入并完成确认' },
  isOld: async (digits) =>
    !!(await orTell(
      throughRenewal(() => page.ask(funds('verificationPassword'), { password: joined(digits) })),
      page.toast,
    )),
  async save(password) {
    if (await page.change(funds('passwordChange'), twice(password), passwordChange(page))) page.closePage()
  },
}))
