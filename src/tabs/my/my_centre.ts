/** What the two pages about the member have in common: who it is, what is unread, the guards, and what others ask of them. */
import { computed, ref, shallowRef } from 'vue'
import { changeAvatar } from '../../account/profile/avatar'
import { whenBackAfterLong } from '../../common/covered'
import { tabNetwork } from '../../common/network'
import type { Page } from '../../common/page'
import { pictureUrl } from '../../common/pictures/picture_address'
import { type Member, member } from '../../common/server/session'
import { throughRenewal } from '../../common/server/unsent'
import { settings } from '../../common/shared/settings'
import { delStorage, getStorage } from '../../common/shared/storage'
import { whole } from '../../common/text/amounts'
import { shorten } from '../../common/text/signs'
import type { Need } from '../../ui/menus/block'
import { onlineOr, realNameOr, signedInOr } from '../../ui/menus/entry'
import { relayed } from '../relayed'

interface Ways {
  /** The waiting indicator shows while a page opens that the cash assets asked for. */
  waits?: boolean
  /** Hears every answer about the unread messages. */
  counted?: () => void
}

/** How long a payment proof may lie on the phone, in seconds. */
const PROOF_LIFE = 180

export function useMyCentre(page: Page, { waits = false, counted }: Ways = {}) {
  const { ask, countSeconds, ended, fire, on, onShow, openPage, reload } = page
  const isSignedIn = !!getStorage('is_login')
  const record = shallowRef<Partial<Member>>(member() ?? {})
  const unread = ref(0)

  const network = tabNetwork(ended)
  const online = onlineOr(undefined, () => network.value)
  const signedIn = signedInOr(undefined, 'html-common-login-login.html', 'is_login')
  const all: Need[] = [signedIn, realNameOr(undefined, 'html-common-realName-index.html'), online]

  const askForUnread = (how = {}) => ask(`${settings.sappUrl}/tavoapp/PublicMessageInfo/unReadCount`, {}, how)
  async function countUnread(asked = askForUnread()) {
    const reply = await asked
    if (!reply) return
    unread.value = reply.ok ? whole(reply.data) : 0
    fire('opener', 'setBadge2', { num: unread.value })
    counted?.()
  }
  if (member()) void countUnread()
  onShow(() => getStorage('is_login') && countUnread())
  const countQuietly = () => countUnread(throughRenewal(() => askForUnread({ texts: {} })))
  whenBackAfterLong(page, () => getStorage('is_login') && countQuietly())

  for (const event of ['reload', 'loginSuccess', 'listReload']) on(event, reload)
  on('_refresh', () => {
    record.value = member() ?? {}
  })
  on('open_login', () => {
    openPage('html/common/login/login')
    reload()
  })
  on('digital_assets', ({ url, _id, data }) => openPage(relayed(url), data, { id: _id, wait: waits }))
  on('my_assets', ({ url, _id }) => openPage(relayed(url), { type: 'all' }, { id: _id }))
  on('openWindow', ({ url, _id, need_type }) => openPage(relayed(url), { need_type }, { id: _id }))
  on('code_my', () => {
    const stop = countSeconds((passed) => {
      if (passed < PROOF_LIFE) return
      delStorage('code_my_meet')
      stop()
    })
  })

  let portraits = 0

  return {
    isSignedIn,
    unread,
    /** What an entry may need, each in the words of these pages. */
    needs: { all, online, signedIn },
    portrait: computed(() => pictureUrl(record.value.avatar_img)),
    mobile: computed(() => record.value.mobile),
    isVerified: computed(() => `${record.value.is_real_name}` === '1'),
    /** A real name is shown whole, a chosen one only in part. */
    name: computed(() => nameOf(record.value)),
    /** Lets the member choose a new portrait, which the next page crops. */
    changePortrait: () => changeAvatar(page, ++portraits),
  }
}

function nameOf({ is_real_name, true_name = '', nick_name }: Partial<Member>) {
  if (`${is_real_name}` === '1') return true_name
  return shorten(nick_name ?? '', 4, '..')
}
