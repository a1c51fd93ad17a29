/*
 * Checks what calls and sockets of `browserNetwork` do when the network goes and returns, when the
 * app's page is left, and when a call is aborted or takes too long. `WebSocket` and `fetch` are
 * replaced by ones that never answer; the tests play the server by calling the handlers of the
 * recorded sockets. The globals are put back after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { browserNetwork } from './browser_network'

afterEach(() => void vi.unstubAllGlobals())

/** A server that never answers, and its sockets. */
function silentServer() {
  const sockets: {
    readyState: number
    sent: string[]
    onopen?: () => void
    onmessage?: (message: { data: string }) => void
    onclose?: () => void
    isClosed?: boolean
  }[] = []
  class Web {
    /**
     * The whole class is replaced, so code that compares `readyState` with `WebSocket.CONNECTING`
     * needs the constant here. A socket starts in this state until a test sets 1, which is open.
     */
    static CONNECTING = 0
    readyState = 0
    sent: string[] = []
    isClosed = false
    constructor() {
      sockets.push(this)
    }
    send = (text: string) => void this.sent.push(text)
    /**
     * Closing is only noted; a test that wants `onclose` calls it itself.
     */
    close = () => {
      this.isClosed = true
    }
  }
  vi.stubGlobal('WebSocket', Web)
  vi.stubGlobal('fetch', (_url: string, { signal }: RequestInit) => {
    return new Promise((_done, fail) => {
      // A signal that was aborted earlier fires no further event, so it has to be looked at first.
      if (signal?.aborted) fail(signal.reason)
      signal?.addEventListener('abort', () => fail(signal.reason))
    })
  })
  return sockets
}

test('without a network calls fail and sockets close, until it is back', async () => {
  const sockets = silentServer()
  const network = browserNetwork('wifi')
  const told: string[] = []
  // A failure is caught and its kind noted, so awaiting a call never throws here.
  const call = () => network.call({ url: 'http://server.test' }).catch((failure) => told.push(failure.kind))
  const openSocket = () => Object.assign(network.socket('ws://server.test'), { onClose: () => told.push('closed') })
  network.onNetworkChange((type) => told.push(type))

  const underWay = call()
  openSocket().send('early')
  // What is sent while the socket still connects is held back until `onopen`.
  expect(sockets[0].sent).toEqual([])
  sockets[0].readyState = 1
  sockets[0].onopen?.()
  expect(sockets[0].sent).toEqual(['early'])

  network.network = 'none'
  await underWay
  await vi.waitFor(() => expect(sockets[0].isClosed).toBe(true))
  // `splice(0)` empties the list for the next check, and sorting leaves the order of the news
  // open.
  expect(told.splice(0).sort()).toEqual(['closed', 'error', 'none'])

  // `onClose` is set only after `socket` has returned, so the news of the closing must come later
  // than that.
  openSocket()
  await call()
  expect(told.splice(0).sort()).toEqual(['closed', 'error'])

  network.network = '4g'
  openSocket()
  // The first socket and this one: the one opened without a network never reached `WebSocket`.
  expect(sockets).toHaveLength(2)
})

test('what had arrived when the network went is handed on, and nothing more goes out', () => {
  const sockets = silentServer()
  const network = browserNetwork('wifi')
  const heard: string[] = []
  const socket = Object.assign(network.socket('ws://server.test'), { onText: (text: string) => heard.push(text) })
  sockets[0].readyState = 1
  network.network = 'none'
  socket.send('late')
  sockets[0].onmessage?.({ data: 'on its way' })
  expect([heard, sockets[0].sent]).toEqual([['on its way'], []])
})

test('when the app ends its sockets close, so that the server keeps what nobody reads; who comes back is told', async () => {
  const sockets = silentServer()
  const onClose = vi.fn()
  Object.assign(browserNetwork('wifi').socket('ws://server.test'), { onClose })
  dispatchEvent(new Event('pagehide'))
  sockets[0].onclose?.()
  // Gives a pending `onClose` the chance to run before it is counted.
  await undefined
  expect([sockets[0].isClosed, onClose.mock.calls.length]).toEqual([true, 0])
  dispatchEvent(new Event('pageshow'))
  expect(onClose).toHaveBeenCalledOnce()
})

test("the browser's own news counts unless the settings fix the type", () => {
  const [free, fixed] = [browserNetwork(), browserNetwork('3g')]
  // Without a type in the settings, `online` leads back to the 4g set here.
  free.network = '4g'
  const seen = ['offline', 'online'].map((news) => {
    dispatchEvent(new Event(news))
    return [free.network, fixed.network]
  })
  expect(seen).toEqual([
    ['none', '3g'],
    ['4g', '3g'],
  ])
})

test.each([
  ['the page ended', 'abort', (end: AbortController) => end.abort()],
  ['it took too long', 'timeout', () => {}],
])('a call says when %s', async (_why, kind, act) => {
  silentServer()
  const end = new AbortController()
  const call = browserNetwork('wifi').call({ url: 'http://server.test', timeout: 20, signal: end.signal })
  // The second case does nothing here and waits for the timeout of 20 ms.
  act(end)
  await expect(call).rejects.toMatchObject({ kind })
})
