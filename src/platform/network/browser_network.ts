import type { Device, NetworkType, Waking } from '../host'
import { callByFetch } from './fetching'
import { sendingOnce } from './sent_once'
import { serverClock } from './server_clock'
import { whenAwake } from './waking'
import { ARRIVING, openSocket } from './web_socket'

/**
 * The network of a phone that a browser plays: whoever holds it can change the type while the app runs. The browser's
 * own news counts too, unless the type is fixed.
 */
export function browserNetwork(
  fixed?: NetworkType,
): Pick<Device, 'network' | 'onNetworkChange' | 'onWaking' | 'behind' | 'call' | 'socket'> {
  const once = sendingOnce()
  const listeners = new Set<(type: NetworkType) => void>()
  const sleepers = new Set<Waking>()
  let type = fixed ?? 'wifi'
  /** Aborted while there is no network. */
  let lost = new AbortController()
  /** Aborted when the phone has slept. */
  let slept = new AbortController()

  function change(next: NetworkType) {
    if (next === type) return
    type = next
    if (type === 'none') lost.abort()
    else if (lost.signal.aborted) lost = new AbortController()
    for (const act of [...listeners]) act(type)
  }

  if (type === 'none') lost.abort()
  if (!fixed) {
    let before = type
    const lose = () => {
      if (type !== 'none') before = type
      change('none')
    }
    addEventListener('offline', lose)
    addEventListener('online', () => change(before))
    if (!navigator.onLine) lose()
  }

  whenAwake((away) => {
    slept.abort()
    slept = new AbortController()
    const over = new Promise<void>((done) => setTimeout(done, ARRIVING))
    for (const act of [...sleepers]) act(over, away)
  })

  const clock = serverClock()

  return {
    get network() {
      return type
    },
    set network(next) {
      change(next)
    },
    onNetworkChange: (act, signal) => listen(listeners, act, signal),
    onWaking: (act, signal) => listen(sleepers, act, signal),
    get behind() {
      return clock.behind
    },
    call: (call) => clock.readFrom(callByFetch(call, lost.signal, once)),
    socket: (address) => openSocket(address, AbortSignal.any([lost.signal, slept.signal])),
  }
}

function listen<A>(listeners: Set<A>, act: A, signal?: AbortSignal) {
  if (signal?.aborted) return
  listeners.add(act)
  signal?.addEventListener('abort', () => listeners.delete(act))
}
