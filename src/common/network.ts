/** How good the connection is, as a number. From 3 on it will do for most things. */
import { readonly, ref } from 'vue'
import { phone } from '../platform/current'
import type { NetworkType } from '../platform/host'

const CLASSES: Record<NetworkType, number> = { wifi: 10, ethernet: 10, '4g': 4, '3g': 3, '2g': 2, none: 0 }

export const networkInfo = () => CLASSES[phone.network] ?? 0

/** The tabs and the chat hub count a wired connection as none. */
const tabNetworkInfo = () => (phone.network === 'ethernet' ? 0 : networkInfo())

/** The tabs' own class, kept current until the page has ended: `const network = tabNetwork(usePage().ended)`. */
export function tabNetwork(ended: AbortSignal) {
  const network = ref(tabNetworkInfo())
  phone.onNetworkChange(() => {
    network.value = tabNetworkInfo()
  }, ended)
  return readonly(network)
}
