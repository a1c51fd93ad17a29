/**
 * Web pages within the app: server-rendered ones and any other address. They stand in sandboxed frames and reach
 * nothing by themselves; only the server's own pages are told who the member is.
 */
import { lengthOfOthers, placeNow, standOnTop, stepBack } from '../browser/back_key'
import type { Life, Phone } from '../host'
import { showFrame } from './frame_state'

/** The page events that the server's pages may send, by the page that hears them. */
const MAY_FIRE: Record<string, string[]> = {
  'html-common-my': ['my_assets', 'openWindow', 'code_my'],
  'html-common-home': ['no_login', 'no_password'],
  'html-common-chat-p_friend': ['chat'],
  'html-common-chat-p_friend_jjr': ['chat'],
}

/** The app's pages that they may open, by their ids. */
const MAY_OPEN: Record<string, string> = {
  'html/common/shop/mc_shop_freight': 'html-common-shop-mc_shop_freight',
}

/** How long the browsers' own history gets. */
const MOST_ENTRIES = 50

type Message =
  | { type: 'ready' }
  | { type: 'fire'; to: string; event: string; payload?: unknown }
  | { type: 'open'; path: string; extras?: object }
  | { type: 'close' }

/** Draws the frame of a web page into its box. `trusted` are the origins of the server's own pages. */
export async function drawFrame(phone: Phone, life: Life, box: HTMLElement, address: string, trusted: Set<string>) {
  const { view, ended } = life
  const close = () => phone.pages.close(view)
  life.on('reload', () => phone.pages.reload(view))
  life.on('close', close)

  const frame = sandboxed(address)
  followHistory(life, frame)
  /** Events for a page that hasn't said yet that it is ready. */
  const early: object[] = []
  let tell = (message: object): void => void early.push(message)
  const isOwn = trusted.has(new URL(address).origin)
  if (isOwn) life.onAny((event, payload) => tell({ type: 'event', event, payload }))
  window.addEventListener('message', ({ source, origin, data }: MessageEvent<Message>) => hear(source, origin, data), {
    signal: ended,
  })
  const isReady = showFrame(phone, life, box, frame, { leave: close, speaks: isOwn })

  function hear(source: unknown, origin: string, message: Message) {
    if (source !== frame.contentWindow || !trusted.has(origin) || !message) return
    if (message.type === 'ready') {
      isReady()
      tell = (message) => frame.contentWindow?.postMessage(message, origin)
      const session = { public_tk: phone.store.get('public_tk') ?? '', uuid: phone.store.get('uuid') ?? '' }
      tell({ type: 'extras', extras: view.extras, ...session })
      for (const message of early.splice(0)) tell(message)
    }
    if (message.type === 'fire') {
      const target = message.to === 'opener' ? view.opener : phone.pages.find(message.to)
      if (target && MAY_FIRE[target.id]?.includes(message.event))
        phone.pages.fire(target, message.event, message.payload)
    }
    if (message.type === 'open' && Object.hasOwn(MAY_OPEN, message.path)) {
      const { path: address, extras } = message
      void phone.pages.open({ address, id: MAY_OPEN[address], extras: { ...extras }, opener: view })
    }
    if (message.type === 'close') close()
  }
}

/** A frame for any web address. It never shares the app's origin. */
export function sandboxed(address: string) {
  const frame = document.createElement('iframe')
  const rights = ['allow-scripts', 'allow-forms', 'allow-popups']
  if (new URL(address).origin !== location.origin) rights.push('allow-same-origin') // its own, not ours
  frame.setAttribute('sandbox', rights.join(' '))
  frame.referrerPolicy = 'no-referrer'
  frame.title = '网页'
  frame.src = address
  return frame
}

/**
 * The back key closes the page at once, whatever links have been followed in the frame: also the browser's back button,
 * which would take them back.
 */
export function leaveHistory(frame: HTMLIFrameElement) {
  let hasLoaded = false
  frame.addEventListener('load', () => {
    if (hasLoaded) standOnTop()
    hasLoaded = true
  })
}

/**
 * The back key goes through the frame's own history first: every page it has loaded after the first is one step. The
 * browser's back button takes these steps by itself.
 */
export function followHistory(life: Pick<Life, 'ended' | 'onBack'>, frame: HTMLIFrameElement) {
  /** Where the app stood at each. */
  const steps: number[] = []
  let hasLoaded = false
  let hasMoved = false
  let isGoingBack = false
  let length = lengthOfOthers()
  frame.addEventListener('load', () => {
    const isNew = lengthOfOthers() !== length || history.length === MOST_ENTRIES
    if (hasLoaded && !isGoingBack) {
      if (isNew) steps.push(placeNow())
      else steps.pop()
    }
    hasLoaded = true
    hasMoved ||= steps.length > 0
    isGoingBack = false
    length = lengthOfOthers()
  })
  life.ended.addEventListener('abort', () => {
    if (hasMoved) standOnTop() // else the back button would first go through what the frame has left there
  })
  life.onBack(() => {
    const from = steps.pop()
    if (from === undefined) return false
    isGoingBack = true
    stepBack(from)
    return true
  })
}
