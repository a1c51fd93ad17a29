/*
 * Checks how calls and sockets end when the network goes, the phone sleeps or a limit passes, and
 * how the phone's clock is compared with the date of an answer. The socket tests call
 * `silentServer` first, then play the server through the list it returns, setting `readyState` and
 * calling `onopen`, `onmessage` or `onclose` by hand. What the network reports is gathered in
 * arrays and compared whole, so a report too many fails a test as surely as a missing one.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { browserNetwork } from './browser_network'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  vi.useRealTimers()
})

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
     * The stub takes the place of the whole global, so code that compares `readyState` with
     * `WebSocket.CONNECTING` finds the constant only if it is here.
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
     * Doesn't call `onclose`: a closing that a test hears of came without the server's word,
     * unless the test calls `onclose` itself.
     */
    close = () => {
      this.isClosed = true
    }
  }
  vi.stubGlobal('WebSocket', Web)
  vi.stubGlobal('fetch', (_url: string, { signal }: RequestInit) => {
    return new Promise((_done, fail) => {
      // A signal that is already aborted fires no further event: without this a call made while
      // offline would never end.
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
  const call = () => network.call({ url: 'http://server.test' }).catch((failure) => told.push(failure.kind))
  const openSocket = () => Object.assign(network.socket('ws://server.test'), { onClose: () => told.push('closed') })
  network.onNetworkChange((type) => told.push(type))

  const underWay = call()
  openSocket().send('early')
  expect(sockets[0].sent).toEqual([])
  sockets[0].readyState = 1
  sockets[0].onopen?.()
  expect(sockets[0].sent).toEqual(['early'])

  network.network = 'none'
  await underWay
  await vi.waitFor(() => expect(sockets[0].isClosed).toBe(true))
  expect(told.splice(0).sort()).toEqual(['closed', 'error', 'none'])

  openSocket()
  await call()
  expect(told.splice(0).sort()).toEqual(['closed', 'error'])

  network.network = '4g'
  openSocket()
  // Two, though three were asked for: the one opened without a network never reached the browser.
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
  // Gives a report that waits in a microtask time to come, so that the count of 0 means something.
  await undefined
  expect([sockets[0].isClosed, onClose.mock.calls.length]).toEqual([true, 0])
  dispatchEvent(new Event('pageshow'))
  expect(onClose).toHaveBeenCalledOnce()
})

const see = (isSeen: boolean) => {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(!isSeen)
  document.dispatchEvent(new Event('visibilitychange'))
}

// The limit lies between 20,000 and 20,001 ms. In the third row the wall clock alone would give
// about 20,001 - 86,400,000, a negative time away, and yet the sleep must be noticed. The last row
// is away for 1 s only, but `pagehide` has already ended its line: neither the text nor a closing
// is told.
test.each([
  ['was away for 20 s keeps its lines', () => {}, 20_000, ['on its way']],
  ['slept for longer gets new ones', () => {}, 20_001, ['on its way', 'closed', 'over']],
  [
    'slept for longer gets new ones, also when its clock is set back meanwhile',
    () => setTimeout(() => vi.setSystemTime(Date.now() - 86_400_000)),
    20_001,
    ['on its way', 'closed', 'over'],
  ],
  ['had laid the app aside has none any more', () => dispatchEvent(new Event('pagehide')), 1000, ['over']],
])('a phone that %s', async (_, leave, ms, expected) => {
  vi.useFakeTimers()
  const sockets = silentServer()
  const network = browserNetwork('wifi')
  const told: string[] = []
  const open = () => {
    const hearers = { onText: (text: string) => told.push(text), onClose: () => told.push('closed') }
    Object.assign(network.socket('ws://server.test'), hearers)
    sockets.at(-1)?.onopen?.()
  }
  network.onWaking((over) => over.then(() => told.push('over')))
  open()
  leave()
  see(false)
  await vi.advanceTimersByTimeAsync(ms)
  see(true)
  sockets[0].onmessage?.({ data: 'on its way' })
  await vi.advanceTimersByTimeAsync(100)
  // This line must outlive whatever ended the old one: a further minute adds nothing to what was
  // told.
  open()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(told).toEqual(expected)
})

test('a server that says nothing to a new line is given up after 20 s, one that has opened it is not', async () => {
  vi.useFakeTimers()
  const sockets = silentServer()
  const network = browserNetwork('wifi')
  const closed: string[] = []
  for (const name of ['silent', 'open'])
    Object.assign(network.socket('ws://server.test'), { onClose: () => closed.push(name) })
  // One ms short of the limit neither line has ended; opening the second now must take its limit
  // away.
  await vi.advanceTimersByTimeAsync(19_999)
  sockets[1].onopen?.()
  expect(closed).toEqual([])
  await vi.advanceTimersByTimeAsync(60_000)
  expect([closed, sockets[0].isClosed]).toEqual([['silent'], true])
})

test.each([
  ['right', 2000, 0, 0],
  ['a day behind', 86_400_000, 0, 86_400_000],
  ['anything, for the phone has slept meanwhile', 86_400_000, 60_000, undefined],
])('an answer tells that the clock of the phone is %s', async (_, behind, ms, told) => {
  vi.useFakeTimers({ now: new Date('2027-01-05T12:00Z') })
  const network = browserNetwork('wifi')
  const date = new Date(Date.now() + behind).toUTCString()
  vi.stubGlobal('fetch', async () => {
    // `callByFetch` runs up to `fetch` before `clock.readFrom` is even entered. Without this wait
    // the clock would jump before the measuring begins, and the sleep would go unnoticed.
    await undefined
    vi.setSystemTime(Date.now() + ms)
    return new Response('', { headers: { date } })
  })
  await network.call({ url: 'http://server.test' })
  expect(network.behind).toBe(told)
})

test("the browser's own news counts unless the settings fix the type", () => {
  const [free, fixed] = [browserNetwork(), browserNetwork('3g')]
  free.network = '4g'
  // Going offline remembers '4g' as the type to come back to; a fixed network listens to neither
  // event.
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
  act(end)
  await expect(call).rejects.toMatchObject({ kind })
})
