/** Puts the phone together and opens the shell. */
import { hostedPages } from './coin/grab/hosted_pages'
import { drawScreen } from './common/screen'
import { UNREADABLE } from './common/server/reply'
import {
  drawnFrom,
  fillSettings,
  isStrange,
  pageOrigins,
  type RawSettings,
  settings,
  withSettings,
} from './common/shared/settings'
import { screenOf } from './pages'
import { fetchAhead } from './platform/browser/ahead'
import { bindBackKey } from './platform/browser/back_key'
import { browserDevice } from './platform/browser/browser_device'
import { inTurn, nextPicture } from './platform/browser/in_turn'
import { bindKeyTaps } from './platform/browser/key_taps'
import { pageHost } from './platform/browser/page_host'
import { bindKeyboard } from './platform/browser/soft_keyboard'
import { freeZoomed } from './platform/browser/zoom'
import { usePhone } from './platform/current'
import { watchHands } from './platform/focus'
import type { Life } from './platform/host'
import { lateWords } from './platform/late_code/late_code'
import { followStyles } from './platform/late_code/missed_styles'
import { followBuilds } from './platform/late_code/new_build'
import { tryTwice } from './platform/late_code/second_try'
import { make } from './platform/make'
import { createPhone } from './platform/pages/phone'
import { forgetPicked } from './platform/storage/cache'
import type { OwnDisk } from './platform/storage/own_disk'
import { createStore } from './platform/storage/store'
import { judgeTaps } from './platform/taps'
import 'vant/es/style/base.css'
import './theme.css'

const element = (id: string) => document.getElementById(id) as HTMLElement

export async function startPhone({ disk, warning }: OwnDisk, raw: RawSettings, endOpening: () => void) {
  fillSettings(raw, document.baseURI)

  judgeTaps()
  watchHands()
  const trusted = pageOrigins()
  trusted.delete(location.origin) // a page of our own origin could reach into the app
  tryTwice()
  followStyles()
  const sayWhy = followBuilds()
  async function draw(life: Life, box: HTMLElement, load: string) {
    const screen = screenOf(load)
    if (screen) return drawScreen(screen, life, box)
    if (isStrange(load))
      return drawScreen(() => import('./ui/web_page').then((all) => all.webPage({ address: load })), life, box)
    const { drawFrame } = await import('./platform/pages/outside')
    return drawFrame(phone, life, box, load, trusted)
  }
  const phone = createPhone({
    device: browserDevice(settings.phone),
    store: createStore({}, disk, (text) => void phone.dialogs.alert({ text })),
    elements: { pages: element('pages'), dialogs: element('dialogs') },
    hasPath: (path) => !!screenOf(path),
    standIns: hostedPages(),
    draw: inTurn((life, box, load) => draw(life, box, load).catch(sayWhy)),
    preload: (path) => void Promise.resolve(screenOf(path)?.()).catch(() => {}), // the tap itself tries again
    drawnFrom,
  })
  usePhone(phone)
  // Whatever nobody foresaw, such as a reply in another form: the member learns that it went wrong.
  addEventListener('unhandledrejection', ({ reason }) => phone.dialogs.toast(lateWords(reason) ?? UNREADABLE))
  if (warning) void phone.dialogs.alert({ text: warning })
  if (!crypto.subtle) phone.dialogs.toast('当前连接没有加密，登录密码不会保存在本机')
  await phone.pages.open({ address: 'index', id: 'index' })
  await nextPicture() // what the first page doesn't need
  endOpening()
  forgetPicked(phone.files).catch(() => {}) // a damaged disk keeps it
  bindBackKey(phone)
  bindKeyTaps()
  bindKeyboard()
  freeZoomed()
  window.pageHost = pageHost(phone, withSettings)
  setTimeout(() => {
    // A session can end at any time: then the member waits for these.
    for (const path of ['html/common/login/login_fic', 'html/common/login/login']) phone.pages.preload(path)
    // Chromium draws its icon at once, and the first picture would wait for that.
    document.head.append(make('link', { rel: 'manifest', href: './manifest.webmanifest' }))
  }, 2000)
  fetchAhead()
}
