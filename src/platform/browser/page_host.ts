/*
 * Wraps the phone in a small object that finds pages by their id and hands the work on to `pages`,
 * `store` and the phone. Network, badge and closed are getters, so each read gives the present
 * state.
 */
import type { NetworkType, Phone } from '../host'

declare global {
  interface Window {
    pageHost: ReturnType<typeof pageHost>
  }
}

/**
 * The phone as maintainers and tests reach it from outside. `fill` puts settings into the parameters that name them.
 */
export function pageHost(phone: Phone, fill: (text: string) => string) {
  const { pages, store } = phone
  return {
    // `extras` pass through `fill` as JSON text, so it reaches names at any depth and must give
    // back valid JSON. An unknown opener gives way to the first page.
    open: async (address: string, id: string, extras: object = {}, opener = 'index') =>
      !phone.closed &&
      pages.open({
        address,
        id,
        extras: JSON.parse(fill(JSON.stringify(extras))),
        opener: pages.find(opener) ?? pages.all()[0],
      }),
    fire: (id: string, event: string, payload?: unknown) => pages.fire(pages.find(id), event, payload),
    close: (id: string) => {
      const view = pages.find(id)
      if (view && !view.isLasting) pages.close(view)
    },
    back: () => phone.back(),
    pages: () => pages.all().map(({ id, path, isShown }) => ({ id, path, shown: isShown })),
    store: {
      get: store.get,
      set: (key: string, text: unknown) => store.set(key, `${text}`),
      delete: store.delete,
      saved: store.saved,
    },
    get network() {
      return phone.network
    },
    set network(type: NetworkType) {
      phone.network = type
    },
    get badge() {
      return phone.badge
    },
    get closed() {
      return phone.closed
    },
  }
}
