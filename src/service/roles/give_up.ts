import type { Page } from '../../common/page'
import type { Reply } from '../../common/server/reply'

/**
 * An application was refused because the member holds another role, which they can give up for it. Whatever the server says
 * to that, the page then shows what it made of it. `base` is the role's own base address.
 */
export async function giveUp(
  { change, showAlert, showConfirm, startOver }: Page,
  base: string,
  { msg, card_type }: Reply,
) {
  if (!(await showConfirm(msg, { title: '提示', yes: '确认', no: '取消' }))) return
  const how = { changed: startOver, tell: showAlert, isYes: () => true }
  await change(`${base}/tavoapp/ShareInformation/cancel_card`, { card_type }, how)
}
