/** For calls that the server has never taken, because the session had to be renewed first: `ask` gives `null`. */
import { phone } from '../../platform/current'
import { isLogin, renewalEnds, sessionToken } from './session'

/** Tells the member, when the renewal has ended, that they have to send it once more. */
export function tellUnsent(isRenewed: boolean) {
  const why = isRenewed
    ? '登录已更新，刚才的操作没有提交，请再提交一次'
    : '登录没有更新成功，刚才的操作没有提交，请稍后再试'
  if (isLogin()) phone.dialogs.toast(why, 5000)
}

/** What only reads is asked for once more if the session had to be renewed first. If it has ended, that has been told. */
export async function throughRenewal<T>(ask: () => Promise<T>): Promise<T> {
  const token = sessionToken()
  const found = await ask()
  if (found != null) return found
  await renewalEnds()
  return isLogin() && sessionToken() !== token ? ask() : found
}
