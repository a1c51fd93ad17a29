/** The coin grab comes in two sets of pages: the app's own, and one that is known by addresses on a web host. */
import type { Page } from '../../common/page'
import type { Asked } from '../../common/server/reply'
import { settings } from '../../common/shared/settings'
import { getStorage } from '../../common/shared/storage'
import type { Fields } from '../../common/text/form_body'
import { family } from '../../ui/family'
import { webPage } from '../../ui/web_page'
import GrabPage from './GrabPage.vue'
import { hosted } from './hosted_pages'
import { hostedPictures, ownPictures } from './pictures'
import WinnerList from './WinnerList.vue'

const SIGN_IN = 'html/common/login/login'
const grab = family(GrabPage)
const winners = family(WinnerList)

/**
 * `WinnerList` gets one of these, so it needn't know which of the two addresses it asks.
 */
type GrabCall = (action: string, fields?: Fields) => Asked

const ownUrl = (action: string) => `${settings.sappUrl}/tavoapp/PublicRobMcb/${action}`
const ownCall =
  ({ ask }: Page): GrabCall =>
  (action, fields) =>
    ask(ownUrl(action), fields)

/** The web host has more patience, and words of its own. */
const hostedUrl = (action: string) => `${settings.rob_api_url}/tavoapp/PublicRobMcb/${action}`
/**
 * A function, so that the address is read from `settings` at each call and not when the module
 * loads.
 */
const patient = () => ({ timeout: 100_000, host: { renewsAt: settings.rob_api_url, signIn: SIGN_IN } })
const hostedCall =
  ({ ask }: Page): GrabCall =>
  (action, fields) =>
    ask(hostedUrl(action), fields, {
      texts: { timeout: '请求超时', abort: '请求中断，请重试', parsererror: '请求错误' },
      ...patient(),
    })

export const ownGrab = grab((page) => ({
  load: () => ownCall(page)('index'),
  // A grab goes through `change` and not `ask`, since it may move coins: an answer that is lost
  // has to be told as unknown.
  send: (how) => page.change(ownUrl('robMcb'), {}, how),
  pictures: ownPictures,
  isAnnounced: true,
  openLive: (live_url) => page.openPage('html/common/mcb/live', { live_url }),
  openWinners: () => page.openPage('html/common/mcb/prize_list'),
}))

export const hostedGrab = grab((page) => {
  // The address goes in twice because it is the id of a hosted page too.
  const openHosted = (name: Parameters<typeof hosted>[0], extras?: object) =>
    page.openPage(hosted(name), extras, { id: hosted(name) })
  return {
    load: () => hostedCall(page)('index'),
    // `how` is spread last, so what the grab page sets wins over the timeout and host here.
    send: (how) => page.change(hostedUrl('newRobMcb'), {}, { ...patient(), ...how }),
    pictures: hostedPictures(),
    openLive: (live_url) => openHosted('getRobLive', { live_url }),
    // Only a signed-in member gets to the list; without `is_login` the tap leads to the sign-in
    // page.
    openWinners: () => (getStorage('is_login') ? openHosted('getRobList') : page.openPage(SIGN_IN)),
  }
})

export const ownWinners = winners((page) => ({ call: ownCall(page) }))
export const hostedWinners = winners((page) => ({ call: hostedCall(page) }))

/**
 * Both sets of pages open this one. Without a `live_url` the address is an empty text, not the
 * word "undefined".
 */
export const live = webPage(({ extras }) => ({
  title: '直播',
  address: `${extras().live_url ?? ''}`,
  closesAtOnce: true,
}))
