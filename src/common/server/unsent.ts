/** For calls that the server has never taken, because the session had to be renewed first: `ask` gives `null`. */
import { phone } from '../../platform/current'
import type { Asked } from './reply'
import { isLogin, renewalEnds } from './session'

/** What the member has confirmed has to be sent once more: they read so as soon as the session is renewed. */
export async function tellUnsent() {
  await renewalEnds()
  if (isLogin()) phone.dialogs.toast('登录已更新，刚才的操作没有提交，请再提交一次', 5000)
}

/** What only reads is asked for once more, unless the session has ended: that has been told. */
export async function throughRenewal(ask: () => Asked): Asked {
  const reply = await ask()
  if (reply !== null) return reply
  await renewalEnds()
  return isLogin() ? ask() : null
}
