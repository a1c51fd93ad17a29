import { phone } from '../../platform/current'
import type { Asked } from './reply'
import { isLogin, renewalEnds } from './session'

/**
 * For what a member has confirmed and the server has never taken (`ask` gives `null`), because the session had to be
 * renewed first: once that is done, the member reads that it has to be sent once more.
 */
export async function tellUnsent() {
  await renewalEnds()
  if (isLogin()) phone.dialogs.toast('登录已更新，刚才的操作没有提交，请再提交一次', 5000)
}

/** The reply to what a member sends; the member is told when the server hasn't taken it. */
export async function orTellUnsent(asked: Asked): Asked {
  const reply = await asked
  if (reply === null) void tellUnsent()
  return reply
}
