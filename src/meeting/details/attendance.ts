/** What every page of a meeting does alike: members sign in with the code at the entrance, and show one of their own. */
import { ref, watch } from 'vue'
import { type ChangeOptions, silent } from '../../common/change'
import { once } from '../../common/flow'
import type { Page } from '../../common/page'
import { type Asked, UNREADABLE } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import type { Fields } from '../../common/text/form_body'

const folder = 'html/common/meeting/meeting_now'

interface Calls {
  /** The call that signs in with what the code says. */
  sign: (code: string) => [url: string, fields: Fields]
  /** Asks for the text of the member's own code. */
  key: () => Asked
  /** Asks how far the member is: see `change`. */
  changed: ChangeOptions['changed']
  /** The id that this page's scanner goes by. Default: that of its path. */
  scannerId?: string
}

/** Where members sign in that a director or a platform has invited. */
export const signInvited = (code: string): [string, Fields] => [
  `${settings.sappUrl}/mczjapp/MczjDirectorConfirm/meetSign`,
  { code },
]

export type Attendance = ReturnType<typeof useAttendance>

export function useAttendance({ change, on, openPage, reload, toast }: Page, { sign, key, changed, scannerId }: Calls) {
  /** The panel with which a sign-in ends. Whoever closes it sees the meeting as it is now. */
  const isSigned = ref(false)
  watch(isSigned, (isOpen) => isOpen || reload())

  const [follow] = once(async (text: string) => {
    // The code stands between the first two colons, and says which meeting it is.
    const code = text.split(':')[1] ?? ''
    const how = { changed, about: `sign-in at ${code}`, what: '会议签到', done: silent, waiting: '正在签到' }
    if (await change(...sign(code), how)) isSigned.value = true
  })
  on('scaned', ({ data }) => follow(`${data ?? ''}`))

  /** For the entrance, or for the material. */
  async function showCode(ind: 1 | 2) {
    const reply = await key()
    if (reply?.ok && reply.data) openPage(`${folder}/qrcode_card`, { qrstring: reply.data, ind })
    else if (reply) toast(reply.ok ? UNREADABLE : reply.msg)
  }

  return { isSigned, showCode, scan: () => openPage(`${folder}/scan`, {}, { id: scannerId }) }
}

/** How far this member is, in the server's numbers; nothing of it while that is unknown. */
export interface Flags {
  is_apply?: number
  is_sign?: number
  /** 1: the sign-in hasn't begun. */
  is_code?: number
  /** 1: the member has the material. */
  is_materiel?: number
}
