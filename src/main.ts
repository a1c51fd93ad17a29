import { drawScreen } from './common/screen'
import { callOrigins, fillSettings, pageOrigins, settings } from './common/settings'
import { pages } from './pages'
import { bindBackKey } from './platform/back_key'
import { browserDevice } from './platform/browser_device'
import { usePhone } from './platform/current'
import { bindKeyTaps } from './platform/key_taps'
import { drawFrame } from './platform/outside'
import { offerToOutside } from './platform/page_host'
import { createPhone } from './platform/phone'
import { createStore } from './platform/store'
import './ui/theme.css'

const element = (id: string) => document.getElementById(id) as HTMLElement

async function start() {
  const raw = await fetch('./settings.json', { cache: 'no-store' }).then((answer) => answer.json())
  fillSettings(raw, document.baseURI)

  const trusted = pageOrigins()
  trusted.delete(location.origin) // a page of our own origin could reach into the app
  const phone = createPhone({
    device: browserDevice(settings.phone),
    store: createStore(),
    elements: { pages: element('pages'), dialogs: element('dialogs') },
    hasPath: (path) => Object.hasOwn(pages, path),
    draw: (life, box, load) => (Object.hasOwn(pages, load) ? drawScreen(pages[load], life, box) : drawFrame(phone, life, box, load, trusted)),
    preload: (path) => void pages[path]?.(),
    pageOrigin: settings.phone.pages,
    callOrigins: callOrigins().add(location.origin),
  })
  usePhone(phone)
  bindBackKey(phone)
  bindKeyTaps()
  offerToOutside(phone)
  await phone.pages.open({ address: 'index', id: 'index' })
}

void start()
