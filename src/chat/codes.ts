/** The QR codes of members and groups: "1-" and a person's chat key, or "0-" and a group's. */
import { isCovered } from '../common/covered'
import type { Page } from '../common/page'
import { hasCode, type Reply } from '../common/server/reply'
import { member } from '../common/server/session'
import { settings } from '../common/shared/settings'

export const personCode = (friends_tk: string) => `1-${friends_tk}`
export const groupCode = (gtk: string) => `0-${gtk}`

const INVALID = '请扫描有效二维码'

/**
 * Asks the server whom a code names, and opens the form that asks them; it closes the page that opened it. Gives a text to
 * tell instead when there is nobody to ask.
 */
export async function openCode(
  page: Page,
  code: string,
  /** The form also gets the number of a person whom the member doesn't know. */
  { alwaysId = false } = {},
): Promise<string | undefined> {
  const { ask, openPage } = page
  const [kind, key = ''] = code.split('-')
  const isPerson = Number(kind) === 1
  if (!/^\s*[01]\s*$/.test(kind) || (isPerson && key === member()?.friends_tk)) return INVALID

  const reply = await (isPerson
    ? ask(`${settings.sappUrl}/chat/Index/friendsInfo`, { friends_tk: key })
    : ask(`${settings.sappUrl}/chat/Index/groupInfo`, { group_tk: key }))
  if (!reply || isCovered(page)) return // on a slow line the member has gone on to another page
  const form = isPerson ? personForm(reply, key, alwaysId) : groupForm(reply, key)
  if (typeof form === 'string') return form
  openPage('html/common/chat/validata', form)
}

/** Both belong together already, as far as the server knows. */
const isLinked = ({ is_verify, is_del }: Reply['data']) => Number(is_verify) === 1 && Number(is_del) === 0

function personForm(reply: Reply, ftk: string, alwaysId: boolean) {
  const isKnown = hasCode(reply, 2)
  if (!reply.ok && !isKnown) return reply.msg
  const { nick_name: name, avatar_img, friends_client_id: id } = reply.data
  if (isKnown && isLinked(reply.data)) return '该用户已是好友'
  return { datas: { ftk, name, mobile: '', avatar_img, _isFlag: 1, ...((isKnown || alwaysId) && { id }) }, type: 2 }
}

function groupForm(reply: Reply, gtk: string) {
  if (!reply.ok) return reply.msg
  if (isLinked(reply.data)) return '您已是群成员,无需重复添加'
  if (Number(reply.data.is_verify) === 0 && Number(reply.is_add) === 1)
    return '群主正在审核您的信息，若长时间未通过，请明日重试'
  return { datas: { ...reply.data, gtk, _isFlag: 2 }, type: 0 }
}
