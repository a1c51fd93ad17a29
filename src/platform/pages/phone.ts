import { createDialogs } from '../dialogs/dialogs'
import type { Device, Life, Phone, Store } from '../host'
import { createPages } from './page_stack'

interface Parts {
  device: Device
  store: Store
  /** Where pages and dialogs are drawn. */
  elements: { pages: HTMLElement; dialogs: HTMLElement }
  /** Whether the page table has a path. */
  hasPath: (path: string) => boolean
  /** Web addresses for which a page of the app stands in, by its path. */
  standIns?: Record<string, string>
  draw: (life: Life, box: HTMLElement, load: string) => Promise<void>
  preload?: (path: string) => void
  /** Another address that a web page is drawn from. Default: its own. */
  drawnFrom?: (address: string) => string
}

/** Puts a phone together: pages, dialogs and store are the same everywhere, the device differs. */
export function createPhone({
  device,
  store,
  elements,
  hasPath,
  standIns = {},
  draw,
  preload,
  drawnFrom = (address) => address,
}: Parts): Phone {
  const pages = createPages({
    container: elements.pages,
    resolve: (address) => resolve(address),
    draw,
    preload,
    tell: (text) => dialogs.toast(text),
    waiting: () => dialogs.waiting(),
  })
  const dialogs = createDialogs(elements.dialogs, pages.block)

  /**
   * Paths lead to the page table; web addresses are drawn in a frame, those of the server from the origin of its pages.
   */
  function resolve(address: string) {
    if (/^https?:\/\//i.test(address)) {
      if (!URL.canParse(address)) return undefined
      const url = new URL(address)
      const own = standIns[url.origin + url.pathname]
      if (own) return { path: own, load: own }
      return { path: `${url.origin}${url.pathname}`, load: drawnFrom(url.href) }
    }
    const path = `${address}`.replace(/[?#].*$/, '').replace(/\.html$/, '')
    return hasPath(path) ? { path, load: path } : undefined
  }

  let isClosed = false
  // All else is the device's own, so that what changes there (network, badge) is never out of date here.
  const phone = Object.create(device, Object.getOwnPropertyDescriptors({ pages, dialogs, store })) as Phone
  return Object.defineProperties(phone, {
    back: { value: () => dialogs.back() || pages.back() },
    closed: { get: () => isClosed },
    quit: {
      value: () => {
        isClosed = true
        device.quit()
      },
    },
  })
}
